#pragma once
#include "engine/core/Object.h"

class Skeleton;

// The dust of jumps and landings.
class FXHeroTrail : public Component {
    COMPONENT(FXHeroTrail)
public:
    Ref<Skeleton> m_SkeletonAnim;

    void PlayJumpFX() { Play("jump"); }
    void PlayLandingFX() { Play("fall"); }

private:
    void Play(const Text& animation);
};
