#include "data/state/GameConfigManager.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Show.h"
#include "framework/objects/SimpleLog.h"
#include "heroes/body/FXHeroTrail.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/PlatformController.h"

// How a hero jumps, drops, falls, lands and flies by parachute.

namespace {
constexpr char kTrail[] = "Prefabs/GamePlay/Characters/CommonEffect/FXHeroTrail";
constexpr float kFallsFrom = -2, kSinksFrom = -0.5f;  // vertical speeds
constexpr float kSureOnGround = 0.15f;                // seconds after take-off
constexpr float kLooksAgain = 0.2f, kDropsFor = 0.5f; // seconds
constexpr float kDropSpeed = 3;
constexpr float kTrailLasts = 3, kTrailGap = 0.5f, kShadowAfterLanding = 0.1f; // seconds
constexpr float kClearOfWalls = 1.5f;                                          // from the view's edge
constexpr float kParachuteGravity = 0.06f, kParachuteTilt = 14, kParachuteSwing = 0.02f;
constexpr float kParachuteStays = 1.2f; // seconds

bool IsInTheAir(HeroState state) {
    return state == HeroState::Jump || state == HeroState::Fall || state == HeroState::FlyParachute;
}
}

// ---- jumping

bool HeroLegs::CheckCanJump() const { return IsOnGround() || m_JumpCount < m_Hero->m_HeroDataCurrent->m_JumpCount; }
bool HeroLegs::IsRollingJump() const { return !IsOnGround() && m_Hero->m_SkeletonAnim->Current(kRollTrack); }

void HeroLegs::DoJump() {
    if (m_Hero->IsDead()) return;
    if (m_Hero->m_CurrentState == HeroState::Crouch) return DoJumpDown();
    if (IsOnGround()) {
        m_JumpCount = 0;
        ApplyJumpVelocity(1);
    } else if (CheckCanJump()) {
        ApplyJumpVelocity(GameConfigManager::getInstance()->CF_SECOND_JUMP_HEIGH_RATIO);
        m_OnDoubleJump();
    }
}

void HeroLegs::ApplyJumpVelocity(float ratio) {
    SpawnTrail(&FXHeroTrail::PlayJumpFX);
    if (m_Hero->CanResetPose() && m_Hero->m_SkeletonAnim->HasAnimation("rolling")) {
        m_Hero->m_CurrentState = HeroState::Jump;
        m_Hero->m_SkeletonAnim->SetAnimation(kRollTrack, "rolling", true).mixSeconds = 0;
        m_Hero->ScaleHitBox(m_ScaleHitBoxRoll);
        if (IsOnGround()) OnTakeOff();
    } else {
        m_Hero->HandleStateChanged(HeroState::Jump);
    }
    const float push = ratio * m_JumpSpeedY;
    m_RigidBody->SetVelocityY(std::clamp(m_RigidBody->Velocity().y + push, push, kFastestRise * push));
    m_OnJump();
    m_JumpCount++;
    HideShadow();
}

void HeroLegs::DoJumpDown() {
    if (m_Hero->IsDead() || !m_OnPlatformDetect->CanJumpDown() || !m_PhysicsCollider->IsEnabled()) return;
    OnJumpDownFinish(); // an earlier drop
    m_ListGroundCollider = m_OnPlatformDetect->GetListGroundOnLanding();
    if (const auto& platform = m_OnPlatformDetect->m_CurPlatform) m_ListGroundCollider.push_back(platform->m_Collider);
    IgnorePlatforms(true);
    CallLater(&HeroLegs::OnJumpDownFinish, kDropsFor);
    m_RigidBody->SetVelocity({0, -kDropSpeed});
    HideShadow();
    DoCrouchEnd();
    OnFall();
    CallLater(&HeroLegs::CheckShowShadow, kLooksAgain);
    m_OnJump();
    m_OnJumpDown();
}

void HeroLegs::IgnorePlatforms(bool ignore) {
    for (const Ref<Collider>& platform : m_ListGroundCollider)
        if (platform) Collider::Ignore(*m_PhysicsCollider, *platform, ignore);
}
void HeroLegs::OnJumpDownFinish() {
    CancelCalls(&HeroLegs::OnJumpDownFinish);
    IgnorePlatforms(false);
    m_ListGroundCollider.clear();
}

void HeroLegs::SpawnTrail(void (FXHeroTrail::*play)()) {
    const Ref<FXHeroTrail> original = Resources::LoadTemplate<FXHeroTrail>(kTrail);
    if (!original) return;
    FXHeroTrail* trail = Pool::Spawn(original, Position());
    (trail->*play)();
    Pool::Return(trail->GetObject(), kTrailLasts);
}

// ---- in the air

void HeroLegs::OnTakeOff() {
    if (m_Hero->IsDead()) return;
    m_IsRunning = false;
    m_OnPlatformDetect->SetOnPlatform(false);
    HideShadow();
    m_TimeTakeOff = Time::Now();
}

void HeroLegs::OnFall() {
    if (!IsInTheAir(m_Hero->m_CurrentState) && !m_Hero->IsDead()) m_Hero->HandleStateChanged(HeroState::Fall);
}

void HeroLegs::UpdateDetectOnTheAir() {
    if (IsOnGround()) return;
    const float speed = m_RigidBody->Velocity().y;
    if (speed < kFallsFrom && m_Hero->m_CurrentState != HeroState::Fall) {
        OnFall();
    } else if (speed < kSinksFrom) {
        m_NeedCheckLand = true;
    } else if (m_NeedCheckLand && std::abs(speed) <= kRests && m_RigidBody->IsSimulated() &&
               m_RigidBody->m_GravityScale > 0) {
        SimpleLog::Log("Force land");
        CallLater(&HeroLegs::OnLanding, 0);
    }
}

// ---- landing

void HeroLegs::OnLanding() {
    if (m_Hero->IsDead() || !m_PhysicsCollider->IsEnabled() || m_RigidBody->m_GravityScale == 0) return;
    if (m_Hero->IsAnimWin()) ShowShadow(); // it won in the air, and dances on
    if (HasLanded()) return;
    SimpleLog::Log("OnLanded");
    CancelCalls(&HeroLegs::OnLanding);
    const bool isConfirmed = m_TimeTakeOff && Time::Now() - *m_TimeTakeOff >= kSureOnGround;
    if (isConfirmed && !IsAboveGround()) return CallLater(&HeroLegs::OnLanding, kLooksAgain);
    CallLater(&HeroLegs::ShowShadow, kShadowAfterLanding);
    if (IsOnGround()) {
        SetRespawnPos(Position(), /*isForced*/ false);
        m_JumpCount = 0;
    }
    m_NeedCheckLand = m_IsRunning = false;
    m_Hero->m_SkeletonAnim->ClearTrack(kRollTrack);
    m_Hero->m_CurrentState = HeroState::None;
    m_OnPlatformDetect->SetOnPlatform(true);
    if (isConfirmed)
        StandUp();
    else
        m_RigidBody->SetVelocity(m_OnPlatformDetect->IsOnMovablePlatform()
                                     ? m_OnPlatformDetect->m_CurPlatform->m_Velocity
                                     : Vec2{0, m_RigidBody->Velocity().y});
    if (m_Hero->m_HeroControlEventHandler && m_Hero->m_HeroControlEventHandler->m_AxisX != 0) {
        DoStartMove(m_MoveDirect);
        UpdateMoving();
    }
    m_Hero->Aim().DoStartAim();
    m_Hero->Aim().Update();
    m_Hero->FinishRespawn();
    m_OnLand();
}

void HeroLegs::StandUp() {
    DoIdle(/*isForced*/ true);
    m_TimeTakeOff.reset();
    if (Time::Now() - m_TimeLanding < kTrailGap) return;
    m_TimeLanding = Time::Now();
    SpawnTrail(&FXHeroTrail::PlayLandingFX);
}

// Several may report the same landing, and the shadow comes a moment later.
bool HeroLegs::HasLanded() const {
    return IsOnGround() && !IsInTheAir(m_Hero->m_CurrentState) && (IsShadowShown() || IsCallPending("ShowShadow"));
}

// The probe may have touched a wall.
bool HeroLegs::IsAboveGround() const {
    const auto isOn = [&](float size, std::uint32_t layers) {
        return bool(Physics::BoxCast(Position() + Vec2{0, 0.5f}, {size, size}, 0, {0, -1}, 1, layers));
    };
    return isOn(0.5f, OnPlatformDetect::GroundLayers()) || isOn(0.25f, Layers::Mask({GameTag::PHYSICS_OBJECT}));
}

bool HeroLegs::IsShadowShown() const { return m_Shadow && m_Shadow->IsActive(); }
void HeroLegs::ShowShadow() { Show(m_Shadow, true); }
void HeroLegs::HideShadow() {
    CancelCalls(&HeroLegs::ShowShadow);
    Show(m_Shadow, false);
}
void HeroLegs::CheckShowShadow() {
    if (IsOnGround()) ShowShadow();
}

void HeroLegs::SetRespawnPos(Vec2 position, bool isForced) {
    if (isForced)
        m_RespawnPlace.Set(position);
    else
        m_RespawnPlace.Offer(position, m_OnPlatformDetect->m_CurPlatform.Get());
}

// Not above it: the countdown holds it where it is. In a fight that holds the camera it is in view, clear of the walls.
void HeroLegs::ComeBack() {
    if (const auto& zone = m_Hero->m_CurZone; zone && zone->HoldsCamera()) {
        const float reach = zone->m_ZoneData->m_CamProps->m_CameraWidth / 2 - kClearOfWalls;
        m_RespawnPlace.KeepBetween(zone->Position().x - reach, zone->Position().x + reach);
    }
    m_Hero->SetPosition(m_RespawnPlace.OnGround());
    m_OnPlatformDetect->Settle();
    m_NeedCheckLand = false;
    m_JumpCount = 0;
    if (IsOnGround()) ShowShadow();
}

// ---- the parachute

void HeroLegs::DoFlyParachuteStart() {
    m_Hero->StartControl();
    m_JumpCount = m_Hero->m_HeroDataCurrent->m_JumpCount;
    if (m_Hero->m_HeroControlEventHandler) Show(m_Hero->m_HeroControlEventHandler->m_LayoutAttackControl, false);
    m_IsFlying = true;
    m_Hero->Gun().UpdateCanShoot();
    m_Hero->AllowAttacks(false);
    m_RigidBody->SetGravityScale(kParachuteGravity);
    if (m_AnimParachute) {
        m_AnimParachute->SetActive(true);
        m_AnimParachute->ClearTracks();
        m_AnimParachute->SetAnimation(0, "idle", true);
    }
    m_Hero->ShowUIInfo(false);
    m_Hero->HandleStateChanged(HeroState::FlyParachute, /*isForced*/ true);
}

void HeroLegs::UpdateParachuteFlying() {
    if (m_Hero->m_CurrentState != HeroState::FlyParachute || !m_IsFlying) return;
    const float tilt = static_cast<float>(m_MoveDirect) * kParachuteTilt;
    GetObject()->SetLocalRotation(Lerp(GetObject()->LocalRotation(), tilt, kParachuteSwing));
}

void HeroLegs::DoFlyParachuteEnd() {
    if (!std::exchange(m_IsFlying, false)) return;
    SetGravity(true);
    if (m_Hero->m_HeroControlEventHandler) Show(m_Hero->m_HeroControlEventHandler->m_LayoutAttackControl, true);
    m_Hero->m_CurrentState = HeroState::None;
    m_Hero->StartControl();
    GetObject()->SetLocalRotation(0);
    if (m_AnimParachute) {
        m_AnimParachute->GetObject()->SetParent(GetObject()->Parent());
        m_AnimParachute->ClearTracks();
        m_AnimParachute->SetAnimation(0, "broke", false);
        Tween::On(m_AnimParachute.Get()).MoveBy({0, -2}, 1);
    }
    DoIdle();
    CallLater(&HeroLegs::HideParachute, kParachuteStays);
}

void HeroLegs::HideParachute() { Show(m_AnimParachute, false); }
