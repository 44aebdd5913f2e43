#pragma once
#include "data/models/ChestResultData.h"
#include "data/records/MissionConfig.h"
#include "data/records/PlayerProgress.h"
#include "framework/rules/GameMode.h"

struct BaseRewardData;

// The campaign's rules: what is open, what comes next, what a mission earns. Acts are numbered from 1 and have six
// missions each. They write nothing.
namespace MissionUtils {

struct MissionPlace {
    int act = 0, number = 0;
    bool operator==(const MissionPlace&) const = default;
};
struct MissionUnlock {
    bool isUnlocked = false;
    MissionPlace first; // what has to be completed before, when it is locked
    MissionDifficulty difficulty = MissionDifficulty::Normal;
};
struct NextMission {
    MissionPlace place;
    MissionDifficulty difficulty = MissionDifficulty::Normal;
};

// ---- order and progress
MissionPlace getMissionBefore(int act, int number);
MissionPlace getMissionNext(int act, int number);
bool IsMisisonComplete(int act, int number, const Text& difficulty); // "normal" or "hard"
bool CheckMissionComplete(int act, int number);                      // at normal
MissionUnlock CheckMissionUnlocked(const DBMissionConfig& mission, MissionDifficulty difficulty);
NextMission GetLastMissionCanPlay(MissionDifficulty difficulty); // the one to offer
Row<DBMissionConfig> GetLastActMisison(int actId);
bool CheckStamina(int required);
int GetStoryStamina(int actIndex); // what a story mission costs; GameDataManager has the index
Text GetDifficultString(MissionDifficulty difficulty);
MissionDifficulty GetDifficult(const Text& difficulty);

// ---- rewards. All of them leave their arguments as they are.
// For the quests that `progress` doesn't have yet; without any, the usual gold. `coins` were collected in a run that is
// completed; a preview has none.
OfferData CalculateReward(const DBMissionConfig& mission, const DBPlayerMission& progress, MissionDifficulty difficulty,
                          float coins);
void buildRewardFor(const DBMissionReward& reward, OfferData& output, MissionDifficulty difficulty);
ChestResultData GetRewards(const BaseRewardData& answer); // what was gained, not what there is now
OfferData GetOfferData(const ChestResultData& result);
OfferData CombineReward(const ChestResultData& result, const std::optional<OfferData>& bonus);
BaseRewardData CombineReward(const BaseRewardData& first, const BaseRewardData& second);
ChestResultData CombineReward(const ChestResultData& first, const ChestResultData& second);
int GetChestValue(const Text& chestType);

}
