#include "heroes/body/RespawnPlace.h"

#include "engine/physics/Physics.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"

namespace {
constexpr float kStance = 0.4f;

bool IsOnScreen(Vec2 place) { return InGameManager::CheckPointInsideScreen(place.x, place.y); }

Ref<Collider> GroundBelow(Vec2 place) {
    constexpr float kDeepest = 20;
    return Physics::RayCast(place + Vec2{0, kStance}, {0, -1}, kDeepest, OnPlatformDetect::GroundLayers()).collider;
}
bool MayGoAway(const Ref<Collider>& ground) {
    const auto* platform = ground ? ground->GetComponent<PlatformController>() : nullptr;
    return platform && platform->MayGoAway();
}

// The nearest place from which a hero drops onto firm ground: from a brink he would fall again and again.
Vec2 FindFooting(Vec2 place) {
    constexpr int kStepsAside = 10;
    const auto isAboveGround = [](Vec2 p) {
        const Ref<Collider> ground = GroundBelow(p);
        return ground && !MayGoAway(ground);
    };
    for (int step = 0; step <= kStepsAside; step++)
        for (const int side : {-step, step}) {
            const Vec2 at = place + Vec2{kStance * static_cast<float>(side), 0};
            if (isAboveGround(at - Vec2{kStance, 0}) && isAboveGround(at + Vec2{kStance, 0})) return at;
        }
    return place;
}
}

void RespawnPlace::Offer(Vec2 place, const PlatformController* standsOn) {
    const bool keepsOldOne = m_Place != Vec2{} && IsOnScreen(m_Place);
    const bool isCarried = standsOn && standsOn->MayGoAway(); // the place would stay in the air
    if (!keepsOldOne && IsOnScreen(place) && !isCarried && !MayGoAway(GroundBelow(place))) m_Place = FindFooting(place);
}
