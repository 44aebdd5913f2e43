// What the skills of all heroes have in common: buttons, cooldowns, beginning and end.
#include "data/state/GameDataManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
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
    if (!IsOver()) m_CurrentState = HeroState::Skill;
    m_CurrentSkill = skill;
    if (!m_HeroControlEventHandler) return;
    m_HeroControlEventHandler->SetCanActiveAllSkill(false);
    if (isStarted) m_HeroControlEventHandler->StartCoolDown(*skill);
    m_HeroControlEventHandler->SetCanActiveSkill(*skill, true);
}

void HeroController::DoPrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared) {
    if (!CanControl() || IS_SLEEPING || IsDead()) return;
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

void HeroController::DoEndSkill() {
    if (CanControl() && !IsDead() && m_CurrentSkill) FreeSkillButtons(m_CurrentSkill->m_NameCode);
}

// Unless another skill has come into use since.
void HeroController::FreeSkillButtons(HeroSkill::NameCode used) {
    if (!m_CurrentSkill || m_CurrentSkill->m_NameCode != used) return;
    const SkillRef ended = std::exchange(m_CurrentSkill, nullptr);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetCanActiveAllSkill(true);
    m_OnEndSkill(ended, {});
}

// After a cast the hero stands, runs or falls as if there had been none.
void HeroController::RecoverFrom(Hold held) {
    if (IsOver() || !HasAny(held, Hold::Body | Hold::Pose)) return;
    const bool wasMoved = HasAny(held, Hold::Body);
    m_Aim->ShowAimingLine(false);
    if (!Legs().IsOnGround()) {
        if (wasMoved) Legs().OnFall();
        return;
    }
    const bool isReset = ResetAnim(/*endsAim*/ true);
    if (wasMoved || (isReset && Legs().Heading() == MoveDirect::None)) Legs().DoIdle(/*isForced*/ true);
}
