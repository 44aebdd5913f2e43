#pragma once
#include "data/models/HeroModel.h"
#include "engine/core/Object.h"

class Skeleton;

struct StateNameToAnimationReference {
    Text stateName, animation;
};
struct AnimationTransition {
    Text from, to, transition;
};

// Plays animations by the names of states, with transitions in between.
// Nothing uses it yet.
class HeroAnimHandler : public Component {
    COMPONENT(HeroAnimHandler)
public:
    Ref<Skeleton> skeletonAnimation;
    List<StateNameToAnimationReference> statesAndAnimations;
    List<AnimationTransition> transitions;

    void PlayAnimationForState(const Text& stateName, int layer);
    void PlayOneShot(const Text& animation);
    void SetFlip(float horizontal); // 0 keeps the side

private:
    const AnimationTransition* FindTransition(const Text& from, const Text& to) const;

    Text TargetAnimation; // what was asked for last
};

// A pose to sit in, and who sits there.
class HeroAnimHolder : public Component {
    COMPONENT(HeroAnimHolder)
public:
    Ref<Skeleton> m_Anim;
    Shared<HeroModel> m_HeroData;
};
