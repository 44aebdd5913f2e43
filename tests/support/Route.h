#pragma once
#include <optional>
#include <vector>

#include "engine/values/Vec2.h"

class DropablePlatform;
class MovablePlatform;

// The ways that a hero has over the ground and the platforms of the world. None leads through magma, a spike ball or
// spikes that never rest.
class Route {
public:
    struct Ledge {
        float left, right, y;
        bool isOpen;                            // from below
        const MovablePlatform* lift = nullptr;  // this is one end of its route
        const DropablePlatform* drop = nullptr; // this is where it will land

        float Middle() const { return (left + right) / 2; }
        Ledge In(float seconds) const; // where a lift really is then
    };
    struct Hop {
        float from, to; // where he leaves one ledge, and where he comes down on the next
        Ledge onto;
        bool isJump;         // else he just walks off
        bool isRide = false; // he stands on a lift until it is at its other end
    };

    Route();
    const Ledge* LedgeAt(Vec2 place) const; // below it, else the nearest
    // The hops of the shortest way, none on the same ledge; nothing when there is no way.
    std::optional<std::vector<Hop>> Find(Vec2 start, Vec2 goal) const;
    std::optional<std::vector<Hop>> Find(const Ledge& first, float x, Vec2 goal) const;
    const Ledge& EndOf(const MovablePlatform& lift) const; // one of the two

private:
    std::vector<Ledge> m_Ledges;
};
