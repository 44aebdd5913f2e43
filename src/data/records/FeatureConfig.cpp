/*
 * Names the members of the feature config records for reflection and declares a table for each
 * record whose name starts with DB. Value types held inside a record, such as WatchRewardData,
 * have a member list but no table of their own. Members are matched by name, so renaming one in
 * its struct means changing its list here, and any table option that spells it as a string, such
 * as .renamed.
 */
#include "data/records/FeatureConfig.h"

REFLECT(AssignmentRequire, hero_class, power)
REFLECT(DBAssignment, id, version, assignmentId, type, icon_name, name_code, time_wait, ruby, max_reset, gold_func,
        rewards, requirement)
REFLECT(DBDailyMission, id, dailyMissionId, version, type, name, watch_ads, ruby, require_level, max_reset, go_to,
        gold_reward_func, material_reward_func, rewards)
REFLECT(DBDailyMissionTask, id, version, daily_mission_ref_id, action, format, count)
REFLECT(DBDailyGift, id, version, type, day, rewards)
static const reflect::Register s_DailySubData(reflect::recordOf<DailySubData>,
                                              {.name = "DailySubData", .size = sizeof(DailySubData)});
// DailySubData has no members to list, which is why it is registered directly above with just its
// name and size. The data member can therefore tell only whether it is present.
REFLECT(DBDailySub, id, version, subId, icon_name, price, day, ruby_total, first_reward, daily_reward, data)
REFLECT(DBEvent, id, eventId, version, name_code, show, show_date, start_date, end_date)
REFLECT(DBEventTask, id, version, eventId, taskId, action, format, go_to, count, tokens)
REFLECT(DBEventStore, id, version, storeId, type, name_code, price, rewards)
REFLECT(DBBattlePassTask, id, version, type, action, count, token)
REFLECT(DBBattlePassReward, id, version, token, rewardId, rw_normal, rw_bp)
REFLECT(WatchRewardData, gold_percent, ruby_percent, shard_num, min_gold, min_require, max_time, cycle,
        arena_token_percent)
REFLECT(DBWatchAdReward, id, version, level, location, enable, type, data)
REFLECT(DBRankReward, id, version, type, low, high, rewards)
REFLECT(DBMedal, id, version, medalId, name, name_code, desc)

TABLE(DBAssignment)
TABLE(DBDailyMission)
TABLE(DBDailyMissionTask)
TABLE(DBDailyGift)
TABLE(DBDailySub)
TABLE(DBEvent)
TABLE(DBEventTask)
TABLE(DBEventStore, .renamed = {{"price", "db_tokens"}})
TABLE(DBBattlePassTask)
TABLE(DBBattlePassReward)
TABLE(DBWatchAdReward)
TABLE(DBRankReward)
TABLE(DBMedal)
