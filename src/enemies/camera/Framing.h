#pragma once
#include <optional>

#include "engine/core/Object.h"

class HeroController;

// How high the picture lies while a hero fights: neither he nor his boss jumps out of it, a jump doesn't lift the road
// out of sight, and where he stands there isn't more earth than sky.
class Framing {
public:
    void SetHero(HeroController* hero);
    bool HasHero() const;
    // Of the picture's middle, in each step. Usually it would lie at that height.
    float Follow(float usual, float pictureHeight);
    void Leap() { m_Middle.reset(); } // there at once the next time

private:
    void FollowFloor();
    float Wanted(float usual, float height) const;

    Ref<HeroController> m_Hero;
    std::optional<float> m_Floor; // where he stands, or jumped from; none before he has landed
    std::optional<float> m_Middle;
};
