#include "bosses/mantys/BossMantys.h"

#include "enemies/body/ZombieDamBox.h"
#include "engine/core/Time.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"

REFLECT_COMPONENT(BossMantys, BossController, FIELDS(m_DamBox, m_ChargeMoveSpeed, timeUpdate, numberCharge), METHODS())

namespace {
constexpr float kWhirls = 4.5f, kRests = 0.5f, kTurnsAfter = 0.2f; // seconds
constexpr float kHalfWidth = 10;                                   // of the arena without a camera
}

// ---- set-up

void BossMantys::OnStart() {
    BossController::OnStart();
    m_IsLockCam = BossKit::IsCameraLocked();
}

void BossMantys::LoadConfig() {
    BossController::LoadConfig();
    const auto damages = BossKit::SkillDamages(*m_ZombieData, {"BladeStorm", "Charge"});
    m_DamBladeStorm = damages[0];
    m_DamCharge = damages[1];
}

void BossMantys::ResetData() {
    BossController::ResetData();
    m_CurSkill = Skill::None;
    m_IsCharging = m_IsChangingSkill = false;
}

void BossMantys::ActionAppearFinish() {
    BossController::ActionAppearFinish();
    m_Arena = BossKit::FindArena(*this, /*margin*/ 0, kHalfWidth);
    DoSkill_BladeStorm();
}

void BossMantys::OnAnimComplete(const TrackEntry& entry) {
    BossController::OnAnimComplete(entry);
    if (IsDead()) return;
    if (entry.animation == "BladeStorm_start") OnBladeStormStartFinish();
    if (entry.animation == "BladeStorm_stop") OnBladeStormEnd();
    if (entry.animation == "Charge_start") OnChargeStartFinish();
}

// ---- moving

void BossMantys::OnFixedUpdate() {
    if (IS_PAUSE || IsDead()) return;
    if (m_IsCharging) UpdateKeepMoving();
    if (m_CurSkill != Skill::BladeStorm) return;
    UpdateFindTargetAttack();
    UpdateKeepMoving();
    if (Time::Now() - timeCount < timeUpdate) return;
    timeCount = Time::Now();
    m_DamBox->RefreshDamBox();
}

void BossMantys::UpdateKeepMoving() {
    if (m_IsCharging) {
        m_RigidBody->SetVelocity({m_ChargeMoveSpeed * static_cast<float>(m_Dash.m_Direct), 0});
    } else if (m_CurSkill == Skill::BladeStorm && IsOnGround()) {
        const Vec2 velocity = m_RigidBody->Velocity();
        const float speed = velocity.Length(), wanted = m_ZombieData->m_RunSpeed;
        if (speed > 0 && speed < wanted) m_RigidBody->SetVelocity(velocity * (wanted / speed));
    }
    if (m_IsLockCam) BossKit::KeepInside(*this, m_Arena);
}

void BossMantys::UpdateMove(MoveDirect direction) {
    if (IsDead() || !CAN_MOVE || HasSpeedFor(direction)) return;
    if (m_CurSkill != Skill::BladeStorm) {
        m_CurrentState = ZombieState::Run;
        Play(0, "run", /*isLoop*/ true);
    }
    m_RigidBody->SetVelocity({m_ZombieData->m_RunSpeed * static_cast<float>(direction), 0});
    SetDirectToward(direction, /*force*/ false);
}

void BossMantys::DoIdle(bool isForce) {
    if (m_CurSkill == Skill::None && !m_IsChangingSkill) BossController::DoIdle(isForce);
}

// ---- the whirl

void BossMantys::DoSkill_BladeStorm() {
    if (IsDead()) return;
    m_CurSkill = Skill::None;
    m_IsChangingSkill = true;
    PlayAlone("BladeStorm_start", /*isLoop*/ false);
}

void BossMantys::OnBladeStormStartFinish() {
    m_IsChangingSkill = false;
    m_CurSkill = Skill::BladeStorm;
    m_ZombieDataCurrent->m_Dmg = timeUpdate * m_DamBladeStorm;
    PlayAlone("BladeStorm_loop", /*isLoop*/ true);
    CallLater(&BossMantys::DoBladeStormEnd, kWhirls);
}

void BossMantys::DoBladeStormEnd() {
    if (IsDead()) return;
    m_RigidBody->SetVelocity({});
    m_CurSkill = Skill::None;
    m_IsChangingSkill = true;
    Play(0, "BladeStorm_stop", /*isLoop*/ false);
}

void BossMantys::OnBladeStormEnd() {
    m_IsChangingSkill = false;
    Rest();
    countCharge = 0;
    CallLater(&BossMantys::DoSkill_Charge, kRests);
}

void BossMantys::Rest() {
    m_CurSkill = Skill::None;
    m_CurrentState = ZombieState::None; // it has been idle for the others all the time
    DoIdle(/*isForce*/ true);
}

// ---- the dashes

void BossMantys::DoSkill_Charge() {
    if (IsDead()) return;
    m_CurSkill = Skill::Charge;
    m_ZombieDataCurrent->m_Dmg = m_DamCharge;
    m_Dash = BossKit::ChooseDash(*this, m_Arena, m_Dash.m_Direct, m_IsLockCam);
    SetDirectToward(m_Dash.m_Direct, /*force*/ false);
    PlayAlone("Charge_start", /*isLoop*/ false);
}

void BossMantys::OnChargeStartFinish() {
    m_DamBox->RefreshDamBox();
    PlayAlone("Charge_loop", /*isLoop*/ true);
    m_IsCharging = true;
    UpdateKeepMoving();
    const float way = std::abs(m_Dash.m_EndPos.x - Position().x);
    Tween::On(this).Wait(way / m_ChargeMoveSpeed).Then([this] { StopCharge(); }).Wait(kTurnsAfter).Then([this] {
        OnChargeEnd();
    });
}

void BossMantys::StopCharge() {
    if (IsDead()) return;
    if (m_IsLockCam) BossKit::KeepInside(*this, m_Arena); // its last step may have been too long
    m_RigidBody->SetVelocity({});
    m_IsCharging = false;
    Play(0, "Charge_stop", /*isLoop*/ false);
}

void BossMantys::OnChargeEnd() {
    if (IsDead()) return;
    SetDirectToward(m_Dash.m_Direct == MoveDirect::Left ? MoveDirect::Right : MoveDirect::Left, /*force*/ false);
    if (++countCharge < numberCharge) return DoSkill_Charge();
    Rest();
    CallLater(&BossMantys::DoSkill_BladeStorm, kRests);
}
