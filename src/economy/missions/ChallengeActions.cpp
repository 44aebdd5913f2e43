/*
 * Runs the player's challenge operations on the local rows: starting a mission, finishing it and
 * claiming star chests. Each one that changes something opens a Transaction, refuses before it
 * alters a row, then stores the rows, queues them for the backend and returns through Commit.
 * Progress and claims are looked up through ChallengeUtils by the current period, so both begin
 * anew with it.
 */
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/tuning/ModeTuning.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/missions/ChallengeUtils.h"
#include "economy/missions/MissionActions.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

GetPlayerChallengeMissionResponse GetPlayerChallengeMissions() {
    return Done<GetPlayerChallengeMissionResponse>(
        {.player_challenge_missions = DBHelper::GetList<DBPlayerChallengeMission>(),
         .game_data = DBHelper::GetGameData()});
}

StartChallengeMissionResponse StartChallengeMission(int mission_id) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto config = DBHelper::GetChallengeMissionById(mission_id);
    if (!save || !config) return Refusal{ErrorCode::CHALLENGE_MISSION_NOT_FOUND};
    const auto mission = ChallengeUtils::GetProgress(mission_id);
    mission->count++;
    GameTracking::SpendStamina(*save, config->stamina, "challenge");
    KeepGameData(save);
    DBHelper::AddNewItem(mission);
    TaskCreator::AddUpdateChallengeMission(mission);
    return all.Commit(Done<StartChallengeMissionResponse>({.player_challenge_mission = mission, .game_data = save}));
}

// New stars can pay only while fewer than three are held. With all three earned before, or with no
// star in this run, the default gold is given and hasReward stays false.
static ChallengeUtils::StarReward RewardOf(const DBChallengeMission& mission, int stars, int oldStars) {
    if (stars > 0 && oldStars <= 2) return ChallengeUtils::BuildRewardFor(mission, stars, oldStars);
    return {.offer = OfferData{.gold = DBHelper::GetConfigInt(Tuning::CHALLENGE_MISSION_DEFAULT_GOLD)}};
}

CompleteChallengeMissionResponse CompleteChallengeMission(int mission_id, float time_finish, int star) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const auto config = DBHelper::GetChallengeMissionById(mission_id);
    if (!save || !config) return Refusal{ErrorCode::CHALLENGE_MISSION_NOT_FOUND};
    const auto mission = ChallengeUtils::GetProgress(mission_id);
    // This must come before mission->star is raised below. Afterwards, a first run with 3 stars
    // would look like a replay of a full mission and give the default gold.
    const auto [offer, hasReward] = RewardOf(*config, star, mission->star);

    const bool keepsBest = !mission->is_finished && mission->time_finish > 0;
    mission->time_finish = keepsBest ? std::min(mission->time_finish, time_finish) : time_finish;
    mission->is_finished = star > 2;
    mission->time_update = Time::UtcNow();
    // A worse replay doesn't lower the count: after 3 stars, a run with 1 leaves 3. Otherwise the
    // next good run would be paid again for the same stars.
    mission->star = std::max(mission->star, star);
    DBHelper::AddNewItem(mission);
    TaskCreator::AddUpdateChallengeMission(mission);

    CompleteChallengeMissionData result;
    result.ImportFrom(GiveReward(offer, save, "complete_challenge"));
    result.player_challenge_mission = mission;
    result.raw_rewards = offer;
    auto response = Done<CompleteChallengeMissionResponse>(result);
    // The flag belongs to the response and not to its data, so it can be set only once Done has
    // built the response.
    response.hasReward = hasReward;
    return all.Commit(response);
}

V2_GetChallengeRewardResponse GetChallengeReward(int step) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto chests = ChallengeUtils::GetListChallengeRewards(ChallengeUtils::GetListMission(false));
    const auto claims = DBHelper::GetChallengeReward(ChallengeUtils::GetCurrentChallengeTimeFrame());
    // GetListMission has to run before this, because it may draw a new period's missions and save
    // them in the settings.
    claims->missions = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_PLAYER_CHALLENGE_LIST);

    OfferData offer;
    // Here step is the number of chests to have claimed in the end, not an index. With 1 claimed,
    // a step of 3 and three chests, the loop gives indexes 1 and 2. A step at or below the claimed
    // count gives an empty offer, and the max keeps the count from falling.
    const int claimable = std::min(step, chests.Count());
    for (int i = claims->claims; i < claimable; i++) offer.AddOffer(chests[static_cast<std::size_t>(i)]);
    claims->claims = std::max(claims->claims, claimable);

    GetChallengeRewardData result;
    result.ImportFrom(GiveReward(offer, save, "challenge_reward"));
    DBHelper::AddNewItem(claims);
    TaskCreator::AddUpdateChallengeReward(claims);
    return all.Commit(Done<V2_GetChallengeRewardResponse>(result));
}

}
