#pragma once
#include "backend/records/FeatureResponses.h"
#include "features/daily/DailyMissionItem.h"
#include "framework/scenes/MyScene.h"

// The missions of this frame, and the time until the next set.
class SceneDailyMission : public MyScene {
    COMPONENT(SceneDailyMission)
public:
    static bool CanDoDailyMisison(); // for the home's dot
    static void CheckDoneAllMission(const std::function<void()>& next);
    static Rows<DBDailyMission> GetListDailyMisisonWithOrder();

protected:
    void OnStart() override;

private:
    void LoadMissions(bool reroll);
    void UpdateTime();

    // The list may be older than the saved game. If the mission isn't as it was shown, the list is filled anew.
    bool IsStill(DailyMissionUtils::State state, int missionId, const Text& frame);
    void Claim(int missionId, const Text& frame);
    void Pass(int missionId, const Text& passType, const Text& frame);
    void Reset(int missionId, const Text& frame);
    void OnClaimed(const CompleteDailyMissionResponse& answer);

    Ref<Object> m_GridMissions;
    Ref<DailyMissionItem> m_PrefabMissionItem;
    Ref<Label> txtTime;
    Text m_Frame; // whose items are rolled
};
