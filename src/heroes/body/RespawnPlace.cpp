/*
 * One point is kept and replaced only when it is of no more use: Offer does so once it has left
 * the screen, KeepBetween once it lies outside the given limits. Both pass their candidate through
 * FindFooting, which probes the ground with rays and the room with a box. OnGround looks for the
 * ground anew at each call.
 */
#include "heroes/body/RespawnPlace.h"

#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"

namespace {
constexpr float kStance = 0.4f, kAnywhere = 1e6f;

bool IsOnScreen(Vec2 place) { return InGameManager::CheckPointInsideScreen(place.x, place.y); }

PhysicsHit GroundBelow(Vec2 place) {
    constexpr float kDeepest = 20;
    // The ray begins 0.4 above the place, so ground level with the feet is still hit.
    return Physics::RayCast(place + Vec2{0, kStance}, {0, -1}, kDeepest, OnPlatformDetect::GroundLayers());
}
bool MayGoAway(const Ref<Collider>& ground) {
    const auto* platform = ground ? ground->GetComponent<PlatformController>() : nullptr;
    return platform && platform->MayGoAway();
}

bool HasFirmGroundBelow(Vec2 place) {
    const Ref<Collider> ground = GroundBelow(place).collider;
    return ground && !MayGoAway(ground);
}
Vec2 DropFrom(Vec2 place) {
    const PhysicsHit ground = GroundBelow(place);
    return ground ? Vec2{place.x, ground.point.y} : place;
}
bool HasRoom(Vec2 feet) {
    constexpr Vec2 kMiddle{0, 0.9f}, kBody{0.6f, 1.4f};
    // The box reaches from 0.2 to 1.6 above the feet, so the floor itself isn't taken for a wall.
    const auto walls = Physics::OverlapBox(feet + kMiddle, kBody, 0, Layers::Mask({GameTag::GROUND}));
    return std::ranges::all_of(walls, &Collider::m_IsTrigger);
}

// The nearest place between the two from which a hero drops onto firm ground: from a brink he would fall again and
// again.
Vec2 FindFooting(Vec2 place, float left, float right) {
    constexpr int kStepsAside = 10;
    // Tries the place itself, then 0.4 to the left, 0.4 to the right, 0.8 to the left and so on,
    // up to 4 away.
    for (int step = 0; step <= kStepsAside; step++)
        for (const int side : {-step, step}) {
            const Vec2 at = place + Vec2{kStance * static_cast<float>(side), 0};
            if (at.x >= left && at.x <= right && HasFirmGroundBelow(at - Vec2{kStance, 0}) &&
                HasFirmGroundBelow(at + Vec2{kStance, 0}) && HasRoom(DropFrom(at)))
                return at;
        }
    // Nothing fitted: the place comes back as it was given, perhaps without ground below.
    return place;
}
}

Vec2 RespawnPlace::OnGround() const { return DropFrom(m_Place); }

void RespawnPlace::KeepBetween(float left, float right) {
    constexpr float kLooksFrom = 3; // above the old place: the ground may rise
    if (m_Place.x < left || m_Place.x > right)
        m_Place = FindFooting({std::clamp(m_Place.x, left, right), m_Place.y + kLooksFrom}, left, right);
}

void RespawnPlace::Offer(Vec2 place, const PlatformController* standsOn) {
    // A zero place means that none was set yet.
    const bool keepsOldOne = m_Place != Vec2{} && IsOnScreen(m_Place);
    const bool isCarried = standsOn && standsOn->MayGoAway(); // the place would stay in the air
    if (!keepsOldOne && IsOnScreen(place) && !isCarried && !MayGoAway(GroundBelow(place).collider))
        m_Place = FindFooting(place, -kAnywhere, kAnywhere);
}
