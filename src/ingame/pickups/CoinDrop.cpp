/*
 * Throws a coin, lets it settle and then draws it to a hero in range, until it is collected or its
 * time runs out. DropCoin resets the coin and schedules its stages. IS_ACTIVE, set by a timer,
 * allows collecting; the pull also needs IS_DROP_TO_GROUND, which follows contact with the ground.
 * Both endings pass through Leave, which hands the object back to the Pool.
 */
#include "ingame/pickups/CoinDrop.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(CoinDrop, Component, FIELDS(accelerate, m_TimeLive, m_RigidBody, m_Anim, m_ColliderDetect, m_Trail),
                  METHODS(ActiveCoin, DoIdle, DoAnimDisappear, SetIsDropped))

namespace {
constexpr float kFirstSpeed = 10, kTopSpeed = 25; // of a coin that is pulled
constexpr float kReach = 0.5f;
constexpr float kReadyAfter = 0.25f, kSettledAfter = 0.5f, kGoneAfter = 1;
}

void CoinDrop::OnCreate() {
    if (m_ColliderDetect) m_ColliderDetect->m_OnTriggerEnter2D = [this](Collider& other) { Touch(other); };
}

void CoinDrop::DropCoin(Vec2 from, float value, float scaleSpeed) {
    // A pooled coin may still carry calls and flags from its last use; an old DoAnimDisappear
    // would end the new flight early.
    CancelCalls();
    m_CoinValue = std::max(value, kLeast);
    SetPosition(from);
    IS_ACTIVE = IS_DROP_TO_GROUND = false;
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetVelocity(Vec2{static_cast<float>(Random::Range(-5, 5)), static_cast<float>(Random::Range(6, 12))} *
                             scaleSpeed);
    if (m_Trail) m_Trail->SetActive(false);
    m_Hero = InGameManager::getInstance()->m_Hero;
    moveSpeed = kFirstSpeed;
    CallLater(&CoinDrop::ActiveCoin, kReadyAfter);
    // The random wait keeps coins of one burst from spinning in step.
    CallLater(&CoinDrop::DoIdle, Random::Range(0.0f, 0.15f));
    CallLater(&CoinDrop::DoAnimDisappear, m_TimeLive);
}

void CoinDrop::DoIdle() {
    SetActive(true);
    m_Anim->SetToSetupPose();
    m_Anim->ClearTracks();
    m_Anim->m_TimeScale = 2;
    m_Anim->SetAnimation(0, "rotate", true);
}

void CoinDrop::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    // The half second lets the coin bounce before it can be pulled.
    if (tag == GameTag::GROUND || tag == GameTag::PLATFORM) CallLater(&CoinDrop::SetIsDropped, kSettledAfter);
}

void CoinDrop::Touch(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO) return;
    const auto* hero = other.GetComponentInParent<HeroController>();
    if (hero && hero->IS_ALIVE) DoCollected();
}

void CoinDrop::OnFixedUpdate() {
    if (!IS_ACTIVE || !IS_DROP_TO_GROUND) return;
    if (IsPulled()) return Pull();
    // Out of range, the coin falls again under physics, and the next pull starts from the first
    // speed.
    m_RigidBody->SetSimulated(true);
    moveSpeed = kFirstSpeed;
}

bool CoinDrop::IsPulled() const {
    const Vec2 coin = Position();
    // Both sides are squared, which saves a root: a coin 3 across and 4 down gives 25, so it is
    // pulled if the hero's value is 25 or more.
    return m_Hero && InGameManager::CheckPointInsideScreen(coin.x, coin.y) &&
           (m_Hero->m_HitBox->Position() - coin).LengthSquared() <= m_Hero->m_SqrRangeMagnetCoin;
}

void CoinDrop::Pull() {
    // Once pulled, the coin no longer vanishes by itself, even if the hero moves away.
    CancelCalls(&CoinDrop::DoAnimDisappear);
    const auto step = static_cast<float>(Time::kFixedDelta);
    // With an acceleration of 20 it climbs from 10 to the top speed of 25 in 0.75 seconds.
    moveSpeed = std::min(moveSpeed + step * accelerate, kTopSpeed);
    m_RigidBody->SetSimulated(false);
    if (m_Trail) m_Trail->SetActive(true);
    const Vec2 way = m_Hero->m_HitBox->Position() - Position();
    // Checked before the move, so that a coin right on the hero never needs a direction from a
    // zero vector.
    if (way.Length() <= kReach) return DoCollected();
    SetPosition(Position() + way.Normalized() * moveSpeed * step);
}

void CoinDrop::DoCollected() {
    // Touch and Pull can both get here; the exchange pays the coin out once, and not before
    // ActiveCoin has run.
    if (!std::exchange(IS_ACTIVE, false)) return;
    InGameManager::getInstance()->CollectCoin(m_CoinValue);
    m_RigidBody->SetSimulated(false);
    Leave(0, "collected");
    SoundConfig::PlaySoundCoinCollect();
}

void CoinDrop::DoAnimDisappear() {
    // A coin that is fading away can no longer be collected.
    IS_ACTIVE = false;
    Leave(1, "disappear");
}

void CoinDrop::Leave(int track, const Text& animation) {
    // Otherwise the timer could return a collected coin to the pool a second time.
    CancelCalls(&CoinDrop::DoAnimDisappear);
    m_Anim->m_TimeScale = 1;
    m_Anim->SetAnimation(track, animation, false).mixSeconds = 0;
    Pool::Return(GetObject(), kGoneAfter);
}
