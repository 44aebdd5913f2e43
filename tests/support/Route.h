#pragma once
#include <optional>
#include <vector>

#include "engine/values/Vec2.h"

// The ways that a hero has over the ground and the platforms of the world, as they are now.
class Route {
public:
    struct Ledge {
        float left, right, y;
        bool isOpen; // from below
    };
    struct Hop {
        float from, to; // where he leaves one ledge, and where he comes down on the next
        Ledge onto;
        bool isJump; // else he just walks off
    };

    Route();
    const Ledge* LedgeAt(Vec2 place) const; // below it, else the nearest
    // The hops of the shortest way, none on the same ledge; nothing when there is no way.
    std::optional<std::vector<Hop>> Find(Vec2 start, Vec2 goal) const;

private:
    std::vector<Ledge> m_Ledges;
};
