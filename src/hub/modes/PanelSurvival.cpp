/*
 * Supplies the survival side of RotationPanel and adds a chest that is earned by completing
 * missions. The list is requested with random ids drawn here, and its answer returns through
 * ThenShowList. LoadMissionList draws the chest track before the base's list, so the two are
 * refreshed together, and a claimed chest ends in the same call, which sets the button and its
 * notice anew from the player's record.
 */
#include "hub/modes/PanelSurvival.h"

#include "backend/operations/ModeOperations.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(PanelSurvival, RotationPanel,
                  FIELDS(m_PrefabItemSurvivalMission, survivalInfo, chestBtn, chestPointImg, chestNotice),
                  METHODS(GetSurvivalChest))

void PanelSurvival::RequestList() {
    const List<int> drawn = SurvivalUtils::BuildRandomSurvivalMissions();
    SimpleLog::Log("Random survival missions: ", json::ToText(drawn));
    APIHelper::GetSurvivalData(drawn, ThenShowList());
}

void PanelSurvival::RequestBoost(int missionId) { APIHelper::BoostSurvivalMission(missionId, ThenShowPurchase()); }

ItemRotatingMission* PanelSurvival::AddCard(int missionId) {
    ItemSurvivalMission* card = MyUtils::AddCell(m_PrefabItemSurvivalMission, *m_GridList);
    card->SetSurvivalMission(*DBHelper::GetSurvivalMission(missionId));
    return card;
}

void PanelSurvival::SetMission(int missionId) {
    const auto mission = DBHelper::GetSurvivalMission(missionId);
    survivalInfo->m_SurvivalMissionModel = mission;
    // The progress is that of the current time frame, so waves completed in an earlier one don't
    // count. Without this row HasMission is false and UpdateUI draws nothing.
    survivalInfo->m_playerMission =
        DBHelper::GetPlayerSurvivalMission(missionId, SurvivalUtils::GetCurrentSurvivalTimeFrame());
    GameDataManager::getInstance()->m_CurSurvivalMission = DBHelper::GetMissionSurvivalModeFromConfig(mission);
}

void PanelSurvival::TriggerTutorial(int playerLevel) const { TutorialTrigger::TriggerSurvivalLoadDone(playerLevel); }

// ---- the track

static bool IsChestDue(const DBPlayerSurvival& player) {
    // One mission short of CHEST_MISSION_COUNT isn't enough, while reaching or passing it is;
    // got_chest then ends the claim.
    return player.completed_mission >= SurvivalUtils::CHEST_MISSION_COUNT && !player.got_chest;
}

void PanelSurvival::LoadMissionList() {
    LoadChestProcess(*DBHelper::GetPlayerSurvival().row);
    RotationPanel::LoadMissionList();
}

void PanelSurvival::LoadChestProcess(const DBPlayerSurvival& player) {
    int step = 0;
    // step starts at 0, so 2 completed missions light points 0 and 1 and leave the rest dark. A
    // count above the number of points lights them all.
    for (const auto& point : chestPointImg) point->SetActive(step++ < player.completed_mission);
    chestBtn->SetInteractable(IsChestDue(player));
    chestNotice->SetActive(IsChestDue(player));
}

void PanelSurvival::GetSurvivalChest() {
    // Checked anew at the press, since the period can end while the panel is open. The period
    // comes first, and if it is over the claim is dropped.
    if (ReloadIfPeriodIsOver() || !IsChestDue(*DBHelper::GetPlayerSurvival().row)) return;
    APIHelper::GetSurvivalChest(SurvivalUtils::GetCurrentSurvivalTimeFrame(),
                                WhenDone(this, &PanelSurvival::ShowSurvivalChestReward));
}

void PanelSurvival::ShowSurvivalChestReward(const GetSurvivalChestResponse& answer) {
    SimpleLog::Log("Get reward data");
    RewardShower(answer.reward_data, /*disableGoToChest*/ true).ShowReward(nullptr);
    LoadMissionList();
    UIHeader::getInstance()->UpdateUI();
}
