/*
 * Shows a skill's current value next to that of its next level, and buys that level with skill
 * points. Show keeps the skill and a clone of the hero, and UpdateUI draws from both. UpgradeSkill
 * sends the request, and a success posts its events, redraws the popup and then calls onChange.
 */
#include "hero_screens/PopupSkillDetail.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/HeroSkills.h"
#include "engine/core/Notifications.h"
#include "engine/values/Case.h"
#include "framework/AssetLoaders.h"
#include "framework/LanguageUtils.h"
#include "framework/Notices.h"

REFLECT_COMPONENT(PopupSkillDetail, PopupBase,
                  FIELDS(m_SkillImg, m_SkillName, m_SkillDesc, m_Level1, m_Level2, m_Value1, m_Value2, m_Desc1,
                         m_SkillPointRequire, m_Skill2Stat, m_UpgradeBtn),
                  METHODS(UpgradeSkill, ClosePopup))

void PopupSkillDetail::Show(const Shared<HeroSkill>& skill, const Shared<HeroModel>& hero) {
    m_Skill = skill;
    // Works out the stats on a clone, so the caller's hero is not the one recalculated.
    m_Hero = hero->Clone()->CalcStats();
    UpdateUI();
    PopupBase::Show();
}

void PopupSkillDetail::UpdateUI() {
    constexpr int kHighestPassive = 5;
    const int level = DBHelper::GetHeroSkillLevel(*m_Skill);
    // A passive skill at level 4 still has a next level, at 5 it has none; other skills stop at
    // MAX_SKILL_LEVEL.
    const bool hasNext = level < (m_Skill->IsPassive() ? kHighestPassive : DBHelper::MAX_SKILL_LEVEL);
    m_SkillImg->SetPicture(GameUtils::LoadSkillSprite(*m_Skill));
    m_SkillName->SetText(m_Skill->m_Name);
    m_SkillDesc->SetText(LanguageUtils::GetLocalizeShort(m_Skill->m_Desc));
    const auto now = DBHelper::GetFinalSkillValueText(*m_Skill, *m_Hero, level);
    m_Desc1->SetText(ToUpper(LanguageUtils::GetLocalizeString(now.Get("desc"), "Stat")));
    m_Level1->SetText("LEVEL " + std::to_string(level));
    m_Value1->SetText(now.Get("value"));
    m_Level2->SetText("LEVEL " + std::to_string(level + 1));
    // Filled at the highest level too; hasNext decides below whether the second stat is shown.
    m_Value2->SetText(DBHelper::GetFinalSkillValueText(*m_Skill, *m_Hero, level + 1).Get("value"));
    m_Skill2Stat->SetActive(hasNext);
    // A passive skill can show its next level but gets no button here, and neither does a hero who
    // is still locked.
    m_UpgradeBtn->SetActive(hasNext && !m_Skill->IsPassive() && m_Hero->m_IsUnlock);
    m_SkillPointRequire->SetText(std::to_string(DBHelper::GetHeroSkillRequire(level)));
}

void PopupSkillDetail::UpgradeSkill() {
    // Asks for the price with the level of this moment, by the same call that fills the label.
    const int cost = DBHelper::GetHeroSkillRequire(DBHelper::GetHeroSkillLevel(*m_Skill));
    APIHelper::UpgradeSkill(*m_Skill, {.skill_point_cost = cost},
                            [popup = Ref(this)](bool ok, int, const UpgradeSkillResponse* answer) {
                                if (!ok) return ErrorMgr::ShowError(answer);
                                Notifications::Post(GameEvent::EVENT_SKILL_UPGRADE);
                                Notifications::Post(GameEvent::UPDATE_MONEY);
                                // The events above go out even if the popup has closed meanwhile;
                                // only the redraw and the callback need it.
                                if (!popup) return;
                                popup->UpdateUI();
                                if (popup->onChange) popup->onChange();
                            });
}
