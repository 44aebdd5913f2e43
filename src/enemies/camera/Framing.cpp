#include "enemies/camera/Framing.h"

#include "enemies/body/ZombieController.h"
#include "engine/physics/Body.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"

namespace {

constexpr float kHealthBar = 2.5f; // its upper edge, above his feet
// How far above the floor the middle may lie, as shares of the picture's height.
constexpr float kLowest = 0.08f, kHighest = 0.3f, kHighestForBoss = 0.43f;
constexpr float kFloorTime = 0.25f, kTime = 0.06f; // seconds of smoothing

float Approach(float from, float to, float smoothTime) {
    return to + (from - to) * std::exp(-Time::Delta() / smoothTime);
}

// How far somebody gets until the picture is there.
float RiseAt(Vec2 speed) { return std::max(0.0f, speed.y) * kTime; }

float TopOf(const ZombieController& boss) {
    const float rise = boss.m_RigidBody ? RiseAt(boss.m_RigidBody->Velocity()) : 0;
    return 2 * boss.m_HitBox->Position().y - boss.Position().y + rise;
}

}

void Framing::SetHero(HeroController* hero) {
    m_Hero = hero;
    m_Floor.reset();
}
bool Framing::HasHero() const { return bool(m_Hero); }

float Framing::Follow(float usual, float height) {
    FollowFloor();
    const float wanted = m_Hero && m_Floor ? Wanted(usual, height) : usual;
    m_Middle = m_Middle ? Approach(*m_Middle, wanted, kTime) : wanted;
    return *m_Middle;
}

void Framing::FollowFloor() {
    if (!m_Hero || !m_Hero->Legs().IsOnGround()) return;
    const float feet = m_Hero->Position().y;
    m_Floor = m_Floor ? Approach(*m_Floor, feet, kFloorTime) : feet;
}

float Framing::Wanted(float usual, float height) const {
    const float feet = m_Hero->Position().y;
    float middle = std::min(usual, *m_Floor + kHighest * height);
    middle = std::max(middle, std::min(*m_Floor, feet) + kLowest * height);
    if (const ZombieController* boss = m_Hero->m_Boss.Get(); boss && !boss->IsDead()) {
        const float jumped = std::max(0.0f, boss->Position().y - *m_Floor); // a tall one that stands lifts nothing
        const float highest = std::min(middle + jumped, *m_Floor + kHighestForBoss * height);
        middle = std::max(middle, std::min(TopOf(*boss) - height / 2, highest));
    }
    return std::max(middle, feet + RiseAt(m_Hero->Legs().Velocity()) + kHealthBar - height / 2);
}
