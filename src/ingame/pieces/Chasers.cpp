/*
 * Moves hazards that chase the hero and kill what they touch: a snowball driven by physics and a
 * wall of fire that follows a path. A ChaserManager keeps its first hazard and copies of it in a
 * queue, one copy for each possible revive. The front one becomes the main one, which is shown and
 * may hurry; when the hero revives it leaves play, and its callback brings in the next. Each
 * hazard sets off by its own delay after the mission starts, so it may already be on its way,
 * unseen, when its turn comes.
 */
#include "ingame/pieces/Chasers.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Notices.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/PieceSound.h"
#include "weapons/damage/DamModel.h"

REFLECT_COMPONENT(ChasingHazard, Component, FIELDS(m_Render, m_Speed, m_Within, m_DelayStart),
                  METHODS(OnMissionStart, OnHeroRevive))
REFLECT_COMPONENT(SnowBall, ChasingHazard, FIELDS(m_RigidBody, m_FXSnow), METHODS())
REFLECT_COMPONENT(FireWall, ChasingHazard, FIELDS(m_MovePath), METHODS(OnMissionComplete, OnMissionFail))
REFLECT_COMPONENT(ChaserManager, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(SnowBallManager, ChaserManager, FIELDS(), METHODS())
REFLECT_COMPONENT(FireWallManager, ChaserManager, FIELDS(), METHODS())

namespace {
constexpr float kStep = static_cast<float>(Time::kFixedDelta);
constexpr float kChecksEvery = 0.5f, kRoarsEvery = 1.5f; // seconds
constexpr float kStuck = 0.2f;                           // at this speed
constexpr float kFast = 1.05f, kFastest = 1.1f;          // times its own speed
constexpr float kHurry = 4;                              // faster, in units a second
constexpr float kDrawsBack = 16, kRoom = 0.97f;          // units a second; of the way from which it would hurry again
constexpr float kShows = 2;                              // so much of it must be in view
}

// ---- what both do

void ChasingHazard::OnCreate() {
    m_Render->SetActive(false);
    Notifications::Observe(this, NotificationKey::OnMissionStart);
    Notifications::Observe(this, NotificationKey::OnHeroRevive);
}
void ChasingHazard::OnDestroy() { Notifications::Leave(this); }

void ChasingHazard::OnMissionStart() { CallLater(&ChasingHazard::SetOff, m_DelayStart); }

void ChasingHazard::Stop() { CancelCalls(&ChasingHazard::SetOff); }

void ChasingHazard::SetToMain(std::function<void()> onLeavesPlay, float delay) {
    m_OnDestroyed = std::move(onLeavesPlay);
    CallLater(&ChasingHazard::BecomeMain, delay);
}
void ChasingHazard::BecomeMain() {
    IS_MAIN = true;
    Show();
}

void ChasingHazard::OnHeroRevive() {
    // Only the main hazard answers a revive, and it gives up that role at once, so one revive uses
    // up one hazard.
    if (!std::exchange(IS_MAIN, false)) return;
    Stop();
    m_Render->SetActive(false);
    if (m_OnDestroyed) m_OnDestroyed();
}

float ChasingHazard::ChoosePace(Vec2 heading) {
    const Ref<HeroController>& hero = InGameManager::getInstance()->m_Hero;
    if (!IS_MAIN || m_Within <= 0 || !hero) return m_Speed;
    // The distance is measured along the heading only; a hero high above the front is no further
    // away for it.
    const float behind = Vec2::Dot(hero->Position() - Front(), heading);
    // This point lies level with the hero, 2 units inside the hazard's front. With the front at x
    // = 10, the hero at 40 and a heading to the right, behind is 30 and the point's x is 40 - 32 =
    // 8.
    const Vec2 within = hero->Position() - heading * (behind + kShows);
    // Starting and stopping have different conditions, so the pace does not flicker: it hurries
    // once the hero is more than m_Within ahead, and goes on until that point is in the camera's
    // view.
    m_Hurries = m_Hurries ? !InGameManager::CheckPointInsideCamera(within.x, within.y) : behind > m_Within;
    return m_Hurries ? m_Speed + kHurry : m_Speed;
}

void ChasingHazard::OnTriggerEnter(Collider& other) {
    if (!IsDeadly()) return;
    if (other.GetObject()->Tag() != GameTag::ZOMBIE) return Touch(other);
    // Enemies in the way die as well, whichever hazard it is.
    if (auto* enemy = other.GetComponentInParent<ZombieController>()) enemy->ForceDie();
}

// Not at its creation: the level's settings come after that, and the copies take them over.
void ChaserManager::OnStart() {
    auto* first = GetComponentInChildren<ChasingHazard>();
    m_List.emplace_back(first);
    // With two revives there are three hazards. If the first starts after 3 seconds and
    // m_DeltaTime is 5, the copies start after 8 and 13.
    for (int i = 1; i <= GameDataManager::getInstance()->GetMaxReviveCount(); i++) {
        auto* copy = Make<ChasingHazard>(first->GetObject(), GetObject());
        copy->m_DelayStart += m_DeltaTime * static_cast<float>(i);
        m_List.emplace_back(copy);
    }
    BringIntoPlay();
}

void ChaserManager::BringIntoPlay() {
    // Ends the chain: when the last hazard has left play, nothing takes over.
    if (m_List.empty()) return;
    const auto next = [this] {
        // The hazard that has left is still at the front, so it must go before the next is chosen.
        m_List.erase(m_List.begin());
        BringIntoPlay();
    };
    m_List.front()->SetToMain(next, m_TakesOverAfter);
}

// ---- the snowball

void SnowBall::OnCreate() {
    ChasingHazard::OnCreate();
    // Keeps the body out of the physics until SetOff; otherwise the ball could roll before the
    // mission starts.
    Stop();
}

Vec2 SnowBall::Front() const { return Position() + Vec2{Need<CircleCollider>(*this).m_Radius, 0}; }

void SnowBall::SetOff() {
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetVelocity({m_Speed, 0});
    timeCount = 0;
    // If it became main before setting off, Show found the body at rest and left the snow off;
    // this call turns it on.
    if (IS_MAIN) Show();
    StartRoutine(IRumble());
}

void SnowBall::Show() {
    ChasingHazard::Show();
    IS_ACTIVE = true;
    m_FXSnow->SetEmitting(m_RigidBody->IsSimulated());
}

void SnowBall::Stop() {
    ChasingHazard::Stop();
    IS_ACTIVE = false;
    m_RigidBody->SetSimulated(false);
    m_FXSnow->Stop();
}

// Its body slides, so that no friction slows it: only its look rolls.
void SnowBall::OnFixedUpdate() {
    if (!m_RigidBody->IsSimulated()) return;
    // Acts only when the pause begins or ends. Setting the speed at each step would undo what
    // CheckSpeed has chosen.
    if (std::exchange(m_Waits, InGameManager::IS_PAUSE) != InGameManager::IS_PAUSE)
        m_RigidBody->SetVelocityX(m_Waits ? 0 : m_Speed);
    if (m_Waits) return;
    // Distance over radius gives the turn in radians, and the division makes it degrees: 0.1 units
    // at radius 2 is 0.05 radians, or about 2.9 degrees.
    const float turn = m_RigidBody->Velocity().x * kStep / Need<CircleCollider>(*this).m_Radius / kDegToRad;
    m_Render->SetLocalRotation(std::fmod(m_Render->LocalRotation() - turn, 360.0f));
    // After killing the hero, the main ball rolls on without speed checks.
    if (IS_MAIN && !IS_ACTIVE) return;
    timeCount += kStep;
    if (timeCount >= kChecksEvery) CheckSpeed();
}

void SnowBall::CheckSpeed() {
    const Vec2 velocity = m_RigidBody->Velocity();
    // A main ball that is stuck ends its chase here with a crash; one still waiting its turn is
    // pushed on below.
    if (IS_MAIN && velocity.Length() <= kStuck) {
        Stop();
        PlayPieceSound(*this, "platform_lands");
        return InGameManager::ShakeCamBig();
    }
    timeCount = 0;
    // Small excess speed is tolerated. At a pace of 10, anything from 10 to 10.5 is left alone,
    // slower or up to 11 is set to 10, and more than 11 is first cut to 11, then to 10 at a later
    // check.
    const float pace = ChoosePace({1, 0});
    if (velocity.x > kFastest * pace)
        m_RigidBody->SetVelocityX(kFastest * pace);
    else if (velocity.x < pace || velocity.x > kFast * pace)
        m_RigidBody->SetVelocityX(pace);
}

Routine SnowBall::IRumble() {
    if (IS_ACTIVE) InGameManager::ShakeCamBig();
    // Stop does not end this loop, so IS_ACTIVE is asked each time round and a stopped or waiting
    // ball stays silent.
    for (;;) {
        if (IS_ACTIVE) {
            Random::Range(1, 10) % 2 ? InGameManager::ShakeCamBig() : InGameManager::ShakeCamSmall();
            PlayPieceSound(*this, "rumble");
        }
        co_await Seconds(Random::Range(3.5f, 4.0f));
    }
}

void SnowBall::Touch(Collider& other) {
    HeroController* hero = HeroHitboxController::HeroOf(other);
    if (!hero) return;
    hero->DoDie();
    // Only the flag falls: the body stays in motion, while the rumbling and the speed checks
    // cease.
    IS_ACTIVE = false;
}

// ---- the wall of fire

void FireWall::OnCreate() {
    ChasingHazard::OnCreate();
    Notifications::Observe(this, NotificationKey::OnMissionComplete);
    Notifications::Observe(this, NotificationKey::OnMissionFail);
}

void FireWall::SetOff() {
    // This does not ask for IS_MAIN, so copies advance along the path while they wait.
    IS_ACTIVE = true;
    StartRoutine(IRoar());
}

void FireWall::OnUpdate() {
    // The check against the path's size also guards the index below; at the last point the wall
    // stays put.
    if (!IS_ACTIVE || InGameManager::IS_PAUSE || m_Reached == m_MovePath.size()) return;
    const Vec2 way = m_MovePath[m_Reached] - Position(), heading = way.Normalized();
    if (LeavesRoom(heading)) {
        // It takes up the chase at its own speed, not in an old hurry.
        m_Hurries = false;
        return SetPosition(Position() - heading * (kDrawsBack * Time::Delta()));
    }
    const float step = ChoosePace(heading) * Time::Delta();
    if (step < way.Length()) return SetPosition(Position() + heading * step);
    // A step that would reach the point ends exactly on it, and the rest is dropped: with 0.2 to
    // go and a step of 0.3, the next point is aimed at from the following frame on.
    SetPosition(m_MovePath[m_Reached++]);
}

// Whoever has fallen would get up in the flames: a checkpoint may be far behind.
bool FireWall::LeavesRoom(Vec2 heading) const {
    const Ref<HeroController>& hero = InGameManager::getInstance()->m_Hero;
    // With m_Within at 20, the wall backs off while less than 19.4 separates it from the respawn
    // point. That is just short of the 20 beyond which ChoosePace would start to hurry.
    return IS_MAIN && hero && hero->IsRespawning() &&
           Vec2::Dot(hero->Legs().RespawnPos() - Position(), heading) < kRoom * m_Within;
}

void FireWall::Stop() {
    ChasingHazard::Stop();
    IS_ACTIVE = false;
    // Ends IRoar, which has no exit of its own.
    StopAllRoutines();
}

Routine FireWall::IRoar() {
    for (;;) {
        // Waiting copies run the same loop, but only the main wall is heard.
        if (IS_MAIN) PlayPieceSound(*this, "fire_wall");
        co_await Seconds(kRoarsEvery);
    }
}

// It counts as a fall, so that a revive leads back to firm ground.
void FireWall::Touch(Collider& other) {
    auto* hero = other.GetObject()->Tag() == GameTag::HERO ? other.GetComponent<HeroController>() : nullptr;
    if (!hero) return;
    // Marked before DoDie, so that the death is already known as a fall when it is handled.
    hero->Health().SetFallen();
    hero->DoDie();
    Stop();
}
