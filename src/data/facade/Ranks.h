#pragma once
#include "data/models/PlayerMedalModel.h"
#include "data/store/DBQueries.h"

// Leaderboards, their rewards, and medals.
namespace DBHelper {

Rows<DBLeaderBoard> GetLeaderBoard(const Text& key);
constexpr auto GetListRankReward = DBQueries::GetListRankReward;
constexpr auto GetRankReward = &DBQueries::GetRankReward;
Row<DBPlayerRankReward> GetPlayerRankReward(const Text& board); // made up when missing

constexpr auto GetMedalConfig = DBQueries::GetMedalConfig;
constexpr auto GetPlayerMedalList = DBQueries::GetPlayerMedalList;
List<PlayerMedalModel> GetPlayerMedalModels(); // the earned ones first; without those that aren't configured
std::optional<PlayerMedalModel> GetPlayerMedalModelFromDB(const Row<DBPlayerMedal>& playerMedal);
PlayerMedalModel GetPlayerMedalFromConfig(const Row<DBMedal>& medal); // not earned

}
