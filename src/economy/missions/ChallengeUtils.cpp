#include "economy/missions/ChallengeUtils.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/tuning/ModeTuning.h"
#include "framework/rules/AnyOf.h"
#include "framework/rules/TimeFrames.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace ChallengeUtils {

constexpr int kPacks = 3, kMostStars = 3;

Text GetCurrentChallengeTimeFrame() {
    return MyUtils::GetTimeFrameNow(DBHelper::GetConfigInt(Tuning::CHALLENGE_TIME_FRAME));
}
bool ShouldReloadChallenge() {
    return GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_CHALLENGE_TIME_FRAME) !=
           GetCurrentChallengeTimeFrame();
}

static Rows<DBChallengeMission> DrawMissions() {
    auto drawn = Rows<DBChallengeMission>::Empty();
    auto ids = List<int>::Empty();
    for (int pack = 1; pack <= kPacks; pack++) {
        const auto missions = DBHelper::GetChallengeMissions(pack);
        if (missions.empty()) continue;
        drawn.Add(AnyOf(missions));
        ids.Add(drawn.back()->missionId);
    }
    GamePlayerPrefs::SaveListChallenges(ids);
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_CHALLENGE_TIME_FRAME, GetCurrentChallengeTimeFrame());
    SaveChallengeMissionsData();
    return drawn;
}

Rows<DBChallengeMission> GetListMission(bool forceReload) {
    const auto known = GamePlayerPrefs::GetListChallenges();
    if (forceReload || known.empty() || ShouldReloadChallenge()) return DrawMissions();
    auto missions = Rows<DBChallengeMission>::Empty();
    for (int id : known)
        if (const auto mission = DBHelper::GetChallengeMissionById(id)) missions.Add(mission);
    if (DBHelper::GetChallengeReward(GetCurrentChallengeTimeFrame())->missions.empty()) SaveChallengeMissionsData();
    return missions;
}

void SaveChallengeMissionsData() {
    Transaction all;
    const auto claims = DBHelper::GetChallengeReward(GetCurrentChallengeTimeFrame());
    claims->missions = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_PLAYER_CHALLENGE_LIST);
    DBHelper::AddNewItem(claims);
    TaskCreator::AddUpdateChallengeReward(claims);
    all.Commit();
}

bool HasReward() {
    const Text period = GetCurrentChallengeTimeFrame();
    int stars = 0;
    for (const auto& mission : GetListMission(/*forceReload*/ false))
        stars += DBHelper::GetPlayerChallengeMission(mission->missionId, period)->star;
    return DBHelper::GetChallengeReward(period)->claims < stars / kMostStars;
}

StarReward BuildRewardFor(const DBChallengeMission& mission, int stars, int oldStars) {
    StarReward reward;
    for (int i = std::max(oldStars, 0); i < std::min({stars, kMostStars, mission.rewards.Count()}); i++) {
        reward.offer.AddOffer(mission.rewards[static_cast<std::size_t>(i)]);
        reward.hasReward = true;
    }
    return reward;
}

List<OfferData> GetListChallengeRewards(const Rows<DBChallengeMission>& missions) {
    auto rewards = List<OfferData>::Empty();
    for (const auto& mission : missions) rewards.Add(mission->star_rewards.value_or(OfferData()));
    return rewards;
}

}
