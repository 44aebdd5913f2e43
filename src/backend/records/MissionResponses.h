#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/PlayerProgress.h"

// Story missions, acts, revives and challenges.

struct StartMissionData {
    Row<DBGameData> game_data;
    Row<DBPlayerMission> player_mission;
};
using StartMissionResponse = ResponseWith<StartMissionData>;

struct CompleteMissionData : BaseRewardData {
    Row<DBPlayerMission> player_mission;
    OfferData raw_rewards; // what was granted
};
using CompleteMissionResponse = ResponseWith<CompleteMissionData>;

struct ClaimActRewardData : BaseRewardData {
    Row<DBPlayerAct> player_act;
};
using ClaimActRewardResponse = ResponseWith<ClaimActRewardData>;

struct UsingReviveData {
    Row<DBGameData> game_data;
};
using UsingReviveResponse = ResponseWith<UsingReviveData>;

struct PlayerChallengeData {
    Rows<DBPlayerChallengeMission> player_challenge_missions;
    Row<DBGameData> game_data;
};
using GetPlayerChallengeMissionResponse = ResponseWith<PlayerChallengeData>;

struct StartChallengeMissionData {
    Row<DBPlayerChallengeMission> player_challenge_mission;
    Row<DBGameData> game_data;
};
using StartChallengeMissionResponse = ResponseWith<StartChallengeMissionData>;

struct CompleteChallengeMissionData : BaseRewardData {
    Row<DBPlayerChallengeMission> player_challenge_mission;
    OfferData raw_rewards;
};
struct CompleteChallengeMissionResponse : ResponseWith<CompleteChallengeMissionData> {
    bool hasReward = false;
};

struct GetChallengeRewardData : BaseRewardData {};
using V2_GetChallengeRewardResponse = ResponseWith<GetChallengeRewardData>;
