/*
 * Holds what the panels of missions with a power requirement share: the goal list, the power
 * comparison, the stamina cost and the ready button. The derived panel's mission is set first,
 * then UpdateUI empties the goal list, lets ShowMission fill it through AddRequirement, and
 * compares the hero's power last. UpdatePower can also be called alone for another hero, as it
 * leaves the goals untouched.
 */
#include "hub/info/MissionInfoBase.h"

#include "data/rules/HeroPower.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "hub/results/MissionResultAnim.h"

REFLECT_COMPONENT(MissionRequirement, Component, FIELDS(txtDesc, imgStar), METHODS())
REFLECT_COMPONENT(MissionInfoBase, Component,
                  FIELDS(txtButtonAction, txtMissionName, listMissionRequirement, m_PrefabMissionRequirement,
                         rewardsHolder, txtPower, txtPowerRequire, btnStart, showPowerRequire, powerHolder,
                         iconStamina),
                  METHODS(ClickReady))

void MissionRequirement::UpdateText(bool isComplete, const Text& type, float value) {
    UpdateText(isComplete, MissionResultAnim::GetRequirementString(type, value));
}
void MissionRequirement::UpdateText(bool isComplete, const Text& text) {
    imgStar->SetPicture(GameUtils::LoadStar(isComplete));
    txtDesc->SetText(text);
}

void MissionInfoBase::SetActionText(const Text& text) { txtButtonAction->SetText(ToUpper(text)); }

void MissionInfoBase::ClickReady() {
    if (ActionReady) ActionReady();
}

void MissionInfoBase::UpdatePower(const Shared<HeroModel>& hero) {
    powerHolder->SetActive(showPowerRequire);
    if (!showPowerRequire || !HasMission()) return;
    const float power = HeroUtils::CalcCurrentPower(*hero);
    // A requirement of -20 becomes 0 here, so the label reads /0 and a hero with a power of 0
    // already gets the good colour.
    const int needed = std::max(GetPowerRequire(), 0); // the formulas of the modes start below 0
    txtPower->SetText(ToText(power));
    txtPower->SetColor(Theme::ColorOf(power >= static_cast<float>(needed) ? "good" : "bad"));
    txtPowerRequire->SetText("/" + std::to_string(needed));
    UpdateHeroUnlock(*hero);
}

void MissionInfoBase::UpdateUI() {
    if (!HasMission()) return;
    // Without this, each UpdateUI would add its goals below those of the mission shown before.
    MyUtils::RemoveAllChildrenObject(*listMissionRequirement);
    ShowMission();
    powerHolder->SetActive(showPowerRequire);
    // When no hero matches the class, -- replaces the number left from the last mission.
    if (const auto hero = HeroUtils::FindFirstChoice(GetRequireClass())) // whom READY will send
        UpdatePower(hero);
    else
        txtPower->SetText("--");
}

MissionRequirement& MissionInfoBase::AddRequirement() {
    return *MyUtils::AddCell(m_PrefabMissionRequirement, *listMissionRequirement);
}

void MissionInfoBase::ShowStamina(int cost) {
    // The field is public, so the cost can be read without asking the label.
    stamina_require = cost;
    iconStamina->SetValue(DBStamina::kRegenerates, cost, "");
}
