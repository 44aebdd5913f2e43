#include "heroes/skills/SkillKit.h"

#include "data/facade/HeroSkills.h"
#include "data/state/GameDataManager.h"

SkillRef SkillKit::Find(const HeroModel& hero, HeroSkill::NameCode code) {
    for (const SkillRef& skill : hero.m_ListSkill)
        if (skill && skill->m_NameCode == code) return skill->Clone();
    return nullptr;
}

float SkillKit::Read(const HeroSkill& skill, const Text& key, float otherwise) {
    const float usual = skill.m_SkillData.Get(key, otherwise);
    return GameDataManager::IsPvP() ? skill.m_SkillData.Get(key + "_pvp", usual) : usual;
}

float SkillKit::ActiveBonus(const HeroSkill& skill, std::string_view name) {
    return DBHelper::GetBonusValueActiveSkill(skill, skill.m_Level, "upgrade_value_" + std::string(name),
                                              "0.02|0.015|0.01|0.005|0.003");
}

float SkillKit::PassiveBonus(const HeroSkill& skill) {
    return DBHelper::GetBonusValuePassiveSkill(skill, skill.m_Level);
}
