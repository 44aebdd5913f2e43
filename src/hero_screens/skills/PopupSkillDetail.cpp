/*
 * Shows a skill at its present level beside the next one and lets the player buy that step. Show
 * gathers everything from the skill and hero, UpgradeSkill sends the request, and ShowUpgraded
 * writes the answered level into the shared skill and runs Show again. Show must come before
 * UpgradeSkill, which relies on the skill and the cost it stored.
 */
#include "hero_screens/skills/PopupSkillDetail.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ItemOperations.h"
#include "data/facade/HeroSkills.h"
#include "data/models/SkillCodes.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/HeroStatsItem.h"
#include "services/analytics/HMGameLog.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(SkillStat, Component, FIELDS(m_Level, m_Desc, m_Value, m_PowerTxt, m_Power, m_IconValue, m_Max),
                  METHODS())
REFLECT_COMPONENT(PopupSkillDetail, PopupBase,
                  FIELDS(m_SkillImg, m_SkillName, m_SkillDesc, m_SkillPointRequire, m_Skill1Stat, m_Skill2Stat,
                         m_UpgradeBtn, m_GrayBtn),
                  METHODS(UpgradeSkill, ClosePopup))

// Passive skills grow with the hero's stars.
static int HighestLevel(const HeroSkill& skill) {
    // The ceiling depends on the kind of skill, so Show must ask here before it offers a next
    // level.
    return skill.IsPassive() ? HeroUtils::kMostEvolved : DBHelper::MAX_SKILL_LEVEL;
}

void SkillStat::Show(const HeroSkill& skill, const HeroModel& hero, int level) {
    const auto value = DBHelper::GetFinalSkillValueText(skill, hero, level);
    m_Level->SetText(LanguageUtils::GetLocalizeShort("LEVEL") + " " + std::to_string(level));
    m_Desc->SetText(ToUpper(LanguageUtils::GetLocalizeString(value.Get("desc"), "Stat")));
    m_Value->SetText(value.Get("value"));
    const auto worth = DBHelper::GetSkillValue(skill, hero, level);
    // A skill without a value of its own at this level falls back to the attack icon.
    m_IconValue->SetPicture(HeroStatsItem::LoadIcon(worth ? worth->icon : Text("ic_stat_atk")));
    m_PowerTxt->SetText(ToUpper(LanguageUtils::GetLocalizeString("power", "power")));
    m_Power->SetText(ToText(skill.CalcPower(level)));
    m_Max->SetActive(level >= DBHelper::MAX_SKILL_LEVEL);
}

void PopupSkillDetail::Show(const Shared<HeroSkill>& skill, const Shared<HeroModel>& hero) {
    m_Skill = skill;
    m_Hero = hero;
    const int level = DBHelper::GetHeroSkillLevel(*skill);
    // The cost is looked up by the level the skill has now, not the one it would reach; going from
    // 3 to 4 asks for the requirement of 3. It is kept because UpgradeSkill sends the same number.
    hero_skill_require = DBHelper::GetHeroSkillRequire(level);
    m_SkillImg->SetPicture(GameUtils::LoadSkillSprite(*skill));
    m_SkillName->SetText(LanguageUtils::GetLocalizeShort(skill->m_Name));
    m_SkillDesc->SetText(LanguageUtils::GetLocalizeShort(skill->m_Desc));

    const bool canGrow = level < HighestLevel(*skill);
    m_Skill1Stat->Show(*skill, *hero, level);
    m_Skill2Stat->SetActive(canGrow);
    // At the ceiling there is no next level to compute, so the second column is hidden and left
    // unfilled.
    if (canGrow) m_Skill2Stat->Show(*skill, *hero, level + 1);

    const Price price = Price::SkillPoints(hero_skill_require);
    // Passive skills can show a next level yet never get this button, and neither does a hero
    // still locked.
    m_UpgradeBtn->SetActive(canGrow && !skill->IsPassive() && hero->m_IsUnlock);
    m_GrayBtn->SetActive(!price.CanPay());
    PriceLabel::Show(*m_SkillPointRequire, price);
    PopupBase::Show();
}

void PopupSkillDetail::UpgradeSkill() {
    // Nothing changes locally until the answer arrives, and the new level is taken from it rather
    // than counted up here.
    APIHelper::UpgradeSkill(*m_Skill, {.skill_point_cost = hero_skill_require},
                            WhenDone(this, [this](const auto& answer) { ShowUpgraded(answer.data.level); }));
}

void PopupSkillDetail::ShowUpgraded(int level) {
    // Must come first: the listeners, the callback and the redraw below all share this skill and
    // should find the new level in it.
    m_Skill->m_Level = level;
    HMGameLog::LogUpgradeSkill(Text(EnumName(m_Skill->m_NameCode)), level);
    Notifications::Post(GameEvent::EVENT_SKILL_UPGRADE, {}, this);
    Notifications::Post(GameEvent::UPDATE_MONEY, {}, this);
    if (OnUpgraded) OnUpgraded();
    Show(m_Skill, m_Hero);
}
