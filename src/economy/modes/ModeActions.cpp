/*
 * Opens, finishes and extends the mission lists of strike and survival, and pays their rewards.
 * Both modes share Start, Boost, Renew and TopUp, which take what differs from the mode's
 * Rotation. Fetching the data moves a player into the current period; finishing a mission then
 * records its result, raises the level of a class slot and may lengthen the list. The caller draws
 * the missions to add and passes them in.
 */
#include "economy/modes/ModeActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/rules/ModeRules.h"
#include "data/tuning/ModeTuning.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/modes/Rotation.h"
#include "engine/json/Json.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

namespace {

// Rotation takes a status of 0 for a mission that is still open, so neither of these may be 0.
constexpr int kWon = 1, kLost = 2;
// Slot 0 is for missions open to all, slots 1 to 5 for the classes.
constexpr int kClassSlots = 6;
constexpr int kFirstSurvival = 10;

void Keep(const Row<DBPlayerStrike>& player) {
    DBHelper::AddNewItem(player);
    TaskCreator::AddUpdateStrikeData(player);
}
void Keep(const Row<DBPlayerSurvival>& player) {
    DBHelper::AddNewItem(player);
    TaskCreator::AddUpdateSurvivalData(player);
}

void Append(List<int>& list, int value) {
    if (list.IsNull()) list = List<int>::Empty();
    list.Add(value);
}

// The new vector keeps later additions to a player's list away from the caller's list.
List<int> CopyOf(const List<int>& ids) { return List<int>(std::vector<int>(ids.begin(), ids.end())); }

// A run that outlasts its period uses up nothing of the next one.
template <class Player>
Text PeriodOf(const Rotation& rotation, const Player& player) {
    // In this file only Renew moves reset_time, so a run that ends after its period is still filed
    // under the old key, unless the data was fetched in between.
    return rotation.GetPeriod(player.reset_time).key;
}

// Whether a new period has begun.
template <class Player>
bool Renew(const Rotation& rotation, Player& player, const List<int>& nextMissions) {
    if (player.level.Count() < kClassSlots) Append(player.level, 1); // from before the last class came
    // The keys have to be compared before reset_time moves. Clearing boost_time brings the ruby
    // price back to that of a first boost, and the returned true lets survival reset its own
    // counters.
    if (PeriodOf(rotation, player) == rotation.GetPeriod().key) return false;
    player.list_mission = CopyOf(nextMissions);
    player.reset_time = Time::UtcNow();
    player.boost_time = 0;
    return true;
}

// Puts `first` in front without listing it twice, by swapping it with the head if it is there.
// With 10 as first, 7, 10, 3 becomes 10, 7, 3, while 7, 8, 9 becomes 10, 8, 9.
List<int> StartingWith(int first, const List<int>& missions) {
    if (missions.empty()) return {first};
    std::vector<int> ids(missions.begin(), missions.end());
    std::ranges::replace(ids, first, int(ids[0]));
    ids[0] = first;
    return List<int>(ids);
}

// A slot out of range goes to the nearest valid one, and missing levels start at 1. The reference
// points into the list, so don't add to the levels while holding it; TopUp is fine, as it extends
// list_mission.
int& LevelAt(List<int>& levels, int classSlot) {
    const int slot = std::clamp(classSlot, 0, kClassSlots - 1);
    while (levels.Count() <= slot) Append(levels, 1);
    return levels[static_cast<std::size_t>(slot)];
}

// Finished missions stay in the list and count here. If initMission is 5, a list of 3 grows with
// the first two finishes and then only through Boost.
void TopUp(const Rotation& rotation, List<int>& missions, int nextMission) {
    if (missions.Count() < DBHelper::GetConfigInt(rotation.initMission)) Append(missions, nextMission);
}

// A missing save and a missing mission share the caller's one error code. The start isn't noted in
// the player's row.
template <class Response, class Config>
Response Start(const Rotation& rotation, const Row<Config>& mission, int notFound) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save || !mission) return Refusal{notFound};
    GameTracking::SpendStamina(*save, mission->data ? mission->data->stamina : 0, rotation.name);
    KeepGameData(save);
    return all.Commit(Done<Response>({save}));
}

template <class Response, class Player>
Response Boost(const Rotation& rotation, const Row<Player>& player, int nextMission) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // The price depends on the stored boost_time, so it has to be fetched before the count goes
    // up. The analytics get the raised count.
    const Price price = rotation.GetRubyBoost();
    if (const auto lack = price.Check({.ruby = rotation.lackOfRubies})) return *lack;

    player->boost_time++;
    price.Pay(Text("boost_") + rotation.name, {{"boost_time", std::to_string(player->boost_time)}});
    Append(player->list_mission, nextMission);
    KeepGameData(save);
    Keep(player);
    return all.Commit(Done<Response>({save, player}));
}

}

// ---- strike

GetStrikeDataResponse GetStrikeData(const List<int>& nextMissions) {
    Transaction all;
    const auto [player, isNew] = DBHelper::GetPlayerStrike();
    // A new player gets this fixed list, whatever the caller has drawn.
    if (isNew)
        player->list_mission = {13, 26, 32, 27, 14};
    else
        Renew(StrikeUtils::kRotation, *player, nextMissions);
    Keep(player);
    return all.Commit(Done<GetStrikeDataResponse>({player, DBHelper::GetList<DBPlayerStrikeMission>()}));
}

StartStrikeResponse StartStrikeMission(int missionId, int /*hero_class*/) {
    return Start<StartStrikeResponse>(StrikeUtils::kRotation, DBHelper::GetStrikeMission(missionId),
                                      ErrorCode::STRIKE_MISSION_NOT_FOUND);
}

FinishStrikeMissionResponse FinishStrikeMission(int missionId, int classSlot, int next_mission_id, bool isComplete) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto config = DBHelper::GetStrikeMission(missionId);
    if (!save || !config) return Refusal{ErrorCode::STRIKE_MISSION_NOT_FOUND};
    const auto player = DBHelper::GetPlayerStrike().row;
    const auto mission = DBHelper::GetPlayerStrikeMission(missionId, PeriodOf(StrikeUtils::kRotation, *player));
    int& level = LevelAt(player->level, classSlot);

    // The reward is built at the level before the increase below. isComplete decides the status
    // alone: a lost mission pays and raises the level as well.
    FinishStrikeMissionData result{GiveReward(StrikeUtils::BuildReward(*config, level), save, "strike"), player,
                                   mission};
    mission->status = isComplete ? kWon : kLost;
    level++;
    TopUp(StrikeUtils::kRotation, player->list_mission, next_mission_id);
    Keep(player);
    DBHelper::AddNewItem(mission);
    TaskCreator::AddUpdateStrikeMission(mission);
    return all.Commit(Done<FinishStrikeMissionResponse>(result));
}

BoostStrikeMissionResponse BoostStrikeMission(int next_mission_id) {
    return Boost<BoostStrikeMissionResponse>(StrikeUtils::kRotation, DBHelper::GetPlayerStrike().row, next_mission_id);
}

// ---- survival

GetSurvivalDataResponse GetSurvivalData(const List<int>& nextMissions) {
    Transaction all;
    const auto [player, isNew] = DBHelper::GetPlayerSurvival();
    if (isNew) {
        player->list_mission = StartingWith(kFirstSurvival, nextMissions);
    } else if (Renew(SurvivalUtils::kRotation, *player, nextMissions)) {
        // The way to the chest starts over with each period.
        player->completed_mission = 0;
        player->got_chest = false;
    }
    Keep(player);
    return all.Commit(Done<GetSurvivalDataResponse>({player, DBHelper::GetList<DBPlayerSurvivalMission>()}));
}

StartSurvivalResponse StartSurvivalMission(int missionId, int /*hero_class*/) {
    return Start<StartSurvivalResponse>(SurvivalUtils::kRotation, DBHelper::GetSurvivalMission(missionId),
                                        ErrorCode::SURVIVAL_MISSION_NOT_FOUND);
}

FinishSurvivalMissionResponse FinishSurvivalMission(int missionId, int classSlot, int completeWaves,
                                                    int next_mission_id) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto config = DBHelper::GetSurvivalMission(missionId);
    if (!save || !config) return Refusal{ErrorCode::SURVIVAL_MISSION_NOT_FOUND};
    const auto player = DBHelper::GetPlayerSurvival().row;
    const auto mission = DBHelper::GetPlayerSurvivalMission(missionId, PeriodOf(SurvivalUtils::kRotation, *player));
    const int checkPoints = SurvivalUtils::CountCheckPoints(*config, completeWaves);
    int& level = LevelAt(player->level, classSlot);

    const OfferData reward = SurvivalUtils::BuildReward(*config, level, completeWaves);
    FinishSurvivalMissionData result{GiveReward(reward, save, "survival"), player, mission};
    mission->complete_waves = completeWaves;
    // The first check point wins the mission, and each further one raises the level: 0 lose it, 1
    // wins at an unchanged level, 3 win and add 2 levels.
    mission->status = checkPoints >= 1 ? kWon : kLost;
    // Lost missions count towards the chest too.
    player->completed_mission = std::min(player->completed_mission + 1, SurvivalUtils::CHEST_MISSION_COUNT);
    level += std::max(checkPoints - 1, 0);
    TopUp(SurvivalUtils::kRotation, player->list_mission, next_mission_id);
    Keep(player);
    DBHelper::AddNewItem(mission);
    TaskCreator::AddUpdateSurvivalMission(mission);
    return all.Commit(Done<FinishSurvivalMissionResponse>(result));
}

BoostSurvivalMissionResponse BoostSurvivalMission(int next_mission_id) {
    return Boost<BoostSurvivalMissionResponse>(SurvivalUtils::kRotation, DBHelper::GetPlayerSurvival().row,
                                               next_mission_id);
}

GetSurvivalChestResponse GetSurvialChest(const Text& /*survival_time_frame*/) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // Just the chests of the configured offer are used; anything else in it isn't given.
    const auto chests = json::Parse<OfferData>(DBHelper::GetConfigString(Tuning::SURVIVAL_CHEST_DATA)).chests;
    const auto player = DBHelper::GetPlayerSurvival().row;

    auto response = Done<GetSurvivalChestResponse>({chests});
    response.reward_data = GiveReward({.chests = chests}, save, "survival");
    player->got_chest = true;
    Keep(player);
    return all.Commit(response);
}

}
