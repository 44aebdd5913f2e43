#include "heroes/body/HeroLegs.h"

#include "data/state/GameConfigManager.h"
#include "enemies/body/ZombieTargetAttack.h"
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
#include "heroes/body/HeroTracks.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"

REFLECT_COMPONENT(HeroLegs, Component,
                  FIELDS(m_TimeJump, m_ScaleHitBoxRoll, m_RigidBody, m_PhysicsCollider, m_OnPlatformDetect, m_Shadow,
                         m_FXSpeedUp, m_AnimParachute),
                  METHODS(ShowShadow, HideShadow, HideParachute, CheckSpeedBuff))

namespace {
constexpr char kTrail[] = "Prefabs/GamePlay/Characters/CommonEffect/FXHeroTrail";
constexpr float kFastestRise = 1.2f;                  // times the speed of a jump
constexpr float kFallsFrom = -2, kSinksFrom = -0.5f;  // vertical speeds
constexpr float kRests = 0.1f;                        // below this speed it lies on something
constexpr float kSureOnGround = 0.15f;                // seconds after take-off
constexpr float kLooksAgain = 0.2f, kDropsFor = 0.5f; // seconds
constexpr float kDropSpeed = 3;
constexpr float kTrailLasts = 3, kTrailGap = 0.5f; // seconds
constexpr float kParachuteGravity = 0.06f, kParachuteTilt = 14, kParachuteSwing = 0.02f;

constexpr float kAimsAfterTurn = 0.1f, kShadowAfterLanding = 0.1f, kParachuteStays = 1.2f; // seconds

float Sign(MoveDirect direction) { return static_cast<float>(direction); }
bool IsInTheAir(HeroState state) {
    return state == HeroState::Jump || state == HeroState::Fall || state == HeroState::FlyParachute;
}

constexpr float kItemSpeed = 0.5f, kItemSpeedLasts = 10;
constexpr float kClearOfWalls = 1.5f; // from the view's edge
}

// ---- what it stands on and with

void HeroLegs::SetHero(HeroController& hero) {
    m_Hero = &hero;
    m_OnPlatformDetect->m_RigidBody2D = m_RigidBody;
    m_OnPlatformDetect->m_PhysicsCollider = m_PhysicsCollider;
    m_OnPlatformDetect->CHECK_ON_PHYSICS_OBJ = true;
    m_OnPlatformDetect->m_OnLanding.Add(this, &HeroLegs::OnLanding);
    m_OnPlatformDetect->m_OnTakeOff.Add(this, &HeroLegs::OnTakeOff);
    HideParachute();
    Show(m_FXSpeedUp, false);
}

void HeroLegs::LoadHeroData() {
    CalcJumpSpeed();
    m_MoveSpeed = m_Hero->m_HeroDataCurrent->m_MoveSpeed;
}

void HeroLegs::SetVelocity(Vec2 velocity) { m_RigidBody->SetVelocity(velocity); }
void HeroLegs::SetGravity(bool on) { m_RigidBody->SetGravityScale(on ? m_GravityScale : 0); }
void HeroLegs::SetSimulated(bool on) { m_RigidBody->SetSimulated(on); }
Vec2 HeroLegs::Velocity() const { return m_RigidBody->Velocity(); }
bool HeroLegs::CanMove() const { return m_CanMove && !m_Hero->m_Skills.Holds(Hold::Moving); }
bool HeroLegs::IsOnGround() const { return m_OnPlatformDetect->IsOnPlatform(); }

// Such that a whole jump takes m_TimeJump and goes as high and as far as configured.
void HeroLegs::CalcJumpSpeed() {
    const GameConfigManager& tuning = *GameConfigManager::getInstance();
    const float height = tuning.CF_JUMP_HEIGHT, gravity = Physics::Gravity().Length(), toTheTop = m_TimeJump / 2;
    m_GravityScale = 2 * height / (toTheTop * toTheTop * gravity);
    m_JumpSpeedY = std::sqrt(2 * height * gravity * m_GravityScale);
    m_JumpSpeedX = tuning.CF_JUMP_WIDTH / m_TimeJump;
    m_RigidBody->SetGravityScale(m_GravityScale);
}

void HeroLegs::TakeOrders() {
    m_CanMove = true;
    m_AutoMove = false;
}

void HeroLegs::StandOnShow() {
    m_PhysicsCollider->SetEnabled(false);
    SetSimulated(false);
    ShowShadow();
}

void HeroLegs::DropAll() {
    OnJumpDownFinish();
    StopAllRoutines();
    CancelCalls();
}

// Who takes no orders goes with the lift that it stands on. Killed in a jump, or shoved by the wall of a camera that
// closes in on the winner, it would slide on for ever.
void HeroLegs::StandStill() {
    if (!IsOnGround()) return;
    const bool isOver = m_Hero->IsDead() || (m_Hero->IsOver() && !m_IsRunning);
    const PlatformController* lift =
        m_OnPlatformDetect->IsOnMovablePlatform() ? m_OnPlatformDetect->m_CurPlatform.Get() : nullptr;
    const bool isCarried = lift && m_RigidBody->Velocity().y <= lift->m_Velocity.y + kRests; // else it leaps off
    const bool isHelpless = !m_Hero->CanControl() || !CanMove() || m_Hero->IS_SLEEPING;
    if (isOver || (isCarried && isHelpless)) m_RigidBody->SetVelocityX(lift ? lift->m_Velocity.x : 0);
}

void HeroLegs::Update() {
    UpdateMovingAuto();
    UpdateDetectOnTheAir();
    UpdateMoving();
    UpdateDirectToward();
    UpdateParachuteFlying();
}

// ---- standing and running

void HeroLegs::DoIdle(bool isForced) {
    if (m_Hero->IsOver()) return;
    const bool isBusy = m_Hero->m_CurrentState == HeroState::Idle || m_Hero->m_CurrentState == HeroState::Jump ||
                        m_Hero->m_CurrentState == HeroState::Crouch;
    if (!isForced && (isBusy || !IsOnGround())) return;
    m_RigidBody->SetVelocity({});
    m_IsRunning = false;
    if (IsOnGround()) m_JumpCount = 0;
    m_Hero->HandleStateChanged(HeroState::Idle, isForced);
}

void HeroLegs::StandOrFall(bool isForced) { IsOnGround() ? DoIdle(isForced) : OnFall(); }

void HeroLegs::DoStartMove(MoveDirect direction) {
    if (!m_Hero->CanControl() || !CanMove() || m_Hero->m_CurrentState == HeroState::Crouch) return;
    if (direction == MoveDirect::None && m_Hero->m_HeroControlEventHandler)
        direction = m_Hero->m_HeroControlEventHandler->m_AxisX > 0 ? MoveDirect::Right : MoveDirect::Left;
    m_MoveDirect = direction;
    if (m_IsRunning) return;
    m_Hero->DoEndSkill();
    m_IsRunning = IsOnGround();
    if (!m_IsRunning) return;
    m_Hero->HandleStateChanged(HeroState::Run);
    m_OnStartMove();
}

void HeroLegs::DoEndMove() {
    if (!CanMove()) return;
    m_MoveDirect = MoveDirect::None;
    if (m_Hero->m_CurrentState == HeroState::Win && m_IsRunning) m_Hero->StandAsWinner();
    DoIdle();
}

void HeroLegs::DoAutoMove(MoveDirect direction) {
    m_Hero->Gun().DoEndShootImmediate();
    HideShadow();
    m_Hero->m_CurrentState = HeroState::None;
    m_Hero->IS_INGAME = m_AutoMove = m_IsRunning = true;
    m_Hero->SetObeying(false);
    m_MoveDirect = direction;
    m_Hero->HandleStateChanged(HeroState::Run, /*isForced*/ true);
}

void HeroLegs::UpdateMovingAuto() {
    if (!m_AutoMove || !IsOnGround()) return;
    m_RigidBody->SetVelocity({m_MoveSpeed * Sign(m_MoveDirect), 0});
    m_Hero->HandleStateChanged(HeroState::Run);
}

void HeroLegs::UpdateMoving() {
    const bool isOnGround = IsOnGround(), isCrouching = m_Hero->m_CurrentState == HeroState::Crouch;
    if (!m_RigidBody->IsSimulated() || m_Hero->IsDead() || !m_Hero->CanControl() || !CanMove()) return;
    if (isCrouching && !m_OnPlatformDetect->IsOnMovablePlatform()) return;
    if (isOnGround && !UpdateOnGround()) return;
    const bool slidesOff = !isOnGround && m_OnPlatformDetect->IsOnPhysicsObject() && m_MoveDirect == MoveDirect::None;
    if (slidesOff) return; // but who steers gets away from a wall
    if (!isOnGround) m_MoveSpeed = m_JumpSpeedX;
    if (UpdateMoveBack()) return;

    Vec2 velocity = m_RigidBody->Velocity();
    if (velocity.y >= kFastestRise * m_JumpSpeedY) velocity.y = m_JumpSpeedY;
    const bool standsStill =
        isCrouching || (m_Hero->m_HeroControlEventHandler && m_Hero->m_HeroControlEventHandler->m_AxisX == 0);
    if (standsStill && m_OnPlatformDetect->IsOnMovablePlatform()) {
        velocity.x = m_OnPlatformDetect->m_CurPlatform->m_Velocity.x;
    } else {
        if (isOnGround && !m_IsRunning) {
            if (m_Hero->m_CurrentState == HeroState::Idle) m_RigidBody->SetVelocityX(0); // something may have pushed it
            return;
        }
        velocity.x = m_MoveSpeed * GetSpeedScaleByDirect() * Sign(m_MoveDirect) * (isOnGround ? 1 + m_SpeedBuff : 1);
        if (isOnGround && m_MoveDirect == MoveDirect::None) m_MoveDirect = m_TowardDirect;
    }
    m_RigidBody->SetVelocity(velocity);
}

// False when it has only just come down.
bool HeroLegs::UpdateOnGround() {
    if (m_Hero->m_CurrentState == HeroState::FlyParachute || m_Hero->m_CurrentState == HeroState::Fall) {
        OnLanding();
        return false;
    }
    m_Hero->FinishRespawn(); // put back right onto the ground, it has no landing
    if (IsShadowShown() && m_Hero->m_SkeletonAnim->Current(kRollTrack)) m_Hero->ResetAnim(/*endsAim*/ true);
    m_MoveSpeed = m_Hero->m_HeroDataCurrent->m_MoveSpeed;
    const bool leavesRespawnPoint = !InGameManager::CheckPointInsideScreen(RespawnPos().x - 2, RespawnPos().y);
    if (leavesRespawnPoint) SetRespawnPos(Position(), /*isForced*/ false);
    return true;
}

// True when it has turned to run the other way round.
bool HeroLegs::UpdateMoveBack() {
    const bool isBack = Sign(m_MoveDirect) * Sign(m_TowardDirect) < 0 && m_Hero->m_CurrentState != HeroState::Crouch;
    if (isBack == m_IsMoveBack) return false;
    m_IsMoveBack = isBack;
    if (m_IsRunning) {
        DoIdle();
        DoStartMove(m_MoveDirect);
    }
    SimpleLog::Log("MoveBack: toward:", m_TowardDirect, " move:", m_MoveDirect);
    return true;
}

void HeroLegs::StartMoveBack(float duration) {
    m_RigidBody->SetVelocityX(-m_MoveSpeed / 2 * Sign(m_MoveDirect));
    CallLater(&HeroLegs::EndPushBack, duration);
}
void HeroLegs::EndPushBack() { m_RigidBody->SetVelocityX(0); }

// ---- crouching and facing

void HeroLegs::DoCrouchStart() {
    if (!IsOnGround() || m_Hero->IsDead() || m_Hero->m_CurrentState == HeroState::Crouch) return;
    m_Hero->HandleStateChanged(HeroState::Crouch);
    m_IsRunning = false;
    m_RigidBody->SetVelocity({});
}
void HeroLegs::DoCrouchEnd() {
    if (m_Hero->m_CurrentState != HeroState::Crouch) return;
    m_Hero->m_CurrentState = HeroState::None;
    DoIdle();
}

void HeroLegs::UpdateDirectToward() {
    if (!m_Hero->CanControl()) return;
    const MoveDirect before = m_TowardDirect;
    if (m_Hero->Aim().HasAim())
        m_TowardDirect = m_Hero->Aim().Point().x > Position().x ? MoveDirect::Right : MoveDirect::Left;
    else if (m_MoveDirect != MoveDirect::None)
        m_TowardDirect = m_MoveDirect;
    if (m_TowardDirect == before) return;
    if (m_Hero->CanFlipTowardDirect()) Flip();
    m_Hero->Aim().CallLater<HeroAim>(&HeroAim::DoStartAim, kAimsAfterTurn);
}

void HeroLegs::Face(MoveDirect direction) {
    m_MoveDirect = direction;
    DoUpdateDirectToward();
}

void HeroLegs::DoUpdateDirectToward() {
    if (m_MoveDirect != MoveDirect::None) m_TowardDirect = m_MoveDirect;
    Flip();
}

void HeroLegs::Flip() { m_Hero->TurnFigure(m_TowardDirect); }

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
    m_OnPlatformDetect->m_IsOnPlatform = false;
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
    m_OnPlatformDetect->m_IsOnPlatform = true;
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
    const float tilt = Sign(m_MoveDirect) * kParachuteTilt;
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

// ---- changes of speed

void HeroLegs::ApplySpeedBuff(const Text& nameCode, float share, float duration) {
    if (duration <= 0) return;
    m_ListSpeedBuff.AddOrRenew({.m_NameCode = nameCode, .m_SpeedBuff = share, .m_Duration = duration});
    CheckSpeedBuff();
}
void HeroLegs::ApplySpeedItem() {
    m_ListSpeedBuff.Add({.m_NameCode = SpeedBuffs::kItem, .m_SpeedBuff = kItemSpeed, .m_Duration = kItemSpeedLasts});
    CheckSpeedBuff();
}

void HeroLegs::CheckSpeedBuff() {
    CancelCalls(&HeroLegs::CheckSpeedBuff);
    m_SpeedBuff = m_ListSpeedBuff.Update();
    Show(m_FXSpeedUp, m_ListSpeedBuff.Has(SpeedBuffs::kItem));
    if (m_ListSpeedBuff.IsEmpty()) return ResetSpeedBuff();
    CallLater(&HeroLegs::CheckSpeedBuff, m_ListSpeedBuff.SecondsToNextEnd());
}
void HeroLegs::ResetSpeedBuff() {
    CancelCalls(&HeroLegs::CheckSpeedBuff);
    m_SpeedBuff = 0;
    m_ListSpeedBuff.Clear();
    Show(m_FXSpeedUp, false);
}
