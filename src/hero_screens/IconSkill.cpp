/*
 * Shows a skill's picture, level and upgrade mark, and hands the skill to OnClickSkill when
 * clicked. SetSkill reads the skill at once, so it can't be null.
 */
#include "hero_screens/IconSkill.h"

#include "data/facade/HeroSkills.h"
#include "framework/AssetLoaders.h"

REFLECT_COMPONENT(IconSkill, Component, FIELDS(imageIcon, level, upgrade_icon), METHODS(OnClick))

void IconSkill::SetSkill(const Shared<HeroSkill>& skill) {
    m_Skill = skill;
    imageIcon->SetPicture(GameUtils::LoadSkillSprite(*skill));
    level->SetText(std::to_string(DBHelper::GetHeroSkillLevel(*skill)));
    upgrade_icon->SetActive(DBHelper::CanUpgradeSkill(*skill));
}

void IconSkill::OnClick() {
    if (OnClickSkill) OnClickSkill(m_Skill);
}
