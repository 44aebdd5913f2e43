#pragma once
#include <functional>

#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"
#include "framework/rules/GameMode.h"
#include "framework/rules/TimeFrames.h"

// Three sets of missions take turns, frame by frame. What the player does is counted under a key such as
// "craftgear_2_3_1"; a task asks for a pattern of keys, in which * stands for any part.
namespace DailyMissionUtils {
using Action = std::function<void()>;
using Counters = Rows<DBPlayerDailyMissionTask>;

TimeFrame GetTimeFrame();
inline Text GetCurrentDailyFrame() { return GetTimeFrame().key; }
Row<DBDailyMission> GetMission(int dailyMissionId);
Rows<DBDailyMission> GetCurrentMissions(); // those of this frame's set that the player is ready for

// ---- progress
struct TaskProgress {
    int remaining = 0;
    bool isDone = false;
};
struct MissionProgress {
    bool isAllDone = false;
    int doneCount = 0;
};
TaskProgress CheckCompleteTask(const DBDailyMissionTask& task, const Counters& playerListTask, int resetCount);
MissionProgress CheckCanCompleteMission(const Rows<DBDailyMissionTask>& listTask, const Counters& playerListTask,
                                        int resetCount);
bool CanReset(const DBPlayerDailyMission& playerDM, const DBDailyMission& dailyMission);

enum class State { Claimable, InProgress, Resettable, Finished }; // in the order of the list
State GetState(const DBDailyMission& mission, const Text& frame);
bool CheckFinishAllMission();
bool CheckCanNoticeMisison(); // something can be claimed

// ---- rewards
int GetGoldReward(const DBDailyMission& mission, int level);
OfferData GetRewards(const DBDailyMission& mission, int level); // with what its formulas add
void DoRandomItem(const Rows<DBDailyMission>& missions);
void DoRandomItem(const DBDailyMission& mission);
bool CheckRandomCacheExist(const Rows<DBDailyMission>& missions);
void ReloadDailyMission(bool showLoading, const Action& onFinish);
void CheckAndReloadDailyMisison(const Action& callback); // once a frame; without the room it doesn't call back

// ---- what counts, once the room is built. The mission's resets tell under which count a key is stored.
void RecordTask(const Text& action, int dailyMissionId, int count = 1, const Action& NextAction = nullptr);
void RecordMissionComplete(int act, int num, MissionDifficulty difficult, int star);
void RecordWinStreak();
void ResetWinStreak(); // unless it has reached its target
void RecordCraftGear(int gearClass, int rarity, int slot);
void RecordPlayArena();
void RecordUpgradeGear(const Text& gearId);
void RecordStrikeStart(int num);
inline void RecordSurvivalStart(int /*num*/) {} // no mission asks for it
void RecordGainMaterial(int count);
void RecordFinishAllDailyMission(const Action& NextAction);
void RecordChallengeStart(int act, int num);
void RecordAssignmentStart(int num);
void RecordOpenChest(const Text& chestType, int count);
void RecordPurchaseBlackMarket();
void RecordTrainingHero(int heroClass);

constexpr char kFinishAll[] = "finishdailymission";
}
