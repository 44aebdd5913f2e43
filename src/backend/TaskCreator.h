#pragma once
#include "backend/BaseResponse.h"
#include "backend/SyncTask.h"
#include "backend/records/ItemResponses.h"
#include "data/records/Boards.h"
#include "data/records/PlayerFeatures.h"
#include "data/records/PlayerProgress.h"

// Tells the backend what changed on this device, sooner or later: each call queues a row, inside the transaction of the
// change.
//
//     TaskCreator::AddTaskUpdateWeapon({weapon});
namespace TaskCreator {
using namespace TaskConstant;

// What is read from the player's rows only when it is sent.
Text CurrentGameData(const Text&);
Text CurrentArena(const Text&);
Text CurrentHero(const Text& uid);
Text CurrentHeroEquipment(const Text& heroUid);
Text CurrentHeroShard(const Text& heroId);
Text CurrentDailyGift(const Text& type);

inline const QueuedTask<> AddTaskCreatePlayer{"task_create_player", TYPE_OVERRIDE, "/v2/player/create_player"};
inline const QueuedTask<Map<Text, Text>> AddTaskUpdatePlayerData{"task_update_player_data", TYPE_OVERRIDE,
                                                                 "/v2/player/update_player_data"};
inline const QueuedTask<> AddTaskUpdateGameData{"task_update_game_data", TYPE_OVERRIDE,
                                                "/v2/game_data/update_game_data", CurrentGameData};

// Owned things
inline const QueuedTask<Rows<DBPlayerWeapon>> AddTaskUpdateWeapon{"task_update_weapon", TYPE_INCREMENT,
                                                                  "/v2/weapon/add_new_weapon"};
inline const QueuedTask<Rows<DBPlayerGear>> AddTaskUpdateGear{"task_update_gear", TYPE_INCREMENT,
                                                              "/v2/gear/add_new_gear"};
inline const QueuedTask<Rows<DBPlayerChest>> AddTaskUpdateChest{"task_update_chest", TYPE_INCREMENT,
                                                                "/v2/chest/add_new_chest"};
inline const QueuedTask<Text> AddTaskUpdateHeroId{"task_update_hero_id", TYPE_OVERRIDE, "/v2/hero/add_new_hero",
                                                  CurrentHero}; // by uid
inline const QueuedTask<Text> AddTaskUpdateHeroEquipmentID{"task_update_hero_equipment_id", TYPE_OVERRIDE,
                                                           "/v2/hero/update_hero_equipment",
                                                           CurrentHeroEquipment}; // by the hero's uid
inline const QueuedTask<Text> AddTaskUpdateHeroShardID{"task_update_hero_shard_id", TYPE_OVERRIDE,
                                                       "/v2/hero/update_shard", CurrentHeroShard}; // by hero_ref_id
inline const QueuedTask<Row<DBPlayerRoom>> AddTaskUpdateRoom{"task_update_room", TYPE_INCREMENT,
                                                             "/v2/room/update_room"};
inline const QueuedTask<Row<DBPlayerStamina>> AddTaskUpdateStamina{"task_update_stamina", TYPE_INCREMENT,
                                                                   "/v2/stamina/update_stamina"};
inline const QueuedTask<Row<DBPlayerOffer>> AddTaskAddOfferItem{"task_add_offer_item", TYPE_INCREMENT,
                                                                "/v2/offer/add_offer_item"};
inline const QueuedTask<Row<DBPlayerComposeMaterial>> AddUpdateCraftMaterial{
    "task_craft_update_material", TYPE_INCREMENT, "/v2/craft/update_craft_material"};
inline const QueuedTask<Row<DBPlayerComposeGear>> AddUpdateCraftGear{"task_craft_update_gear", TYPE_INCREMENT,
                                                                     "/v2/craft/update_craft_gear"};
inline const QueuedTask<DecomposeData> AddTaskDecomposeItem{"task_decompose_item", TYPE_INCREMENT,
                                                            "/v2/inventory/decompose_item"};
void AddDecomposeItems(const List<Text>& listGears, const List<Text>& listWeapons);

// Campaign and modes
inline const QueuedTask<Row<DBPlayerMission>> AddTaskUpdateMission{"task_update_mission", TYPE_INCREMENT,
                                                                   "/v2/mission/update_mission"};
inline const QueuedTask<Row<DBPlayerAct>> AddUpdateAct{"task_update_act", TYPE_INCREMENT, "/v2/mission/update_act"};
inline const QueuedTask<Row<DBPlayerSurvivalMission>> AddUpdateSurvivalMission{
    "task_update_survival_mission", TYPE_INCREMENT, "/v2/survival/update_survival_mission"};
inline const QueuedTask<Row<DBPlayerSurvival>> AddUpdateSurvivalData{"task_update_survival_data", TYPE_INCREMENT,
                                                                     "/v2/survival/update_survival_data"};
inline const QueuedTask<Row<DBPlayerStrikeMission>> AddUpdateStrikeMission{"task_update_strike_mission", TYPE_INCREMENT,
                                                                           "/v2/strike/update_strike_mission"};
inline const QueuedTask<Row<DBPlayerStrike>> AddUpdateStrikeData{"task_update_strike_data", TYPE_INCREMENT,
                                                                 "/v2/strike/update_strike_data"};
inline const QueuedTask<Row<DBPlayerChallengeMission>> AddUpdateChallengeMission{
    "task_update_challenge_mission", TYPE_INCREMENT, "/v2/challenge/update_challenge_mission"};
inline const QueuedTask<Row<DBPlayerChallengeReward>> AddUpdateChallengeReward{
    "task_update_challenge_reward", TYPE_INCREMENT, "/v2/challenge/update_challenge_reward"};
inline const QueuedTask<> AddUpdatePlayerArena{"task_update_player_arena", TYPE_OVERRIDE,
                                               "/v2/arena/update_player_arena", CurrentArena};
inline const QueuedTask<DBEnemyTrophy> AddUpdateEnemyTrophy{"task_update_enemy_trophy", TYPE_INCREMENT,
                                                            "/v2/arena/update_enemy_trophy"};

// Features that come back each period
inline const QueuedTask<Rows<DBPlayerDailyMissionTask>> AddRecordDailyMisisonTask{
    "task_record_daily_mission_task", TYPE_INCREMENT, "/v2/daily_mission/record_task"};
inline const QueuedTask<Rows<DBPlayerDailyMission>> AddUpdateDailyMission{"task_update_daily_mission", TYPE_INCREMENT,
                                                                          "/v2/daily_mission/update_mission"};
inline const QueuedTask<Row<DBPlayerAssignment>> AddUpdatePlayerAssignment{"task_assignment_update", TYPE_INCREMENT,
                                                                           "/v2/assignment/update_assignment"};
inline const QueuedTask<Row<DBPlayerAssignmentData>> AddUpdatePlayerAssignmentData{
    "task_assignment_update_data", TYPE_INCREMENT, "/v2/assignment/update_assignment_data"};
inline const QueuedTask<Rows<DBPlayerEventTask>> AddEventUpdateTask{"task_event_update_task", TYPE_INCREMENT,
                                                                    "/v2/event/update_player_task"};
inline const QueuedTask<Row<DBPlayerGiftCode>> AddUpdatePlayerGiftCode{"task_update_player_gift_code", TYPE_INCREMENT,
                                                                       "/v2/giftcode/update_player_giftcode"};
inline const QueuedTask<Text> AddUpdatePlayerDailyGift{"task_update_daily_gift", TYPE_OVERRIDE,
                                                       "/v2/daily/update_daily_gift", CurrentDailyGift}; // by type
inline const QueuedTask<Rows<DBPlayerBPTask>> AddBPUpdateTask{"task_bp_update_task", TYPE_INCREMENT,
                                                              "/v2/battlepass/add_bp_task"};
inline const QueuedTask<Row<DBPlayerBPReward>> AddBPUpdateReward{"task_bp_update_reward", TYPE_INCREMENT,
                                                                 "/v2/battlepass/add_bp_reward"};

// Nothing queues these any more; a player's queue may still hold them.
inline const SyncTask kOldHero{"task_update_hero", TYPE_INCREMENT, "/v2/hero/add_new_hero"};
inline const SyncTask kOldHeroEquipment{"task_update_hero_equipment", TYPE_INCREMENT, "/v2/hero/update_hero_equipment"};
inline const SyncTask kOldHeroShard{"task_update_hero_shard", TYPE_INCREMENT, "/v2/hero/update_shard"};
inline const SyncTask kOldRankReward{"task_update_rank_reward", TYPE_INCREMENT, "/v2/challenge/update_rank_reward"};
inline const SyncTask kOldScoreBoard{"task_update_score_board", TYPE_INCREMENT, "/v2/challenge/update_score_board"};

// All that a grant changed.
void UpdateReward(const BaseRewardData& reward);
}
