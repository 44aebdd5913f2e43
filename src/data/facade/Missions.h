/*
 * Declares how the rest of the program reaches acts and missions: rows for configuration, models
 * built from them, and progress rows for the player. The model functions take the rows that the
 * lookups return, null included, so the two can be chained. Story progress is found by difficulty,
 * while challenge, strike and survival missions are found by time frame.
 */
#pragma once
#include "data/models/MissionModel.h"
#include "data/records/Boards.h"
#include "data/records/PlayerFeatures.h"
#include "data/records/PlayerProgress.h"

// Acts and missions of every mode: configuration, models and the player's progress. What isn't there is none; a
// progress row that isn't there is a new one, which its changer saves.
namespace DBHelper {

// ---- story
Rows<DBActConfig> GetListActConfigs();
List<Shared<ActModel>> GetListActModels(); // the listed ones, by number
// Here num is the act's id, and the act need not be a listed one.
Shared<ActModel> GetActModelByNum(int num);
Shared<ActModel> GetActModelFromActConfig(const DBActConfig& actConfig);
Rows<DBMissionConfig> GetListMissionConfigForAct(int actId);
List<Shared<MissionStoryModeModel>> GetListMissionModelForActId(int actId);
Row<DBMissionConfig> GetMissionConfigById(int missionId);
Row<DBMissionConfig> GetMissionConfigByActAndNum(int act, int number);
Shared<MissionStoryModeModel> GetMissionModelById(int missionId);
Shared<MissionStoryModeModel> GetMissionModelByActAndNum(int act, int number);
// Accepts a null row and returns null for it, so the result of a lookup can be passed in
// unchecked. The rewards are fetched during the call.
Shared<MissionStoryModeModel> GetMissionModelFromMissionConfig(const Row<DBMissionConfig>& config);
ItemRewardModel GetItemRewardFromMissionReward(const DBMissionReward& missionReward);
Row<DBPlayerMission> GetDBPlayerMission(int missionId, const Text& difficulty); // "normal" or "hard"
Row<DBPlayerAct> GetPlayerAct(int actId, const Text& difficulty);

// ---- challenge
Rows<DBChallengePack> GetChallengePacks();
Rows<DBChallengeMission> GetChallengeMissions(int packId); // by number
Row<DBChallengeMission> GetChallengeMissionById(int missionId);
Shared<MissionChallengeModeModel> GetMissionChallengeModelByPackAndNum(int pack, int number);
Shared<MissionChallengeModeModel> GetMissionChallengeModeFromConfig(const Row<DBChallengeMission>& config);
// The pack's id becomes the act's number, which can equal that of a story act; keep the two kinds
// in separate lists.
Shared<ActModel> GetActModelFromChallengePack(const DBChallengePack& pack);
// Pass the same time_frame text when reading and saving: a different one finds no row and starts
// afresh.
Row<DBPlayerChallengeMission> GetPlayerChallengeMission(int missionId, const Text& time_frame);
Row<DBPlayerChallengeReward> GetChallengeReward(const Text& time_frame);
Row<DBChallengeCount> GetMissionPassCount(int missionId);
Rows<DBTopChallenge> GetTopChallengeList(int missionId, const Text& board);
Row<DBPlayerScoreBoard> GetScoreBoardBy(const Text& board);

// ---- strike and survival
template <class T>
struct RowOrNew {
    // Filled in both cases, so testing it for null doesn't tell whether the player had progress;
    // created does.
    Row<T> row;
    bool created = false; // nothing was stored
};
Rows<DBStrikeMission> GetListStrikeMission();
Row<DBStrikeMission> GetStrikeMission(int missionId);
Rows<DBSurvivalMission> GetListSurvivalMission();
Row<DBSurvivalMission> GetSurvivalMission(int missionId);
// A new row starts with level 1 in each slot, an empty mission list and the current UTC time as
// its reset time.
RowOrNew<DBPlayerStrike> GetPlayerStrike();
RowOrNew<DBPlayerSurvival> GetPlayerSurvival();
Row<DBPlayerStrikeMission> GetPlayerStrikeMission(int missionId, const Text& time_frame);
Row<DBPlayerSurvivalMission> GetPlayerSurvivalMission(int missionId, const Text& time_frame);
// Level, required class and power are worked out from the config row during the call; a later
// change to the row doesn't update them.
Shared<MissionStrikeModeModel> GetMissionStrikeModeFromConfig(const Row<DBStrikeMission>& config);
Shared<MissionSurvivalModeModel> GetMissionSurvivalModeFromConfig(const Row<DBSurvivalMission>& config);

}
