/*
 * Fills in and limits the numbers of a skill, looks up its trained level, and gets its power from
 * a configured formula.
 */
#include "data/models/HeroSkill.h"

#include "data/facade/HeroSkills.h"
#include "data/models/SkillCodes.h"
#include "data/tuning/HeroTuning.h"
#include "engine/templates/Values.h"
#include "framework/rules/Formulas.h"

// The jet's template brings its own skills.
REFLECT(HeroSkill, m_Level, m_Name, m_NameCode, m_CoolDown, m_CoolDownPvPMin, m_CoolDownPvPMax, m_Charge, m_Energy,
        m_RequireJoystick, m_RequireAim, m_Desc, m_HeroName, m_HeroNameCode, m_Class, m_SkillData)
static const TemplateValues::Named<HeroSkill::NameCode, HeroClass> s_Named;

void HeroSkill::Normalize() {
    m_Level = std::clamp(m_Level, 0, DBHelper::MAX_SKILL_LEVEL);
    if (m_Energy <= 0) m_Energy = 150;
    // A PvP limit of 0 counts as not set: with a cooldown of 8, a minimum of 0 and a maximum of 12
    // become 8 and 12.
    if (m_CoolDownPvPMin == 0) m_CoolDownPvPMin = m_CoolDown;
    if (m_CoolDownPvPMax == 0) m_CoolDownPvPMax = m_CoolDown;
}

void HeroSkill::GetLevelFromDB() { m_Level = DBHelper::GetHeroSkillLevel(*this); }

// Goes by the level passed in and not by m_Level, so the power of another level can be asked for
// without changing the skill.
float HeroSkill::CalcPower(int level) const {
    const auto power = IsPassive() ? MyUtils::ParseConfigFunc(Tuning::POWER_PASSIVE_SKILL_FN)
                                   : MyUtils::ParseConfigFunc(Tuning::POWER_ACTIVE_SKILL_FN);
    return static_cast<float>(power({double(level)}));
}
