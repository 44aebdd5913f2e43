/*
 * Paints the missions on an act's map and reports taps on them. ItemCampaignAct collects its
 * ItemMission children once; whoever shows the map then gives each a missionConfig and a click
 * handler. UpdateLock paints an item for a difficulty and SetSelected marks the choice. Both that
 * painting and a tap read missionConfig unchecked, so items without one must be skipped.
 */
#include "hub/campaign/ItemCampaignAct.h"

#include "data/facade/Missions.h"
#include "economy/missions/MissionUtils.h"
#include "engine/tween/Tween.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/settings/GameSetting.h"

REFLECT_COMPONENT(ItemMission, Component,
                  FIELDS(txNumber, star, mission_number, starHolder, starHolderActive, m_ImgHolder, imgActive),
                  METHODS(OnClickMission))
REFLECT_COMPONENT(ItemCampaignAct, Component, FIELDS(), METHODS())

static constexpr float kSelectedScale = 1.1f;

void ItemMission::UpdateUI(const DBPlayerMission& progress) {
    txNumber->SetText(std::to_string(missionConfig->act_ref_id) + "." + std::to_string(missionConfig->number));
    star->ChangeStar({progress.complete_mission1, progress.complete_mission2, progress.complete_mission3});
}

bool ItemMission::IsUnlocked() const {
    return MissionUtils::CheckMissionUnlocked(*missionConfig, mission_difficulty).isUnlocked;
}

bool ItemMission::UpdateLock(MissionDifficulty difficulty) {
    // Stored first, because IsUnlocked below and later taps read it.
    mission_difficulty = difficulty;
    const auto progress = DBHelper::GetDBPlayerMission(missionConfig->missionId, NameOf(difficulty));
    UpdateUI(*progress);
    const bool isUnlocked = IsUnlocked(), isNew = isUnlocked && !progress->is_complete;
    imgActive->SetPicture(GameUtils::LoadIconMission(difficulty, isUnlocked));
    starHolder->SetActive(isUnlocked);
    const Text holder = isNew ? "mission_star_holder_new" : "mission_star_holder";
    m_ImgHolder->SetPicture(GameUtils::LoadImage(holder, "Images/Missions/" + holder));
    return isNew;
}

float ItemMission::TargetScale() const { return starHolderActive->IsActive() ? kSelectedScale : 1; }

void ItemMission::SetSelected(bool isSelected) {
    // A locked mission is never marked, even when it is the one selected.
    starHolderActive->SetActive(isSelected && IsUnlocked());
    // TargetScale reads whether the mark is active, so the mark has to be set first.
    starHolder->SetLocalScale(TargetScale());
}

// One after the other, in the order of play.
void ItemMission::AnimShow() {
    if (!GameSetting::getInstance()->ANIM_UI) return;
    constexpr float kBetweenMissions = 0.075f, kOvershoot = 1.25f, kGrowSeconds = 0.25f, kSettleSeconds = 0.15f;
    const float target = TargetScale();
    // Ends a show that is still running, which would otherwise go on scaling the same holder.
    Tween::KillOn(starHolder.Get());
    starHolder->SetLocalScale(0);
    // Mission 4 waits 0.3 seconds. If selected, it then grows from 0 to 1.375 and settles at 1.1.
    Tween::On(starHolder.Get())
        .Wait(static_cast<float>(mission_number) * kBetweenMissions)
        .Scale(kOvershoot * target, kGrowSeconds)
        .Scale(target, kSettleSeconds);
}

void ItemMission::OnClickMission() {
    if (OnClickMissionModel) OnClickMissionModel(missionConfig->missionId, mission_difficulty, /*isFirstTime*/ false);
}

void ItemCampaignAct::OnCreate() {
    // Inactive items are collected too, since a mission hidden now may be switched on when its
    // config is assigned.
    for (ItemMission* mission : GetObject()->GetComponentsInChildren<ItemMission>(/*withInactive*/ true))
        m_ListItemMission.emplace_back(mission);
}

void ItemCampaignAct::AnimShow() {
    if (!GameSetting::getInstance()->ANIM_UI) return;
    constexpr float kSeconds = 0.35f;
    Tween::KillOn(GetObject());
    GetObject()->SetLocalScale(0);
    Tween::On(this).Scale(1, kSeconds);
}
