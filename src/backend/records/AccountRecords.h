/*
 * Holds the data exchanged with the backend over login, registration, updates of the player and
 * loading of the configuration. Two plain structs carry what is sent; the others are payloads,
 * each wrapped by ResponseWith under an alias that callers use. A Row member holds one record and
 * a Rows member a list, so the two need different handling when data is missing. The configuration
 * tables and the player's own records are kept in separate payloads, though some of their members
 * share names.
 */
#pragma once
#include "backend/api/BaseResponse.h"
#include "data/store/DBQueries.h"

// What the backend is asked about the account and the configuration, and what it answers.

struct FBLoginInfo {
    Text facebook_user_id;
    Text fb_token;
    Text name;
    Text avatar;
    Text email;
    Text country_code;
    int client_version = 0;
};

// The fields without an initialiser are Text too and start empty like the others, while the
// numbers start at 0.
struct CreatePlayerData {
    Text name = "";
    Text email = "";
    Text fbid = "";
    Text avatar = "";
    Text country_code;
    Text config_set_name;
    Text os_type;
    int last_config = 0;
    int first_config = 0;
    int client_version = 0;
};

// Besides the token it can carry three single records of the player; the lists of what he owns are
// in GearsData.
struct LoginData {
    bool need_reload = false; // load the whole player again
    Text token;
    Row<DBPlayer> player;
    Row<DBGameData> game_data;
    Row<DBPlayerArena> player_arena;
};
using LoginResponse = ResponseWith<LoginData>;

struct FBLoginData {
    Text device_id;
    // The id is Text here, while the local store gives the player's id as an int, so the two can't
    // be compared without a conversion.
    Text player_id;
    Text token;
    Row<DBPlayer> player;
    int update_type = 0;
    int slevel = 0; // of the progress that the backend holds for this account
    int sexp = 0;
    int sruby = 0;
};
using FBLoginResponse = ResponseWith<FBLoginData>;

struct FBRegisterData {
    Text device_id;
    Text player_id;
    Text token;
    Row<DBPlayer> player;
    Row<DBGameData> game_data;
    // Defaults to false, so an answer that doesn't set it reads as an existing account.
    bool is_new_user = false;
};
using FBRegisterResponse = ResponseWith<FBRegisterData>;

struct CreatePlayerResponseData {
    Text device_id;
    Text player_id;
    Text token;
    Row<DBPlayer> player;
    bool is_new_user = false;
};
using V2_CreatePlayerResponse = ResponseWith<CreatePlayerResponseData>;

struct PlayerData {
    Row<DBPlayer> player;
};
using UpdatePlayerDataResponse = ResponseWith<PlayerData>;

// Whole configuration tables; those that didn't change are absent.
namespace Response {
// Several members share a name with GearsData but hold configuration rows: weapons is
// DBWeaponConfig here and DBPlayerWeapon there. Code that stores one payload can't be reused for
// the other by name alone.
struct UpdateData {
    Rows<DBConfigVersion> versions;
    Rows<DBGearConfig> gears;
    Rows<DBHeroConfig> heros;
    Rows<DBWeaponConfig> weapons;
    Rows<DBEnemyConfig> enemies;
    Rows<DBActConfig> acts;
    Rows<DBMissionConfig> missions;
    Rows<DBMissionReward> misison_rewards;
    Rows<DBHeroSkill> hero_skills;
    Rows<DBChestConfig> chests;
    Rows<DBShopItem> shops;
    Rows<DBGameConfig> game_configs;
    Rows<DBErrorCode> error_codes;
    Rows<DBComposeMaterialConfig> compose_materials;
    Rows<DBComposeGearConfig> compose_gears;
    Rows<DBOffer> offers;
    Rows<DBRoomConfig> rooms;
    Rows<DBDailyMission> daily_missions;
    Rows<DBDailyMissionTask> daily_mission_tasks;
    Rows<DBMedal> medals;
    Rows<DBChallengePack> challenge_packs;
    Rows<DBChallengeMission> challenge_missions;
    Rows<DBTutorial> tutorials;
    Rows<DBTutorialAction> tutorial_actions;
    Rows<DBGameLanguage> languages;
    Rows<DBAssignment> assignments;
    Rows<DBSurvivalMission> survivals;
    Rows<DBRankReward> rank_rewards;
    Rows<DBWatchAdReward> watch_ad_rewards;
    Rows<DBEvent> events;
    Rows<DBEventTask> event_tasks;
    Rows<DBEventStore> event_stores;
    Rows<DBStrikeMission> strikes;
    Rows<DBStaminaConfig> staminas;
    Rows<DBHomeNotice> home_notices;
    Rows<DBArenaShop> arena_shops;
    Rows<DBDailyGift> daily_gifts;
    Rows<DBDailySub> daily_subs;
    Rows<DBBattlePassTask> bp_tasks;
    Rows<DBBattlePassReward> bp_rewards;
};
}
using UpdateVersionResponse = ResponseWith<Response::UpdateData>;

// Assignments come in two parts: a list in player_assignments and a single record in
// player_assignment_data.
struct GearsData { // the whole player
    Rows<DBPlayerWeapon> weapons;
    Rows<DBPlayerGear> gears;
    Rows<DBPlayerComposeMaterial> player_compose_items;
    Rows<DBPlayerComposeGear> player_compose_gears;
    Rows<DBPlayerMedal> player_medals;
    Row<DBPlayer> player;
    Row<DBGameData> game_data;
    Rows<DBPlayerHero> player_heros;
    Rows<DBHeroShard> shards;
    Rows<DBPlayerChest> chests;
    Rows<DBPlayerRoom> rooms;
    Rows<DBPlayerMission> player_missions;
    Rows<DBPlayerAct> player_acts;
    Rows<DBPlayerChallengeMission> player_challenge_missions;
    Rows<DBPlayerDailyMission> player_daily_missions;
    Rows<DBPlayerDailyMissionTask> player_daily_mission_tasks;
    Rows<DBPlayerEventTask> player_event_tasks;
    Rows<DBPlayerStamina> player_staminas;
    Rows<DBPlayerAssignment> player_assignments;
    Row<DBPlayerAssignmentData> player_assignment_data;
    Row<DBPlayerChallengeReward> player_challenge_reward;
    Row<DBPlayerSurvival> player_survival;
    Row<DBPlayerStrike> player_strike;
    Rows<DBPlayerDailyGift> player_daily_gift;
    // These are the player's own battle pass rows; the definitions of the tasks and rewards come
    // in Response::UpdateData.
    Rows<DBPlayerBPTask> bp_tasks;
    Rows<DBPlayerBPReward> bp_rewards;
    Rows<DBPlayerHeroSkill> player_hero_skill;
};
using LoadAllGearsResponse = ResponseWith<GearsData>;
