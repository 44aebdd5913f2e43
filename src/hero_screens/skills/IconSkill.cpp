/*
 * Both icons remember the skill or hero they were last given and hand that same shared object to a
 * callback when clicked, so the owner needs no lookup.
 */
#include "hero_screens/skills/IconSkill.h"

#include "data/facade/HeroSkills.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(IconSkill, Component, FIELDS(imageIcon, level, bg_upgrade, bg_unupgrade, upgrade_icon),
                  METHODS(OnClick))
REFLECT_COMPONENT(IconPassiveSkill, Component, FIELDS(imageIcon), METHODS(OnClick))

void IconSkill::SetSkill(const Shared<HeroSkill>& skill) {
    m_Skill = skill;
    imageIcon->SetPicture(GameUtils::LoadSkillSprite(*skill));
    level->SetText(std::to_string(DBHelper::GetHeroSkillLevel(*skill)));
    // Asked once, so that exactly one of the two backgrounds is on.
    const bool canUpgrade = DBHelper::CanUpgradeSkill(*skill);
    bg_upgrade->SetActive(canUpgrade);
    upgrade_icon->SetActive(canUpgrade);
    bg_unupgrade->SetActive(!canUpgrade);
}

void IconSkill::OnClick() {
    // Without a callback the click is ignored; calling an empty std::function would throw.
    if (OnClickSkill) OnClickSkill(m_Skill);
}

void IconPassiveSkill::SetHero(const Shared<HeroModel>& hero) {
    m_Hero = hero;
    imageIcon->SetPicture(GameUtils::LoadPassiveSkillSprite(*hero));
}

void IconPassiveSkill::OnClick() {
    if (OnClickPassiveSkill) OnClickPassiveSkill(m_Hero);
}
