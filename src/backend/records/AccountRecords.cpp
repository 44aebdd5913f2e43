/*
 * Lists the fields of the account and configuration records for reflection. Each payload is listed
 * before the response that carries it in data; FBLoginInfo and CreatePlayerData have no response,
 * as they are what the client sends. The lists repeat the member names of the structs in the
 * header exactly, odd spellings such as misison_rewards and heros included, so a member that is
 * added, renamed or removed there must be changed here too.
 */
#include "backend/records/AccountRecords.h"

// These names follow the members and not the types: bp_tasks, for instance, appears both in
// Response::UpdateData and in GearsData, with different row types.
REFLECT(FBLoginInfo, facebook_user_id, fb_token, name, avatar, email, country_code, client_version)
REFLECT(CreatePlayerData, name, email, fbid, avatar, country_code, config_set_name, os_type, last_config, first_config,
        client_version)
REFLECT(LoginData, need_reload, token, player, game_data, player_arena)
REFLECT_DERIVED(LoginResponse, BaseResponse, data)
REFLECT(FBLoginData, device_id, player_id, token, player, update_type, slevel, sexp, sruby)
REFLECT_DERIVED(FBLoginResponse, BaseResponse, data)
REFLECT(FBRegisterData, device_id, player_id, token, player, game_data, is_new_user)
REFLECT_DERIVED(FBRegisterResponse, BaseResponse, data)
REFLECT(CreatePlayerResponseData, device_id, player_id, token, player, is_new_user)
REFLECT_DERIVED(V2_CreatePlayerResponse, BaseResponse, data)
REFLECT(PlayerData, player)
REFLECT_DERIVED(UpdatePlayerDataResponse, BaseResponse, data)
REFLECT(Response::UpdateData, versions, gears, heros, weapons, enemies, acts, missions, misison_rewards, hero_skills,
        chests, shops, game_configs, error_codes, compose_materials, compose_gears, offers, rooms, daily_missions,
        daily_mission_tasks, medals, challenge_packs, challenge_missions, tutorials, tutorial_actions, languages,
        assignments, survivals, rank_rewards, watch_ad_rewards, events, event_tasks, event_stores, strikes, staminas,
        home_notices, arena_shops, daily_gifts, daily_subs, bp_tasks, bp_rewards)
REFLECT_DERIVED(UpdateVersionResponse, BaseResponse, data)
REFLECT(GearsData, weapons, gears, player_compose_items, player_compose_gears, player_medals, player, game_data,
        player_heros, shards, chests, rooms, player_missions, player_acts, player_challenge_missions,
        player_daily_missions, player_daily_mission_tasks, player_event_tasks, player_staminas, player_assignments,
        player_assignment_data, player_challenge_reward, player_survival, player_strike, player_daily_gift, bp_tasks,
        bp_rewards, player_hero_skill)
REFLECT_DERIVED(LoadAllGearsResponse, BaseResponse, data)
