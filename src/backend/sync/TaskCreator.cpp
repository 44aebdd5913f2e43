#include "backend/sync/TaskCreator.h"

#include "backend/account/UsedUp.h"
#include "backend/records/ItemResponses.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "engine/json/Json.h"
#include "engine/values/Number.h"

REFLECT(DecomposeData, weapon_list, gear_list)

namespace TaskCreator {

using namespace TaskConstant;

// ---- what is read only when it is sent

// The facade makes up rows that are missing; those have no id yet.
template <class T>
static bool IsStored(const Row<T>& row) {
    return row && row->id;
}
template <class T>
static Text Alone(const Row<T>& row) { // the backend expects a list of them
    return IsStored(row) ? Text(json::ToTextWithoutZones(Rows<T>{row})) : nullptr;
}

static Text CurrentProfile(const Text& fields) {
    auto told = json::Parse<Map<Text, Text>>(fields);
    const auto player = DBHelper::GetPlayer();
    if (player && told.Has("username")) told["username"] = player->username;
    return json::ToTextWithoutZones(told);
}
static Text CurrentGameData(const Text&) {
    DBHelper::UpdateHeroStats(); // the leaderboards rank by it, and levels of heroes, items and skills count too
    const auto gameData = DBHelper::GetGameData();
    if (!gameData) return nullptr;
    UsedUp::NoteIn(*gameData);
    gameData->data->told++;
    DBHelper::AddNewItem(gameData); // before it leaves: the backend may take it, and its answer get lost
    return json::ToText(gameData);
}
static Text CurrentArena(const Text&) { return json::ToText(DBHelper::GetPlayerArena(false)); }
static Text CurrentHero(const Text& uid) { return Alone(DBHelper::GetDBPlayerHeroById(uid)); }
static Text CurrentHeroEquipment(const Text& heroUid) { return Alone(DBHelper::LoadHeroEquipment(heroUid)); }
static Text CurrentHeroShard(const Text& heroId) {
    const int id = ParseNumber<int>(heroId).value_or(0);
    return id > 0 ? Alone(DBHelper::GetHeroShard(id)) : nullptr;
}
static Text CurrentDailyGift(const Text& type) {
    const auto gift = DBHelper::GetPlayerDailyGift(type);
    return IsStored(gift) ? Text(json::ToTextWithoutZones(gift)) : nullptr;
}

// ---- what is read again when it was refused before

template <class T>
static Row<T> Latest(const Row<T>& told) { // one that was never stored stays as it was told
    return told && told->id ? ReadRow<T>({{"id", ToSql(*told->id)}}) : told;
}
template <class T>
static Text LatestAlone(const Text& data) {
    const auto row = Latest(json::Parse<Row<T>>(data));
    return row ? Text(json::ToTextWithoutZones(row)) : nullptr;
}
template <class T>
static Text LatestListed(const Text& data) {
    Rows<T> rows;
    for (const auto& told : json::Parse<Rows<T>>(data))
        if (const auto row = Latest(told)) rows.Add(row);
    return rows.empty() ? nullptr : Text(json::ToTextWithoutZones(rows));
}

template <class Task>
static SyncTask::Body BodyOf(const Task&, SyncTask::Body body = SyncTask::AsStored) {
    return body;
}
template <class T>
static SyncTask::Body BodyOf(const Change<Row<T>>&) {
    return LatestAlone<T>;
}
template <class T>
static SyncTask::Body BodyOf(const Change<Rows<T>>&) {
    return LatestListed<T>;
}

#define SENDS(task, name, path, ...) decltype(task) task{name, path, BodyOf(task __VA_OPT__(, ) __VA_ARGS__)};

// Account and save row
SENDS(AddTaskCreatePlayer, "task_create_player", "/v2/player/create_player")
SENDS(AddTaskUpdatePlayerData, "task_update_player_data", "/v2/player/update_player_data", CurrentProfile)
SENDS(AddTaskUpdateGameData, "task_update_game_data", "/v2/game_data/update_game_data", CurrentGameData)

// Owned things
SENDS(AddTaskUpdateWeapon, "task_update_weapon", "/v2/weapon/add_new_weapon")
SENDS(AddTaskUpdateGear, "task_update_gear", "/v2/gear/add_new_gear")
SENDS(AddTaskUpdateChest, "task_update_chest", "/v2/chest/add_new_chest")
SENDS(AddTaskUpdateHeroId, "task_update_hero_id", "/v2/hero/add_new_hero", CurrentHero)
SENDS(AddTaskUpdateHeroEquipmentID, "task_update_hero_equipment_id", "/v2/hero/update_hero_equipment",
      CurrentHeroEquipment)
SENDS(AddTaskUpdateHeroShardID, "task_update_hero_shard_id", "/v2/hero/update_shard", CurrentHeroShard)
SENDS(AddTaskUpdateRoom, "task_update_room", "/v2/room/update_room")
SENDS(AddTaskUpdateStamina, "task_update_stamina", "/v2/stamina/update_stamina")
SENDS(AddTaskAddOfferItem, "task_add_offer_item", "/v2/offer/add_offer_item")
SENDS(AddUpdateCraftMaterial, "task_craft_update_material", "/v2/craft/update_craft_material")
SENDS(AddUpdateCraftGear, "task_craft_update_gear", "/v2/craft/update_craft_gear")
static const Change<DecomposeData> AddDecomposed{"task_decompose_item", "/v2/inventory/decompose_item"};

// Campaign and modes
SENDS(AddTaskUpdateMission, "task_update_mission", "/v2/mission/update_mission")
SENDS(AddUpdateAct, "task_update_act", "/v2/mission/update_act")
SENDS(AddUpdateSurvivalMission, "task_update_survival_mission", "/v2/survival/update_survival_mission")
SENDS(AddUpdateSurvivalData, "task_update_survival_data", "/v2/survival/update_survival_data")
SENDS(AddUpdateStrikeMission, "task_update_strike_mission", "/v2/strike/update_strike_mission")
SENDS(AddUpdateStrikeData, "task_update_strike_data", "/v2/strike/update_strike_data")
SENDS(AddUpdateChallengeMission, "task_update_challenge_mission", "/v2/challenge/update_challenge_mission")
SENDS(AddUpdateChallengeReward, "task_update_challenge_reward", "/v2/challenge/update_challenge_reward")
SENDS(AddUpdatePlayerArena, "task_update_player_arena", "/v2/arena/update_player_arena", CurrentArena)
SENDS(AddUpdateEnemyTrophy, "task_update_enemy_trophy", "/v2/arena/update_enemy_trophy")

// Features that come back each period
SENDS(AddRecordDailyMisisonTask, "task_record_daily_mission_task", "/v2/daily_mission/record_task")
SENDS(AddUpdateDailyMission, "task_update_daily_mission", "/v2/daily_mission/update_mission")
SENDS(AddUpdatePlayerAssignment, "task_assignment_update", "/v2/assignment/update_assignment")
SENDS(AddUpdatePlayerAssignmentData, "task_assignment_update_data", "/v2/assignment/update_assignment_data")
SENDS(AddEventUpdateTask, "task_event_update_task", "/v2/event/update_player_task")
SENDS(AddUpdatePlayerGiftCode, "task_update_player_gift_code", "/v2/giftcode/update_player_giftcode")
SENDS(AddUpdatePlayerDailyGift, "task_update_daily_gift", "/v2/daily/update_daily_gift", CurrentDailyGift)
SENDS(AddBPUpdateTask, "task_bp_update_task", "/v2/battlepass/add_bp_task")
SENDS(AddBPUpdateReward, "task_bp_update_reward", "/v2/battlepass/add_bp_reward")

// Nothing queues these any more; a player's queue may still hold them.
static const SyncTask s_Old[] = {
    {"task_update_hero", TYPE_INCREMENT, "/v2/hero/add_new_hero"},
    {"task_update_hero_equipment", TYPE_INCREMENT, "/v2/hero/update_hero_equipment"},
    {"task_update_hero_shard", TYPE_INCREMENT, "/v2/hero/update_shard"},
    {"task_update_rank_reward", TYPE_INCREMENT, "/v2/challenge/update_rank_reward"},
    {"task_update_score_board", TYPE_INCREMENT, "/v2/challenge/update_score_board"},
};

#undef SENDS

void AddDecomposeItems(const List<Text>& listGears, const List<Text>& listWeapons) {
    AddDecomposed({.weapon_list = listWeapons.Clone(), .gear_list = listGears.Clone()});
}

void UpdateReward(const BaseRewardData& reward) {
    AddTaskUpdateGameData();
    if (!reward.chests.empty()) AddTaskUpdateChest(reward.chests);
    if (!reward.weapons.empty()) AddTaskUpdateWeapon(reward.weapons);
    if (!reward.gears.empty()) AddTaskUpdateGear(reward.gears);
    for (const auto& hero : reward.unlock_heros) AddTaskUpdateHeroId(hero->uid);
    for (const auto& shard : reward.shards) AddTaskUpdateHeroShardID(std::to_string(shard->hero_ref_id));
}

}
