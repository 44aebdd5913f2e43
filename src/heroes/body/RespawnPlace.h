#pragma once
#include "engine/values/Vec2.h"

class PlatformController;

// Where a hero comes back after a fall: a place on the screen from which it drops onto firm ground.
class RespawnPlace {
public:
    Vec2 Get() const { return m_Place; }
    Vec2 OnGround() const; // where it would drop to
    void Set(Vec2 place) { m_Place = place; }
    // Taken when the old one has left the screen. `standsOn` is what carries the hero now, if anything.
    void Offer(Vec2 place, const PlatformController* standsOn);
    void KeepBetween(float left, float right);

private:
    Vec2 m_Place;
};
