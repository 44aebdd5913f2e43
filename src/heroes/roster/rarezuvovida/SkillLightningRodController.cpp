/*
 * Waits for a given delay, gathers the hero's foes on the screen and hands them to
 * SpawnLightningRod. The hero must have set m_Hero before StartSkill, for the delayed step uses it
 * unchecked.
 */
#include "heroes/roster/rarezuvovida/SkillLightningRodController.h"

#include "data/state/GameDataManager.h"
#include "framework/objects/SimpleLog.h"
#include "heroes/roster/rarezuvovida/HeroRarezuvovida.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(SkillLightningRodController, Component, FIELDS(m_EffectRange), METHODS())

void SkillLightningRodController::SetRange(float range) {
    m_EffectRange = range;
    GetObject()->SetLocalScale(range);
}

void SkillLightningRodController::StartSkill(float delay) {
    // A new start replaces one that is still waiting, so two quick calls make one strike.
    CancelCalls(&SkillLightningRodController::DoStartSkill);
    CallLater(&SkillLightningRodController::DoStartSkill, delay);
}

void SkillLightningRodController::DoStartSkill() {
    const std::vector<Target> foes = Targets::FoesOnScreen(*m_Hero);
    if (foes.empty()) SimpleLog::Log(GameDataManager::IsPvP() ? "lightningrod: heroes" : "lightningrod: no zombie");
    // An empty list is passed on as well; the hero's loop then does nothing.
    m_Hero->SpawnLightningRod(foes);
}
