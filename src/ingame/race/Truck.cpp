/*
 * Plays the end of a truck that has been throwing barrels. It listens for two mission notices from
 * its start to its destruction: a lost mission just stops the throwing, a won one leads into
 * DoDie. There the explosions, the broken animation and a slow slide to the left begin together,
 * and MoveBack later takes over with a faster slide that ends in hiding the truck.
 */
#include "ingame/race/Truck.h"

#include "engine/core/Notifications.h"
#include "engine/core/Random.h"
#include "engine/tween/Tween.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"
#include "ingame/traps/AutoSpawnBombTrap.h"

REFLECT_COMPONENT(Truck, Component, FIELDS(m_PhysicsCollider, m_BombSpawner, m_ListBoomFX, m_BoomFXParent, m_AnimTruck),
                  METHODS(OnMissionComplete, OnMissionFail, MoveBack))
REFLECT_COMPONENT(TruckBomb, Keg, FIELDS(), METHODS())

namespace {
constexpr const char* kObserved[] = {NotificationKey::OnMissionComplete, NotificationKey::OnMissionFail};
constexpr float kSoonestBoom = 0.4f, kLatestBoom = 0.6f; // seconds after the one before
constexpr float kFallsBackBy = 30, kFallsBackFor = 15;
constexpr float kLeavesAfter = 2, kLeavesBy = 40, kLeavesFor = 6;
constexpr int kWarningTrack = 10;
}

void Truck::OnStart() {
    for (const char* name : kObserved) Notifications::Observe(this, name);
    Show(m_BoomFXParent, false);
}

void Truck::OnDestroy() {
    for (const char* name : kObserved) Notifications::Leave(this, name);
}

void Truck::StopAttack() {
    m_BombSpawner->SetActive(false);
    m_BombSpawner->IS_ACTIVE = false;
}

void Truck::DoDie() {
    StopAttack();
    CallLater(&Truck::MoveBack, kLeavesAfter);
    Show(m_BoomFXParent, true);
    // The index scales a new random number for each explosion: the first goes off without delay,
    // the second after 0.4 to 0.6 seconds, the third after 0.8 to 1.2.
    float number = 0;
    for (const Ref<Skeleton>& explosion : m_ListBoomFX)
        StartRoutine(IExplode(explosion, Random::Range(kSoonestBoom, kLatestBoom) * number++));
    Tween::KillOn(GetObject());
    Tween::On(this).MoveX(Position().x - kFallsBackBy, kFallsBackFor);
    m_AnimTruck->ClearTracks();
    m_AnimTruck->SetToSetupPose();
    m_AnimTruck->PlayOnce("broken");
}

// The explosion is taken by value, so the suspended routine holds its own reference after DoDie
// has returned.
Routine Truck::IExplode(Ref<Skeleton> explosion, float delay) {
    Show(explosion, false);
    co_await Seconds(delay);
    Show(explosion, true);
    explosion->ClearTracks();
    explosion->PlayOnce(explosion->m_InitialAnimation);
    SoundConfig::PlaySoundRocketBoom();
    InGameManager::ShakeCamBig();
}

void Truck::MoveBack() {
    Show(m_PhysicsCollider, false);
    // The slide from DoDie takes 15 seconds and this runs after 2, so the old one must end before
    // a second pulls at x.
    Tween::KillOn(GetObject());
    Tween::On(this).MoveX(Position().x - kLeavesBy, kLeavesFor).Then([this] { SetActive(false); });
}

// ---- its barrels

void TruckBomb::DoDrop(Vec2 position) {
    Keg::DoDrop(position);
    Warning();
}

void TruckBomb::Warning() { m_SkeletonAnim->SetAnimation(kWarningTrack, "warning_keg", true); }
