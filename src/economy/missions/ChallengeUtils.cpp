/*
 * Keeps the missions, stars and chests of a challenge period together, and names the weekly
 * boards. The drawn mission ids are saved in the settings next to their period's name;
 * GetListMission draws again when that name is no longer the current one. Progress and claims are
 * rows looked up by the same name. The boards follow calendar weeks instead, and getMyscore reads
 * the shared maps that LoadChallengeTop fills when its answer arrives.
 */
#include "economy/missions/ChallengeUtils.h"

#include "backend/account/ChallengeTop.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/tuning/ModeTuning.h"
#include "framework/rules/AnyOf.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace ChallengeUtils {

constexpr int kPacks = 3, kDaysOfWeek = 7;

TimeFrame GetPeriod() {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::CHALLENGE_TIME_FRAME), Time::UtcNow());
}
Text GetCurrentChallengeTimeFrame() { return GetPeriod().key; }
bool ShouldReloadChallenge() {
    return GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_CHALLENGE_TIME_FRAME) !=
           GetCurrentChallengeTimeFrame();
}

// Takes one mission from each pack. An empty pack is skipped, so the list can be shorter than
// three. The order of the packs matters later, as CanPlayMission opens the missions in list order.
static Rows<DBChallengeMission> DrawMissions() {
    auto drawn = Rows<DBChallengeMission>::Empty();
    auto ids = List<int>::Empty();
    for (int pack = 1; pack <= kPacks; pack++) {
        const auto missions = DBHelper::GetChallengeMissions(pack);
        if (missions.empty()) continue;
        drawn.Add(AnyOf(missions));
        ids.Add(drawn.back()->missionId);
    }
    // The ids and the period's name are saved first, because SaveChallengeMissionsData copies the
    // list from the settings into the claims row.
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
    // The period's claims row may still lack its mission list although the settings know it. It is
    // then filled in without a new draw.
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

Row<DBPlayerChallengeMission> GetProgress(int missionId) {
    return DBHelper::GetPlayerChallengeMission(missionId, GetCurrentChallengeTimeFrame());
}
int StarsOf(const DBChallengeMission& mission) { return GetProgress(mission.missionId)->star; }
int StarsOf(const Rows<DBChallengeMission>& missions) {
    int stars = 0;
    for (const auto& mission : missions) stars += StarsOf(*mission);
    return stars;
}

// The id is compared before the stars, so a mission needs no star of its own. With stars 2, 0, 0
// the second mission is found and playable, then its missing star ends the loop before the third.
// A mission outside the list can't be played.
bool CanPlayMission(const DBChallengeMission& mission, const Rows<DBChallengeMission>& list) {
    for (const auto& listed : list) {
        if (listed->missionId == mission.missionId) return true;
        if (StarsOf(*listed) < 1) break;
    }
    return false;
}

bool HasReward() {
    const int stars = StarsOf(GetListMission(/*forceReload*/ false));
    // Whole division counts the chests earned: 7 stars make 2, so one waits after 1 claim and none
    // after 2.
    return DBHelper::GetChallengeReward(GetCurrentChallengeTimeFrame())->claims < stars / kMostStars;
}

StarReward BuildRewardFor(const DBChallengeMission& mission, int stars, int oldStars) {
    StarReward reward;
    // Index i pays for star i + 1: going from 1 star to 3 gives rewards 1 and 2. The bounds keep
    // the index inside the list when the config has fewer rewards than stars, and hasReward stays
    // false if nothing was added.
    for (int i = std::max(oldStars, 0); i < std::min({stars, kMostStars, mission.rewards.Count()}); i++) {
        reward.offer.AddOffer(mission.rewards[static_cast<std::size_t>(i)]);
        reward.hasReward = true;
    }
    return reward;
}

// A mission without a star reward still adds an empty offer, so that an index in this list stays
// the number of chests claimed before it.
List<OfferData> GetListChallengeRewards(const Rows<DBChallengeMission>& missions) {
    auto rewards = List<OfferData>::Empty();
    for (const auto& mission : missions) rewards.Add(mission->star_rewards.value_or(OfferData()));
    return rewards;
}

// ---- the boards

static int DaysSinceMonday(DateTime date) { return (date.DayOfWeek() + kDaysOfWeek - 1) % kDaysOfWeek; }

// The first week is the one with the year's first Thursday. The last days of December never begin a new count.
static int WeekOf(DateTime date) {
    constexpr int kMondayToThursday = 3;
    // A week is numbered by the day of the year of its Thursday. Saturday, 10 January gives 10 - 5
    // + 3 = 8, and (8 - 1) / 7 + 1 is week 2. Below 1 the Thursday lies in the old year, and the
    // count is taken from that year's last day.
    const int thursday = date.DayOfYear() - DaysSinceMonday(date) + kMondayToThursday;
    return thursday < 1 ? WeekOf(date.AddDays(-date.DayOfYear())) : (thursday - 1) / kDaysOfWeek + 1;
}

static Text BoardAt(const DBChallengeMission& mission, DateTime date) {
    return "challenge_" + std::to_string(mission.missionId) + "_" + std::to_string(date.Split().year) + "_" +
           std::to_string(WeekOf(date));
}
Text GetThisWeekBoard(const DBChallengeMission& mission) { return BoardAt(mission, Time::UtcNow()); }
Text GetLastWeekBoard(const DBChallengeMission& mission) {
    return BoardAt(mission, Time::UtcNow().AddDays(-kDaysOfWeek));
}

DateTime GetEndOfWeek() {
    const DateTime today = Time::UtcNow().Date();
    // This is the midnight that begins next Monday: 7 days ahead on a Monday, 1 day ahead on a
    // Sunday.
    return today.AddDays(kDaysOfWeek - DaysSinceMonday(today));
}

void LoadChallengeTop(int pack) {
    APIHelper::GetTopChallenge(pack, [](bool ok, int, const GetTopChallengeResponse* answer) {
        // After a failed request both maps keep what they held, so getMyscore goes on answering
        // with the earlier times.
        if (!ok) return;
        score_this_week = answer->data.score_this_week;
        score_last_week = answer->data.score_last_week;
    });
}

float getMyscore(const Text& board, const DBChallengeMission& mission) {
    const Text id = std::to_string(mission.missionId);
    if (board == GetThisWeekBoard(mission)) return score_this_week.Get(id, 0);
    return board == GetLastWeekBoard(mission) ? score_last_week.Get(id, 0) : 0;
}

bool IsPlayerInTop(int playerId, const Rows<DBTopChallenge>& entries) {
    return std::ranges::any_of(entries, [&](const auto& entry) { return entry->playerId == playerId; });
}

}
