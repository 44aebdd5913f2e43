#pragma once
#include "data/models/MissionModel.h"

// Moments of the game that a tutorial may wait for. Each answers whether one shows now; what should happen around it is
// told to TutorialMgr::SetupCallback before. Those of missions are for the story only.
namespace TutorialTrigger {
using Mission = Shared<MissionModel>;

bool Trigger(const Text& triggerOrigin); // in any case
bool IsTutorialOpened(const Text& triggerOrigin);

bool TriggerSceneToHome(const Text& sceneName, int playerLevel);
// Also what an earlier level would have heard there.
bool TriggerSurvivalLoadDone(int playerLevel);
bool TriggerStrikeLoadDone(int playerLevel);
bool TriggerAssignmentLoadDone(int playerLevel);
void SaveUnlockedRoom(int roomId); // it was built on this device: the first visit is greeted, whenever it comes
bool TriggerUnlockRoom(int roomId);

bool TriggerActionOnMission(const Text& action, const Mission& mission);
inline bool TriggerStartMission(const Mission& m) { return TriggerActionOnMission("start_mission", m); }
inline bool TriggerEndMission(const Mission& m) { return TriggerActionOnMission("end_mission", m); }
inline bool TriggerGetReward(const Mission& m) { return TriggerActionOnMission("get_reward", m); }
inline bool TriggerToxicCloud(const Mission& m) { return TriggerActionOnMission("toxic_cloud", m); }
inline bool TriggerFirstWave(const Mission& m) { return TriggerActionOnMission("first_wave", m); }
inline bool TriggerMeetBoss(const Text& boss, const Mission& m) {
    return TriggerActionOnMission("meet_boss_" + boss, m);
}
inline bool TriggerKillBoss(const Text& boss, const Mission& m) { return TriggerActionOnMission("kill_" + boss, m); }
inline bool TriggerZone(const Text& zone, const Mission& m) { return TriggerActionOnMission("zone_" + zone, m); }

// A reward has been received: the next two screens may have something to say about it, once.
void SaveHomeRewardTrigger(const Mission& mission);
void SuggestHomeTrigger(const Text& trigger); // unless the home has something to say already
Text& PendingHomeTrigger();
bool TriggerHome();
bool TriggerMissionScene();
}
