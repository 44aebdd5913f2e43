#include "heroes/body/HeroLegs.h"

#include "data/state/GameConfigManager.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/objects/Show.h"
#include "framework/objects/SimpleLog.h"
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
constexpr float kAimsAfterTurn = 0.1f; // seconds
constexpr float kItemSpeed = 0.5f, kItemSpeedLasts = 10;

float Sign(MoveDirect direction) { return static_cast<float>(direction); }
}

// ---- what it stands on and with

void HeroLegs::SetHero(HeroController& hero) {
    m_Hero = &hero;
    m_OnPlatformDetect->SetBody(m_RigidBody, m_PhysicsCollider);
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
    m_OnMoveEnd();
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

    const bool standsStill =
        isCrouching || (m_Hero->m_HeroControlEventHandler && m_Hero->m_HeroControlEventHandler->m_AxisX == 0);
    if (standsStill && m_OnPlatformDetect->IsOnMovablePlatform())
        MoveAt(m_OnPlatformDetect->m_CurPlatform->m_Velocity.x);
    else if (!isOnGround || m_IsRunning)
        Run(isOnGround);
    else if (m_Hero->m_CurrentState == HeroState::Idle)
        m_RigidBody->SetVelocityX(0); // something may have pushed it
}

void HeroLegs::Run(bool isOnGround) {
    MoveAt(m_MoveSpeed * GetSpeedScaleByDirect() * Sign(m_MoveDirect) * (isOnGround ? 1 + m_SpeedBuff : 1));
    if (isOnGround && m_MoveDirect == MoveDirect::None) m_MoveDirect = m_TowardDirect;
}

// Nothing throws it up faster than its own jump.
void HeroLegs::MoveAt(float speed) {
    const float rise = m_RigidBody->Velocity().y;
    m_RigidBody->SetVelocity({speed, rise >= kFastestRise * m_JumpSpeedY ? m_JumpSpeedY : rise});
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
    SetDirectMove(direction);
    DoUpdateDirectToward();
}

void HeroLegs::DoUpdateDirectToward() {
    if (m_MoveDirect != MoveDirect::None) m_TowardDirect = m_MoveDirect;
    Flip();
}

void HeroLegs::Flip() { m_Hero->TurnFigure(m_TowardDirect); }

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
