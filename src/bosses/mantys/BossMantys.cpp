/*
 * Drives two skills, each a routine that plays its animations in order and ends in Rest. Both hurt
 * through m_DamBox: the damage is set first, and refreshing the box starts a new blow. The whirl
 * refreshes it on a timer from its step callback, the charge once for each dash.
 */
#include "bosses/mantys/BossMantys.h"

#include "enemies/body/ZombieDamBox.h"
#include "engine/physics/Body.h"

REFLECT_COMPONENT(BossMantys, BossController, FIELDS(m_DamBox, m_ChargeMoveSpeed, timeUpdate, numberCharge), METHODS())

namespace {
constexpr float kWhirls = 4.5f, kRests = 0.5f, kTurnsAfter = 0.2f; // seconds
}

void BossMantys::OnCreate() {
    BossController::OnCreate();
    AddSkill(Skill::Charge, &BossMantys::DoSkill_Charge);
    AddSkill(Skill::BladeStorm, &BossMantys::DoSkill_BladeStorm);
}

void BossMantys::LoadConfig() {
    BossController::LoadConfig();
    ReadSkillDamages({{"BladeStorm", m_DamBladeStorm}, {"Charge", m_DamCharge}});
}

// ---- the whirl

Routine BossMantys::DoSkill_BladeStorm() {
    co_await PlayToEnd("BladeStorm_start");
    OnBladeStormStartFinish();
    co_await Seconds(kWhirls);
    DoBladeStormEnd();
    co_await PlayToEnd("BladeStorm_stop");
    Rest(kRests);
}

void BossMantys::OnBladeStormStartFinish() {
    // A blow carries its share of the damage per second: at 0.5 s between blows, 40 a second makes
    // 20.
    SetDamage(timeUpdate * m_DamBladeStorm);
    Animate("BladeStorm_loop", /*isLoop*/ true);
    EachStep([this] { Whirl(); });
}

void BossMantys::Whirl() {
    UpdateFindTargetAttack();
    UpdateKeepMoving();
    if (Time::Now() - timeCount < timeUpdate) return;
    timeCount = Time::Now();
    m_DamBox->RefreshDamBox();
}

void BossMantys::UpdateMove(MoveDirect direction) {
    if (!CAN_MOVE || HasSpeedFor(direction)) return;
    m_RigidBody->SetVelocity({m_ZombieData->m_RunSpeed * static_cast<float>(direction), 0});
    SetDirectToward(direction, /*force*/ false);
}

void BossMantys::UpdateKeepMoving() {
    const Vec2 velocity = m_RigidBody->Velocity();
    const float speed = velocity.Length(), wanted = m_ZombieData->m_RunSpeed;
    // Restores the run speed and keeps the direction: (3, 0) at a run speed of 6 is doubled to (6,
    // 0). A body at rest is left alone, having no direction to scale.
    if (IsOnGround() && speed > 0 && speed < wanted) m_RigidBody->SetVelocity(velocity * (wanted / speed));
    m_Arena.KeepInside(*this);
}

void BossMantys::DoBladeStormEnd() {
    // Left in place, the step would go on steering her and striking during the closing animation.
    EachStep(nullptr);
    m_RigidBody->SetVelocity({});
}

// ---- the dashes

Routine BossMantys::DoSkill_Charge() {
    for (int countCharge = 0; countCharge < numberCharge; countCharge++) {
        PrepareCharge();
        co_await PlayToEnd("Charge_start");
        OnChargeStartFinish();
        co_await StartDash(m_ChargeMoveSpeed);
        StopDash();
        Animate("Charge_stop");
        co_await Seconds(kTurnsAfter);
        SetDirectToward(m_Dash.Back(), /*force*/ false);
    }
    Rest(kRests);
}

void BossMantys::PrepareCharge() {
    SetDamage(m_DamCharge);
    ChooseDash();
}

void BossMantys::OnChargeStartFinish() {
    m_DamBox->RefreshDamBox();
    Animate("Charge_loop", /*isLoop*/ true);
}
