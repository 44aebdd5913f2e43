#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/Boards.h"
#include "data/records/PlayerProgress.h"

// Strike, survival and the arena.

namespace Response {
struct StrikeData {
    Row<DBPlayerStrike> player_strike;
    Rows<DBPlayerStrikeMission> player_strike_missions;
};
struct SurvivalData {
    Row<DBPlayerSurvival> player_survival;
    Rows<DBPlayerSurvivalMission> player_survival_missions;
};
}
using GetStrikeDataResponse = ResponseWith<Response::StrikeData>;

struct StartStrikeData {
    Row<DBGameData> game_data;
};
using StartStrikeResponse = ResponseWith<StartStrikeData>;

struct FinishStrikeMissionData : BaseRewardData {
    Row<DBPlayerStrike> player_strike;
    Row<DBPlayerStrikeMission> player_strike_mission;
};
using FinishStrikeMissionResponse = ResponseWith<FinishStrikeMissionData>;

struct BoostStrikeMissionData {
    Row<DBGameData> game_data;
    Row<DBPlayerStrike> player_strike;
};
using BoostStrikeMissionResponse = ResponseWith<BoostStrikeMissionData>;

using GetSurvivalDataResponse = ResponseWith<Response::SurvivalData>;

struct StartSurvivalData {
    Row<DBGameData> game_data;
};
using StartSurvivalResponse = ResponseWith<StartSurvivalData>;

struct FinishSurvivalMissionData : BaseRewardData {
    Row<DBPlayerSurvival> player_survival;
    Row<DBPlayerSurvivalMission> player_survival_mission;
};
using FinishSurvivalMissionResponse = ResponseWith<FinishSurvivalMissionData>;

struct BoostSurvivalMissionData {
    Row<DBGameData> game_data;
    Row<DBPlayerSurvival> player_survival;
};
using BoostSurvivalMissionResponse = ResponseWith<BoostSurvivalMissionData>;

struct SurvivalChestResponseData {
    List<ChestReward> chests;
};
struct GetSurvivalChestResponse : ResponseWith<SurvivalChestResponseData> {
    BaseRewardData reward_data;
};

struct ResetArenaData {
    Row<DBGameData> game_data;
    Rows<DBTopArena> list_enemy;
    Row<DBPlayerArena> player_arena;
};
using V2_ResetArenaResponse = ResponseWith<ResetArenaData>;

struct ArenaMatchData : BaseRewardData {
    Row<DBPlayerArena> player_arena;
    Row<DBTopArena> enemy_arena;
    int scoreA = 0; // what the player's trophies change by
    int scoreB = 0; // what the opponent's do
};
using V2_ArenaMatchResponse = ResponseWith<ArenaMatchData>;

struct BuyArenaShopData : BaseRewardData {
    Row<DBPlayerArena> player_arena;
};
using V2_ArenaShopResponse = ResponseWith<BuyArenaShopData>;

struct ArenaShopResetData {
    Row<DBGameData> game_data;
};
using V2_ArenaShopResetResponse = ResponseWith<ArenaShopResetData>;

struct BuyTicketData {
    Row<DBGameData> game_data;
    Row<DBPlayerArena> player_arena;
    int ticket = 0; // bought
};
using V2_BuyArenaTicketResponse = ResponseWith<BuyTicketData>;
