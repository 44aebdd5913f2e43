#pragma once
#include "hub/campaign/ActRewards.h"
#include "hub/campaign/ItemCampaignAct.h"
#include "hub/info/MissionInfo.h"
#include "hub/map/MissionPanel.h"
#include "shell/widgets/ButtonTabHolder.h"

// The campaign: acts to page through, their missions on a map, and what the chosen one asks and pays.
class PanelCampaign : public MissionPanel {
    COMPONENT(PanelCampaign)
public:
    void LoadInit() override;
    void SelectAct(int actId, bool needAnim);
    void OnClickTab(int tab);
    void ClickMission(int missionId, MissionDifficulty difficulty, bool isFirstTime);
    void OnReady() { ChooseMission(); }
    void AskActiveInternet(); // in place of OnReady, for a mission that is better with a network
    void ClickNext() { PageTo(currentActIndex + 1); }
    void ClickPrev() { PageTo(currentActIndex - 1); }
    void ClickFreeChest();

private:
    int SelectedAct() const { return listActs[static_cast<std::size_t>(currentActIndex)]->m_Number; }
    void PageTo(int index);
    void ShowListMissions(int actId, bool needAnim);
    ItemCampaignAct* MapOf(int actId);
    void CheckFreeChest(int actId);
    void ClearSelect();
    void ShowInfo(bool hasMission);
    Row<DBMissionConfig> UpdateLock();
    void ClickLastMisison();
    void Select(const DBMissionConfig& mission, bool isFirstTime);
    Text WhatUnlocks(const DBMissionConfig& mission) const;
    void Refuse(const DBMissionConfig& mission);
    void ChooseMission();
    void ChooseMissionOk();
    void RetryInternet();
    void PlayAnyway() { ChooseMissionOk(); }

    Ref<MissionInfo> missionInfo;
    Ref<Object> noMisisonSelectInfo; // in its place while no mission is chosen
    Ref<Object> listMissionPanel;    // the maps
    Ref<Object> btnFreeChest;
    Ref<ButtonTabHolder> tabHolder; // normal and hard
    Ref<Button> btnPrevAct, btnNextAct;
    Ref<Label> txtActName, txtNoMission;
    Ref<ActReward1> actRewards;
    Shared<MissionStoryModeModel> selected_Mission;
    MissionDifficulty _missionDifficulty = MissionDifficulty::Normal;
    List<Shared<ActModel>> listActs;
    int currentActIndex = 0;
    int freeChestAct = 0;            // an earlier one with a reward that waits; 0 for none
    bool shouldClickMission = false; // the first choice after a change is the panel's own and never complains
    Ref<ItemCampaignAct> currentActObject;
    std::map<int, Ref<ItemCampaignAct>> m_ListActCache;
};
