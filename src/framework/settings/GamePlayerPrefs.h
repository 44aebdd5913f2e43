#pragma once
#include <optional>

#include "engine/resources/Preferences.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "framework/rules/GameMode.h"

struct DBMissionConfig;

// What the game keeps on this device besides its database: every key, and typed access to the values. A flag is set
// when it is above 0; lists are joined by ","; missions are remembered as act "_" number "_" difficulty.
namespace GamePlayerPrefs {
constexpr char PREF_GAME_PLAYER_TOKEN[] = "game_token";
constexpr char PREF_ONE_SIGNAL_ID[] = "one_signal_user_id";
constexpr char PREF_IS_SAVE_ONE_SIGNAL_ID[] = "is_save_one_signal_user_id"; // flag
constexpr char PREF_ADS_CONFIG[] = "ads_config";
constexpr char PREF_CHECK_INTERS_FINISH[] = "check_inters_finish";
constexpr char PREF_INTERS_LAST_CLOSE_TIME[] = "time_inters_last_close"; // Unix seconds, real
constexpr char PREF_TIME_PAUSE_GAME[] = "time_pause_game";               // Unix seconds, real
constexpr char PREF_WATCH_REWARD_TIME[] = "time_watch_reward";           // Unix seconds, real
constexpr char PREF_MY_COUNTRY[] = "my_country";
constexpr char PREF_MY_LOCALIZE[] = "my_localize";
constexpr char PREF_FB_ID[] = "fb_id";
constexpr char PREF_FB_NAME[] = "fb_name";
constexpr char PREF_CUR_HERO[] = "cur_hero";
constexpr char PREF_CUR_ACT[] = "cur_act";
constexpr char PREF_CUR_MISSION[] = "cur_mission";
constexpr char PREF_CONFIG_FPS[] = "config_fps";
constexpr char PREF_CONFIG_DISABLE_TEST_MODE[] = "config_disable_test_mode"; // flag
constexpr char PREF_WATCHED_INTRO[] = "pref_watched_intro";                  // flag
constexpr char PREF_LAST_PLAYED_ACT[] = "pref_last_play_act";
constexpr char PREF_LAST_PLAYED_DIFFICULTY[] = "pref_last_play_difficulty";
constexpr char PREF_TIME_UNLOCK_CHEST[] = "pref_time_unlock_chest"; // date
constexpr char PREF_AUTO_SHOOT[] = "pref_auto_shoot";               // flag
constexpr char PREF_AUTO_AIM[] = "pref_auto_aim";                   // flag: with keys
constexpr char PREF_OPEN_GAME_COUNT[] = "pref_open_game_count";
constexpr char PREF_LAST_CHALLENGE_TIME_FRAME[] = "pref_last_challenge_time_frame";
constexpr char PREF_LAST_ASSIGNMENT_TIME_FRAME[] = "pref_last_assignment_time_frame";
constexpr char PREF_LAST_ASSIGNMENT_RESET[] = "pref_last_assignment_reset";
constexpr char PREF_LAST_DAILY_MISSION_RESET[] = "pref_last_daily_mission_reset";
constexpr char PREF_LAST_EVENT_RESET[] = "pref_last_event_reset";
constexpr char PREF_LAST_EVENT_TIME_FRAME[] = "pref_last_event_time_frame";
constexpr char PREF_CURRENT_GAME_DATE[] = "pref_current_game_date";
constexpr char PREF_WATCH_ADS_COUNT[] = "pref_watch_ads_count_";            // + place of the ad
constexpr char PREF_CAMPAIGN_LEVEL_MAX[] = "pref_campaign_level_max";       // mission progress
constexpr char PREF_CAMPAIGN_LEVEL_RECENT[] = "pref_campaign_level_recent"; // mission progress
constexpr char PREF_PLAYER_CHALLENGE_LIST[] = "pref_player_challenge_list"; // list
constexpr char PREF_PLAY_FIRST_GAME[] = "pref_play_first_game";             // flag
constexpr char PREF_PLAY_MISSION_1_2[] = "pref_play_mission_1_2";           // flag
constexpr char PREF_ADVERTISING_ID[] = "pref_advertising_id";
constexpr char PREF_SENT_ADS_ID_TO_SERVER[] = "pref_sent_ads_id_to_server"; // flag
constexpr char PREF_SHOW_UPDATE_MSG[] = "pref_show_update_msg";
constexpr char PREF_CLICK_RATE[] = "pref_click_rate";     // flag
constexpr char PREF_CLICK_LOGOUT[] = "pref_click_logout"; // flag
constexpr char PREF_ONLINE_STATUS[] = "pref_online_status";
constexpr char PREF_COMPLETE_OFFLINE[] = "pref_complete_offline";                   // flag
constexpr char PREF_FIRST_OPEN[] = "pref_first_open";                               // flag
constexpr char LAST_TIME_STAMINA_ADS[] = "pref_last_time_stamina_ads";              // date
constexpr char PREFT_LOAD_CACHE_IMAGES[] = "pref_load_cache_images_";               // + version of the cache
constexpr char PREFT_LOAD_CACHE_GEARS[] = "pref_load_cache_gear";                   // list
constexpr char PREFT_LOAD_CACHE_GEARS_VERSION[] = "pref_load_cache_gear_version";   // + version of the cache
constexpr char PREF_SHOULD_RELOAD_PLAYER_DATA[] = "pref_should_reload_player_data"; // 0, 1 or kPlayedElsewhere
constexpr char MAIL_REWARD_RECEIVE[] = "pref_mail_receive_reward";                  // list
constexpr char MAIL_READ[] = "pref_mail_read";                                      // list
constexpr char MAIL_DELETE[] = "pref_mail_delete";                                  // list
constexpr char PLAYER_LAST_CONFIG[] = "pref_last_config";
constexpr char SHOW_WELCOME[] = "pref_show_welcome"; // flag
constexpr char PREF_PLAYER_HASH[] = "pref_player_hash_1";
constexpr char PREF_LEADERBOARD_LAST_UPDATE[] = "pref_leaderboard_last_update";
constexpr char PREF_USER_MAP_SEGMENT[] = "pref_user_map_segment";
constexpr char PREF_HOME_NOTICE_CLICK[] = "pref_home_notice_click";   // + "_" + id of the notice: flag
constexpr char PREF_LAST_OPEN_GAME[] = "pref_last_open_game";         // date
constexpr char PREF_IN_SEGMENT_OFFLINE[] = "pref_in_segment_offline"; // flag
constexpr char PREF_CLIENT_LAST_VERSION[] = "pref_client_last_version";
constexpr char PREF_MIGRATION_CHECK[] = "pref_migration_check_"; // + "24_25"
constexpr char PREF_ARENA_LAST_TIME_FRAME[] = "pref_arena_last_time_frame";
constexpr char PREF_ARENA_SHOP_TIME_FRAME[] = "pref_arena_shop_time_frame";
constexpr char PREF_BLACK_MARKET_TIME_FRAME[] = "pref_black_market_time_frame";
constexpr char PREF_MY_ARENA_RANK[] = "pref_my_arena_rank";
constexpr char PREF_SHOP_BUY_COUNT[] = "pref_shop_buy_count_";        // + id of the shop item
constexpr char PREF_SHOP_CONVERT_TOKEN[] = "pref_shop_convert_token"; // flag
constexpr char PREF_LAST_SHOW_ADS_RUBY[] = "pref_last_show_ads_ruby"; // date
constexpr char PREF_SPLASH_SCREEN_BG[] = "pref_splash_screen_bg";
constexpr char PREF_RENT_WEAPON_HERO_UID[] = "pref_rent_weapon_hero_uid";
constexpr char PREF_RENT_WEAPON_UID[] = "pref_rent_weapon_uid";
constexpr char PREF_OLD_WEAPON_UID[] = "pref_old_weapon_uid";
constexpr char PREF_BP_REWARD_TIME_FRAME[] = "pref_bp_reward_time_frame";
constexpr char PREF_UNLOCKED_ROOMS[] = "pref_unlocked_rooms"; // list: those built on this device
// Not in use; no new key may take their names.
constexpr char PREF_CONFIG_FPS_60[] = "config_fps_60";
constexpr char PREF_CONFIG_MUSIC[] = "config_music";
constexpr char PREF_CONFIG_SOUND[] = "config_sound";
constexpr char PREF_CONFIG_JOYSTICK_JUMP[] = "config_joystick_jump";
constexpr char PREF_LAST_LOAD_TOP_CHALLENGE[] = "pref_last_load_top_challenge_";
constexpr char PREF_INIT_ARENA[] = "pref_init_arena";
constexpr char PREF_MIGRATE_ONE_MATERIAL[] = "pref_migrate_one_material";

int GetInt(std::string_view key, int defaultValue = 0);
void SetInt(std::string_view key, int value);
Text GetString(std::string_view key, Text defaultValue = "");
void SetString(std::string_view key, std::string_view value);
double GetDouble(std::string_view key, double defaultValue = 0); // 0 when the stored text is no number
void SetDouble(std::string_view key, double value);
std::optional<DateTime> GetDate(std::string_view key);
void SetDate(std::string_view key, DateTime value);
Text AsStored(DateTime value); // as SetDate writes it
void SetLastTimeNow(std::string_view key);
int CheckLastTime(std::string_view key);                        // whole seconds since then; -1: never
void SetList(std::string_view list_key, std::string_view item); // adds it once
bool IsInList(std::string_view list_key, std::string_view item);

Text GetCurHeroID();
void SaveCurHeroID(std::string_view heroUID);
int GetCurActID();
void SaveCurActID(int actID);
int GetCurMissionID();
void SaveCurMissionID(int missionID);
int GetConfigFPS();
void SetConfigFPS(int fps);
Text GetOneSignalUserID();
void SaveOneSignalUserID(std::string_view user_id);
bool IsSaveOneSignalID();
void SetIsSaveOneSignalID(bool isSave);
Text GetAdsConfig();
void SaveAdsConfig(std::string_view ads_config);
Text GetLocalize();
void SaveLocalize(std::string_view local);
bool IsWatchedIntro();
void SetWatchedIntro();
int GetOpenGameCount();
void IncreaseOpenGameCount();
bool IsShouldReloadPlayerData();     // also when nobody has said so yet
void SetReloadPlayerData(int value); // 1 leaves kPlayedElsewhere as it is
constexpr int kPlayedElsewhere = 2;  // the account's game is another one: nothing is sent until one of them goes on
bool IsPlayedElsewhere();

void SetMailRead(int mailId);
bool IsMailRead(int mailId);
void SetMailDelete(int mailId);
bool IsMailDelete(int mailId);
void SetGearImageCacheOk(int gearId);
bool IsGearImageCache(int gearId);
void SaveListChallenges(const List<int>& list);
List<int> GetListChallenges();

// These two are kept in the save row, so that they follow the player.
void SetMailRewardReceive(int mailId);
bool IsMailRewardReceive(int mailId);

void SaveMaxMission(const DBMissionConfig& mission, MissionDifficulty m_Difficulty); // when it is the furthest so far
}
