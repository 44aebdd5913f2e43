/*
 * Gives the shared rotation panel its survival side: the base decides when to fetch, draw or react
 * to a press and calls these overrides for the rules, the info, the requests and the cards. The
 * chest members are this panel's own addition.
 */
#pragma once
#include "hub/info/SurvivalMissionInfo.h"
#include "hub/modes/RotationPanel.h"

struct GetSurvivalChestResponse;

// Below its cards, a track counts the period's finished missions up to a chest.
class PanelSurvival : public RotationPanel {
    COMPONENT(PanelSurvival)
private:
    const Rotation& Rules() const override { return SurvivalUtils::kRotation; }
    // LoadInit uses this before anything else, so survivalInfo must be set by then.
    MissionInfoBase& Info() const override { return *survivalInfo; }
    void RequestList() override;
    void RequestBoost(int missionId) override;
    ItemRotatingMission* AddCard(int missionId) override;
    void SetMission(int missionId) override;
    void TriggerTutorial(int playerLevel) const override;

    void LoadMissionList() override;
    void LoadChestProcess(const DBPlayerSurvival& player);
    void GetSurvivalChest();
    void ShowSurvivalChestReward(const GetSurvivalChestResponse& answer);

    Ref<ItemSurvivalMission> m_PrefabItemSurvivalMission;
    Ref<SurvivalMissionInfo> survivalInfo;
    Ref<Button> chestBtn;
    List<Ref<Object>> chestPointImg;
    Ref<Object> chestNotice;
};
