/*
 * Fills the panel of a story mission from its model, the player's progress and the current hero.
 * UpdateUI is the full refresh: it writes the title, then the stars, power, rewards and stamina,
 * reading progress once for both stars and rewards. UpdatePower can also be called alone when the
 * hero changes. Without a mission model, UpdateUI does nothing and UpdatePower only shows or hides
 * the power's holder.
 */
#include "hub/MissionInfo.h"

#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/HeroPower.h"
#include "engine/ui/Theme.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/AssetLoaders.h"
#include "framework/LanguageUtils.h"
#include "framework/ObjectUtils.h"
#include "hub/MissionResultAnim.h"
#include "ingame/MissionUtils.h"
#include "shop/OfferRewards.h"

REFLECT_COMPONENT(MissionRequirement, Component, FIELDS(txtDesc, imgStar), METHODS())
REFLECT_COMPONENT(MissionInfo, Component,
                  FIELDS(txtButtonAction, txtMissionId, txtMissionName, listMissionRequirement,
                         prefabMissionRequirement, rewardsHolder, txtPower, txtPowerRequire, btnStart, showPowerRequire,
                         powerHolder, txtStamina),
                  METHODS(ClickReady))

void MissionRequirement::UpdateText(bool isComplete, const Text& type, float value) {
    UpdateText(isComplete, MissionResultAnim::GetRequirementString(type, value));
}
void MissionRequirement::UpdateText(bool isComplete, const Text& text) {
    imgStar->SetPicture(GameUtils::LoadStar(isComplete));
    txtDesc->SetText(text);
}

void MissionInfo::SetActionText(const Text& text) { txtButtonAction->SetText(ToUpper(text)); }

void MissionInfo::ClickReady() {
    // The action is optional: until someone sets it, a tap does nothing.
    if (ActionReady) ActionReady();
}

void MissionInfo::UpdatePower(const Shared<HeroModel>& hero) {
    powerHolder->SetActive(showPowerRequire);
    if (!showPowerRequire || !m_MissionModel) return;
    const float power = HeroUtils::CalcCurrentPower(*hero);
    const int needed = m_MissionModel->GetPowerRequire();
    txtPower->SetText(ToText(power));
    // Equal power is enough: 120 against 120 is "good", 119.5 is "bad". This only colours the
    // number; the start button follows the hero's unlock, below.
    txtPower->SetColor(Theme::ColorOf(power >= static_cast<float>(needed) ? "good" : "bad"));
    txtPowerRequire->SetText("/" + std::to_string(needed));
    UpdateHeroUnlock(*hero);
}

void MissionInfo::UpdateUI() {
    if (!m_MissionModel) return;
    const MissionStoryModeModel& mission = *m_MissionModel;
    using LanguageUtils::GetLocalizeShort;
    Text number = ToUpper(GetLocalizeShort("mission")) + " " + std::to_string(mission.m_ActId) + "." +
                  std::to_string(mission.m_Number);
    // Mission 5 of act 2 reads "2.5" after the word for mission, with the word for hard added in
    // that difficulty.
    if (mission.m_Difficulty == MissionDifficulty::Hard) number += " " + ToUpper(GetLocalizeShort("hard"));
    txtMissionId->SetText(number);
    txtMissionName->SetText(LanguageUtils::GetLocalizeString(mission.m_Name, number));

    // Progress is kept by difficulty, so the same mission can show other stars in hard.
    const auto progress = DBHelper::GetDBPlayerMission(mission.m_MissionId, NameOf(mission.m_Difficulty));
    ShowRequirements(*progress);
    // Set here too, because UpdatePower, which also does it, is skipped when there is no current
    // hero. It dereferences the hero, so it must not be called with null.
    powerHolder->SetActive(showPowerRequire);
    if (const auto& hero = GameDataManager::getInstance()->m_CurHero)
        UpdatePower(hero);
    else
        txtPower->SetText("--");
    ShowRewards(*progress);
    ShowStamina();
}

void MissionInfo::ShowRequirements(const DBPlayerMission& progress) {
    // UpdateUI may run again for another mission; without this, the new rows would pile up below
    // the old ones.
    MyUtils::RemoveAllChildrenObject(*listMissionRequirement);
    int index = 0;
    for (const ItemRewardModel& star : m_MissionModel->m_ListReward) {
        Object* row = Object::Instantiate(*prefabMissionRequirement->GetObject(), listMissionRequirement.Get());
        // Stars are matched to progress by position alone, so the order of m_ListReward must be
        // the one in which progress counts them, from 0.
        row->GetComponent<MissionRequirement>()->UpdateText(progress.check_is_complete(index++), star.m_RequirementType,
                                                            star.m_RequirementValue);
    }
}

void MissionInfo::ShowRewards(const DBPlayerMission& progress) {
    const auto mission = DBHelper::GetMissionConfigById(m_MissionModel->m_MissionId);
    if (!mission) return;
    // Progress goes into the calculation because the rewards depend on what the player has already
    // earned. The mission's coins are left out by passing 0.
    OfferMgr::Show(MissionUtils::CalculateReward(*mission, progress, m_MissionModel->m_Difficulty, /*coins*/ 0),
                   *rewardsHolder);
}

void MissionInfo::ShowStamina() {
    // The cost is looked up by an index made from act and difficulty together, and kept in
    // stamina_require as well as shown.
    stamina_require = MissionUtils::GetStoryStamina(
        GameDataManager::GetStoryModeActIndex(m_MissionModel->m_ActId, m_MissionModel->m_Difficulty));
    txtStamina->SetText(std::to_string(stamina_require));
}
