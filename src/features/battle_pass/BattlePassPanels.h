#pragma once
#include "features/battle_pass/BattlePassCells.h"

// The two tabs of the battle pass. Their lists may be stale, so each button asks the stored rows again, and only
// refills the list where they no longer fit.

class PanelBPReward : public Component {
    COMPONENT(PanelBPReward)
public:
    void LoadReward();
    void ScrollToNextStep();

private:
    void Refill();
    void ClickClaim(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& frame);
    void ClickByPass(int index, int nextToken, const DBBattlePassReward& tier);

    Ref<Object> rewardList;
    Ref<BPRewardItem> m_PrefabTier;
    Ref<BPHeader> m_PrefabHeader;
    bool firstTime = true;
    std::vector<Ref<BPRewardItem>> listExistingItems;
};

class PanelBPMission : public Component {
    COMPONENT(PanelBPMission)
public:
    void LoadMissions();

private:
    void LoadMissionType(const Text& type, Object& list);
    void Refill();
    void ClickClaim(const Row<DBBattlePassTask>& task);

    Ref<Object> listDailyMission, listSeasonMission;
    Ref<BPTaskItem> m_PrefabTask;
    std::map<std::string, std::vector<Ref<BPTaskItem>>> existingItems; // by type
};
