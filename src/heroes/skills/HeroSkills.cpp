// What the skills of all heroes have in common: buttons, cooldowns, beginning and end.
#include "data/state/GameDataManager.h"
#include "engine/physics/Body.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/WeaponDamBox.h"
#include "heroes/controls/HeroControlEventHandler.h"

void HeroController::ReduceCooldowns() {
    const float left = 1 - m_HeroDataCurrent->m_CDReduce;
    if (left <= 0) return;
    for (const SkillRef& skill : m_HeroDataCurrent->m_ListSkill)
        for (float* time : {&skill->m_CoolDown, &skill->m_CoolDownPvPMin, &skill->m_CoolDownPvPMax}) *time *= left;
}

void HeroController::CalcSkillDataPvP() {
    if (!GameDataManager::IsPvP()) return;
    for (const SkillRef& skill : m_HeroDataCurrent->m_ListSkill)
        skill->m_CoolDown = Random::Range(skill->m_CoolDownPvPMin, skill->m_CoolDownPvPMax);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->LoadHeroSkill(*m_HeroDataCurrent);
    m_OnLoadHeroDataFinish();
}

// From now on only this one's button works.
void HeroController::UseSkill(const SkillRef& skill, bool isStarted) {
    m_CurrentState = HeroState::Skill;
    m_CurrentSkill = skill;
    m_IsSkillStarted = isStarted;
    if (!m_HeroControlEventHandler) return;
    m_HeroControlEventHandler->SetCanActiveAllSkill(false);
    if (isStarted) m_HeroControlEventHandler->StartCoolDown(*skill);
    m_HeroControlEventHandler->SetCanActiveSkill(*skill, true);
}

// One that is only prepared doesn't count: it waits for its button.
bool HeroController::IsHeldBySkill() const {
    return m_CurrentSkill && m_IsSkillStarted && m_HasControl && !m_CanControl;
}

void HeroController::DoPrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared) {
    if (!m_CanControl || IS_SLEEPING || IsDead()) return;
    m_OnPrepareSkill(skill, [self = Ref(this), skill, onPrepared] {
        self->UseSkill(skill, /*isStarted*/ false);
        if (onPrepared) onPrepared();
    });
}

void HeroController::DoStartSkill(const SkillRef& skill, const SkillCallback& onStarted) {
    if (IS_SLEEPING) return;
    m_OnStartSkill(skill, [self = Ref(this), skill, onStarted] {
        self->UseSkill(skill, /*isStarted*/ true);
        if (onStarted) onStarted();
    });
}

void HeroController::DoEndSkill(const SkillRef& skill) {
    if (!m_CanControl || IsDead() || !m_CurrentSkill) return;
    const SkillRef ended = skill; // it may be the current one itself
    m_CurrentSkill = nullptr;     // before anybody who is told ends it again
    m_OnEndSkill(ended, {});
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetCanActiveAllSkill(true);
}

// Whatever a skill in progress has changed is put back, for its own end won't come.
void HeroController::CutSkill() {
    m_OnUndoSkills();
    m_CurrentSkill = nullptr;
    m_CanMove = m_CanResetPose = m_CanFlipTowardDirect = true;
    m_CanShoot = !m_IsFlying;
    m_IsForceCrit = false;
    CalcRangeDetect();
    m_HeroDataCurrent->m_Dmg = m_HeroData->m_Dmg;
    m_RigidBody->SetGravityScale(m_GravityScale);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetCanActiveAllSkill(true);
}

void HeroController::HoldInPlace() {
    DoEndShootImmediate();
    m_CanControl = m_CanResetPose = false;
    m_RigidBody->SetGravityScale(0);
    DoIdle(/*isForced*/ true);
}

void HeroController::StartSwing(float damage) {
    m_HeroDamBox->Refresh();
    m_HeroDataCurrent->m_Dmg = damage;
}

void HeroController::RegainControl() {
    m_CanControl = m_HasControl && !IS_PAUSE;
    m_CanHitted = m_CanControl && !m_IsFinishingBoss;
    m_CanShoot = !m_IsFlying;
    m_CanResetPose = m_CanFlipTowardDirect = true;
    CalcRangeDetect();
    ShowAimingLine(false);
    if (IsOnGround()) ResetAnim(/*endsAim*/ true);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetCanActiveAllSkill(true);
}

void HeroController::FinishSkill() {
    m_HeroDataCurrent->m_Dmg = m_HeroData->m_Dmg;
    m_RigidBody->SetGravityScale(m_GravityScale);
    m_CurrentSkill = nullptr;
    RegainControl();
    if (IsOnGround())
        DoIdle(/*isForced*/ true);
    else
        OnFall();
}
