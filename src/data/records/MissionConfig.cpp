/*
 * Names the members of the mission, act, strike, survival, challenge and tutorial records and
 * declares their tables. map_data and Missions are listed for reflection but marked transient,
 * because they are attached in memory and their rows, DBMapData and DBMissionConfig, have tables
 * of their own. Whoever reads a mission or an act from its table has to attach these before using
 * them. The languages member of DBTutorialAction goes by another name in its table.
 */
#include "data/records/MissionConfig.h"

// The type tells the mode, so mission_ref_id by itself does not settle which mission a map belongs
// to.
REFLECT(DBMapData, id, mission_ref_id, version, type, data)
REFLECT(MissionData, drop_gold, drop_gold_hard)
REFLECT(DBMissionConfig, id, act_ref_id, missionId, name, number, desc, map, version, hard_mode_require, normal_require,
        power, power_hard, bonus_weapon, data, map_data)
REFLECT(ActData, step, rewards)
REFLECT(DBActConfig, id, name, desc, actId, version, status, data, Missions)
REFLECT(DBMissionReward, id, mission_ref_id, version, rewardId, requirement_type, requirement_value, requirement_desc,
        reward_normal, reward_hard)
REFLECT(StrikeData, gold_func, exp_func, chests, power_func, level2, chests2, threat, stamina)
REFLECT(SurvivalData, gold_func, material_reward_func, gold_reward_func, chests, gold_wave_func, power_func, level2,
        chests2, stamina)
// Without play_class, which stays in memory.
REFLECT_DERIVED(DBStrikeMission, CachableObject, id, version, missionId, require_class, icon_code, type, data, map_data)
REFLECT_DERIVED(DBSurvivalMission, CachableObject, id, version, missionId, require_class, waves, power, icon_code, type,
                data, map_data)
REFLECT(DBChallengePack, id, version, packId, name, desc, is_lock)
REFLECT(DBChallengeMission, id, version, missionId, pack_ref_id, number, name, desc, stamina, rewards, star_rewards)
REFLECT(DBTutorial, id, version, tutorialId, name_code, trigger, can_skip, repeat)
REFLECT(DBTutorialAction, id, version, tutorial_ref_id, scene, action, character, target_name, msg, msg_vn,
        character_name, languages)

TABLE(DBMapData)
TABLE(DBMissionConfig, .transient = {"map_data"})
TABLE(DBActConfig, .transient = {"Missions"})
TABLE(DBMissionReward)
TABLE(DBStrikeMission, .transient = {"map_data"})
TABLE(DBSurvivalMission, .transient = {"map_data"})
TABLE(DBChallengePack)
TABLE(DBChallengeMission)
TABLE(DBTutorial)
TABLE(DBTutorialAction, .renamed = {{"languages", "db_data"}})
