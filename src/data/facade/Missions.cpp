/*
 * Turns the configuration of acts and missions into models, and fetches the player's progress for
 * each mode. Configuration passes through as it is: a missing row gives a null model. Progress
 * goes the other way: a missing row is replaced by a fresh one carrying the keys it was asked for,
 * so callers can read and change it without a check. Nothing here saves such a row; that is left
 * to whoever changes it. Strike and survival share their templates for new rows and differ in the
 * queries and in the rules that supply level, class and power.
 */
#include "data/facade/Missions.h"

#include "data/facade/NewRow.h"
#include "data/facade/Rows.h"
#include "data/rules/ModeRules.h"

namespace {

constexpr int kLevels = 6; // one for no class, one for each hero class

// Story acts and challenge packs both become an ActModel through here, so a field added to the
// model needs a value from both.
Shared<ActModel> NewAct(int number, const Text& name, const Text& desc, int status) {
    const auto act = std::make_shared<ActModel>();
    act->m_Number = number;
    act->m_Name = name;
    act->m_Desc = desc;
    act->m_Status = status;
    return act;
}

}

namespace DBHelper {

// ---- story

Rows<DBActConfig> GetListActConfigs() { return GetList<DBActConfig>(); }
// Acts whose status isn't 1 are left out. Rows with ids 3, 1 and 2 and statuses 1, 0 and 1 give
// acts 2 and 3, in that order.
List<Shared<ActModel>> GetListActModels() {
    auto acts = List<Shared<ActModel>>::Empty();
    for (const auto& config : GetListActConfigs())
        if (config->status == 1) acts.Add(GetActModelFromActConfig(*config));
    // m_Number holds the actId, so this is order by id. The stable sort leaves acts with equal
    // numbers in row order.
    std::ranges::stable_sort(acts, {}, [](const auto& act) { return act->m_Number; });
    return acts;
}
// Doesn't look at the status, so it can return an act that GetListActModels leaves out.
Shared<ActModel> GetActModelByNum(int num) {
    const auto config = DBQueries::GetActForId(num);
    return config ? GetActModelFromActConfig(*config) : nullptr;
}
Shared<ActModel> GetActModelFromActConfig(const DBActConfig& config) {
    return NewAct(config.actId, config.name, config.desc, config.status);
}

Rows<DBMissionConfig> GetListMissionConfigForAct(int actId) {
    return GetListWhere<DBMissionConfig>([&](const DBMissionConfig& m) { return m.act_ref_id == actId; });
}
// The missions keep the order of their rows; nothing sorts them by number here. Each model also
// asks for its rewards, so an act with ten missions makes ten reward queries.
List<Shared<MissionStoryModeModel>> GetListMissionModelForActId(int actId) {
    auto missions = List<Shared<MissionStoryModeModel>>::Empty();
    for (const auto& config : GetListMissionConfigForAct(actId)) missions.Add(GetMissionModelFromMissionConfig(config));
    return missions;
}
Row<DBMissionConfig> GetMissionConfigById(int missionId) {
    return GetFirstWhere<DBMissionConfig>([&](const DBMissionConfig& m) { return m.missionId == missionId; });
}
Row<DBMissionConfig> GetMissionConfigByActAndNum(int act, int number) {
    return GetFirstWhere<DBMissionConfig>(
        [&](const DBMissionConfig& m) { return m.act_ref_id == act && m.number == number; });
}
Shared<MissionStoryModeModel> GetMissionModelById(int missionId) {
    return GetMissionModelFromMissionConfig(GetMissionConfigById(missionId));
}
// Asks DBQueries for the row, not the function of the same name above, which searches the list of
// configs.
Shared<MissionStoryModeModel> GetMissionModelByActAndNum(int act, int number) {
    return GetMissionModelFromMissionConfig(DBQueries::GetMissionConfigByActAndNum(act, number));
}

// Builds the model from two sources: the config row, and the reward rows that refer to its
// missionId. Both the normal and the hard values are copied, so the model serves either difficulty
// and the caller picks.
Shared<MissionStoryModeModel> GetMissionModelFromMissionConfig(const Row<DBMissionConfig>& config) {
    if (!config) return nullptr;
    const auto mission = std::make_shared<MissionStoryModeModel>(config->act_ref_id, config->number);
    mission->m_ActId = config->act_ref_id;
    mission->m_MissionId = config->missionId;
    mission->m_Name = config->name;
    mission->m_Desc = config->desc;
    mission->m_Number = config->number;
    mission->m_PowerRequire = config->power;
    mission->m_PowerRequireHard = config->power_hard;
    mission->hard_mode_require = config->hard_mode_require;
    mission->normal_require = config->normal_require;
    mission->bonusWeapon = config->bonus_weapon;
    // The data part is optional; without it the gold drops keep the values the new model starts
    // with.
    if (config->data) {
        mission->m_DropGold = config->data->drop_gold;
        mission->m_DropGoldHard = config->data->drop_gold_hard;
    }
    // Rewards are added in the order the query returns them, and a mission without any simply adds
    // nothing.
    for (const auto& reward : DBQueries::GetListMissionRewardsForMissionId(config->missionId))
        mission->m_ListReward.Add(GetItemRewardFromMissionReward(*reward));
    return mission;
}
ItemRewardModel GetItemRewardFromMissionReward(const DBMissionReward& reward) {
    return {.m_RewardId = reward.id,
            .m_MissionId = reward.mission_ref_id,
            .m_RequirementType = reward.requirement_type,
            .m_RequirementValue = reward.requirement_value,
            .m_RequirementDesc = reward.requirement_desc,
            .reward_normal = reward.reward_normal,
            .reward_hard = reward.reward_hard};
}

// The flag asks the query itself for a placeholder row, which is why this function, unlike its
// neighbours, has no OrNewRow around it.
Row<DBPlayerMission> GetDBPlayerMission(int missionId, const Text& difficulty) {
    return DBQueries::GetPlayerMission(GetPlayerId(), missionId, difficulty, /*placeholderIfNull*/ true);
}
// A stored row comes back untouched; the function passed here fills only a new one. It must set
// both the act and the difficulty, or the row once saved would not answer to the same lookup. The
// three claims start at 0.
Row<DBPlayerAct> GetPlayerAct(int actId, const Text& difficulty) {
    return OrNewRow(DBQueries::GetPlayerAct(actId, difficulty), [&](DBPlayerAct& act) {
        act.actId = actId;
        act.difficulty = difficulty;
        act.claims = {0, 0, 0};
    });
}

// ---- challenge

Rows<DBChallengePack> GetChallengePacks() { return DBQueries::GetChallengePacks(); }
Rows<DBChallengeMission> GetChallengeMissions(int packId) {
    const auto missions = DBQueries::GetChallengeMissions(packId);
    // Sorts the list the query returned, in place: const holds for the handle, not for the
    // elements. Missions with equal numbers keep the order the query gave them.
    std::ranges::stable_sort(missions, {}, [](const auto& mission) { return mission->number; });
    return missions;
}
Row<DBChallengeMission> GetChallengeMissionById(int missionId) { return DBQueries::GetChallengeMissionById(missionId); }
Shared<MissionChallengeModeModel> GetMissionChallengeModelByPackAndNum(int pack, int number) {
    return GetMissionChallengeModeFromConfig(DBQueries::GetChallegeMissionConfigByPackAndNum(pack, number));
}
Shared<MissionChallengeModeModel> GetMissionChallengeModeFromConfig(const Row<DBChallengeMission>& config) {
    if (!config) return nullptr;
    // The two arguments don't come from the row; the act and number are set from it just below.
    const auto mission = std::make_shared<MissionChallengeModeModel>(1, 1);
    mission->m_ActId = config->pack_ref_id;
    mission->m_MissionId = config->missionId;
    mission->m_Name = config->name;
    mission->m_Desc = config->desc;
    mission->m_Number = config->number;
    mission->m_EnemyData = "";
    // The model holds on to its config row as well as the copied fields, so code given only the
    // model can still reach the rest of the row.
    mission->dbChallengeMissionConfig = config;
    return mission;
}
// Shows a pack as an act, with the packId as its number. Its status is 0, so a check for status 1
// such as the one in GetListActModels would reject it.
Shared<ActModel> GetActModelFromChallengePack(const DBChallengePack& pack) {
    return NewAct(pack.packId, pack.name, pack.desc, 0);
}

// Progress is kept for each pair of mission and time frame, so a new time frame starts with a new
// row. The update time is set only when the row is new; a stored row keeps its own.
Row<DBPlayerChallengeMission> GetPlayerChallengeMission(int missionId, const Text& time_frame) {
    return OrNewRow(DBQueries::GetPlayerChallengeMission(missionId, time_frame),
                    [&](DBPlayerChallengeMission& mission) {
                        mission.mission_ref_id = missionId;
                        mission.time_update = Time::UtcNow();
                        mission.time_frame = time_frame;
                    });
}
// One row covers the whole time frame, whichever mission was played: no missionId takes part in
// the lookup.
Row<DBPlayerChallengeReward> GetChallengeReward(const Text& time_frame) {
    return OrNewRow(DBQueries::GetPlayerChallengeReward(GetPlayerId(), time_frame),
                    [&](DBPlayerChallengeReward& reward) { reward.time_frame = time_frame; });
}
Row<DBChallengeCount> GetMissionPassCount(int missionId) { return DBQueries::GetMissionPassCount(missionId); }
Rows<DBTopChallenge> GetTopChallengeList(int missionId, const Text& board) {
    return DBQueries::GetTopChallengeList(missionId, board);
}
Row<DBPlayerScoreBoard> GetScoreBoardBy(const Text& board) {
    return OrNewRow(DBQueries::getPlayerScoreBoard(board), [&](DBPlayerScoreBoard& score) { score.board = board; });
}

// ---- strike and survival

Rows<DBStrikeMission> GetListStrikeMission() { return GetList<DBStrikeMission>(); }
Row<DBStrikeMission> GetStrikeMission(int missionId) { return GetItemById<DBStrikeMission>(missionId); }
Rows<DBSurvivalMission> GetListSurvivalMission() { return DBQueries::GetListSurvivalMission(); }
Row<DBSurvivalMission> GetSurvivalMission(int missionId) { return DBQueries::GetSurvivalMission(missionId); }

template <class T>
static RowOrNew<T> OrNewMode(Row<T> stored) {
    // Must be read before the move below. The members of the braced result are filled from left to
    // right, so testing stored there would look at a row already moved from and could report a
    // stored row as new.
    const bool isNew = !stored;
    return {OrNewRow(std::move(stored),
                     [](T& mode) {
                         mode.reset_time = Time::UtcNow();
                         // The round brackets matter: vector<int>(6, 1) is six entries of 1, while
                         // braces would make two entries, 6 and 1. The player therefore starts at
                         // level 1 in each slot.
                         mode.level = List<int>(std::vector<int>(kLevels, 1));
                         mode.list_mission = List<int>::Empty();
                     }),
            isNew};
}
RowOrNew<DBPlayerStrike> GetPlayerStrike() { return OrNewMode(DBQueries::GetPlayerStrike(GetPlayerId())); }
RowOrNew<DBPlayerSurvival> GetPlayerSurvival() { return OrNewMode(DBQueries::GetPlayerSurvival(GetPlayerId())); }

// Strike and survival missions share this shape: the mission and time frame that failed to find a
// row become the keys of the new one.
template <class T>
static Row<T> OrNewMission(Row<T> stored, int missionId, const Text& time_frame) {
    return OrNewRow(std::move(stored), [&](T& mission) {
        mission.mission_ref_id = missionId;
        mission.time_frame = time_frame;
    });
}
Row<DBPlayerStrikeMission> GetPlayerStrikeMission(int missionId, const Text& time_frame) {
    return OrNewMission(DBQueries::GetPlayerStrikeMission(missionId, time_frame), missionId, time_frame);
}
Row<DBPlayerSurvivalMission> GetPlayerSurvivalMission(int missionId, const Text& time_frame) {
    return OrNewMission(DBQueries::GetPlayerSurvivalMission(missionId, time_frame), missionId, time_frame);
}

Shared<MissionStrikeModeModel> GetMissionStrikeModeFromConfig(const Row<DBStrikeMission>& config) {
    if (!config) return nullptr;
    const auto mission = std::make_shared<MissionStrikeModeModel>();
    mission->m_Level = StrikeUtils::GetMissionLevel(*config);
    mission->m_RequireClass = StrikeUtils::GetRequireClass(*config);
    // These missions have no number of their own; the id serves as both.
    mission->m_MissionId = mission->m_Number = config->missionId;
    // Needs the class found two lines above, so the order of these steps must stay.
    mission->m_PowerRequire = StrikeUtils::GetPowerRequire(*config, mission->m_RequireClass);
    mission->dbStrikeMission = config;
    return mission;
}
// The steps match those for strike, but the values come from SurvivalUtils; a change to one mode's
// rules doesn't carry over to the other.
Shared<MissionSurvivalModeModel> GetMissionSurvivalModeFromConfig(const Row<DBSurvivalMission>& config) {
    if (!config) return nullptr;
    const auto mission = std::make_shared<MissionSurvivalModeModel>();
    mission->m_Level = SurvivalUtils::GetMissionLevel(*config);
    mission->m_RequireClass = SurvivalUtils::GetRequireClass(*config);
    mission->m_MissionId = mission->m_Number = config->missionId;
    mission->m_PowerRequire = SurvivalUtils::GetPowerRequire(*config, mission->m_RequireClass);
    mission->dbSurvivalMission = config;
    return mission;
}

}
