#pragma once
#include <map>
#include <optional>

#include "engine/values/Vec2.h"

class Collider;
class Component;
class HeroController;

// How a player keeps out of harm's way before a boss, and wherever one hit would end him. He knows no boss: he sees
// shots, bombs, blows, beams and signs, takes them to go on as they move now, and tries his own next second against
// them.
class Dodging {
public:
    struct Move {
        float side = 0;
        bool jumps = false;
    };
    // What he does in place of what he meant to; nothing when that is as safe as anything. Ask at every thought.
    std::optional<Move> Instead(const HeroController& hero, Move meant);

    struct Dangers;

private:
    Dangers Look(bool isFrail);
    void SeeBosses(Dangers& seen, bool isFrail);
    void SeeBlows(Dangers& seen, bool isFrail);
    void SeeShots(Dangers& seen);
    void SeeBeams(Dangers& seen);
    Vec2 VelocityOf(const Collider& shape, Vec2 atFirst = {});
    Vec2 ChangeOf(const Component& thing, Vec2 now); // a second, since the last look

    std::map<const Component*, Vec2> m_Seen, m_SeenBefore;
    double m_LookedAt = 0;
};
