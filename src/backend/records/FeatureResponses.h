#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/PlayerFeatures.h"

// Assignments, rooms, the battle pass, daily missions, events, gifts, mail and the player's name.

struct AssignmentData {
    Rows<DBPlayerAssignment> player_assignments;
    Row<DBPlayerAssignmentData> player_assignment_data;
};
using GetAssignmentResponse = ResponseWith<AssignmentData>;

struct StartAssignmentData {
    Row<DBPlayerAssignment> player_assignment;
    Rows<DBPlayerHero> player_heros;
};
using StartAssignmentResponse = ResponseWith<StartAssignmentData>;

struct CompleteAssignmentData : BaseRewardData {
    Row<DBPlayerAssignment> player_assignment;
    Rows<DBPlayerHero> player_heros;
};
using CompleteAssignmentResponse = ResponseWith<CompleteAssignmentData>;

struct ResetAllAssignmentData {
    Rows<DBPlayerAssignment> player_assignments;
    Row<DBGameData> game_data;
    Row<DBPlayerAssignmentData> player_assignment_data;
};
using ResetAllAssignmentResponse = ResponseWith<ResetAllAssignmentData>;

struct UpgradeRoomData {
    Row<DBGameData> game_data;
    Row<DBPlayerRoom> player_room;
};
using UpgradeRoomResponse = ResponseWith<UpgradeRoomData>;

using ClaimBPTaskResponse = BaseRewardResponse;
using ClaimDailyGiftResponse = BaseRewardResponse;

struct RecordTaskData {
    Rows<DBPlayerDailyMissionTask> player_daily_mission_tasks;
};
using RecordTaskResponse = ResponseWith<RecordTaskData>;

struct CompleteDailyMissionData : BaseRewardData {
    Row<DBPlayerDailyMission> player_daily_mission;
};
using CompleteDailyMissionResponse = ResponseWith<CompleteDailyMissionData>;

struct ResetDailyMissionData {
    Row<DBPlayerDailyMission> player_daily_mission;
    Row<DBGameData> game_data;
};
using ResetDailyMissionResponse = ResponseWith<ResetDailyMissionData>;

struct EventListTaskData {
    Rows<DBPlayerEventTask> player_event_tasks;
};
using EventGetListTaskResponse = ResponseWith<EventListTaskData>;
using EventRecordTaskResponse = ResponseWith<EventListTaskData>;

struct EventCompleteTaskData {
    Row<DBGameData> game_data;
    Row<DBPlayerEventTask> player_event_task;
    Map<Text, int> tokens;
};
using EventCompleteTaskResponse = ResponseWith<EventCompleteTaskData>;

struct EventPassTaskRubyData {
    Row<DBGameData> game_data;
    Row<DBPlayerEventTask> player_event_task;
};
using EventPassTaskRubyResponse = ResponseWith<EventPassTaskRubyData>;

struct EventBuyStoreData : BaseRewardData {};
using EventBuyStoreResponse = ResponseWith<EventBuyStoreData>;

struct MailRewardData : BaseRewardData {};
using V2_MailReceiveRewardResponse = ResponseWith<MailRewardData>;

struct RedeemGiftCodeData : BaseRewardData {};
using RedeemGiftCodeResponse = ResponseWith<RedeemGiftCodeData>;

struct ChangeNameData {
    Row<DBPlayer> player;
    Row<DBGameData> game_data;
};
using ChangeNameResponse = ResponseWith<ChangeNameData>;
