/*
 * Decides which missions strike and survival offer, when their lists expire and what a further
 * mission costs. The two kRotation objects supply each mode's config keys and data access, and the
 * shared methods work on the plain Mission and Player values these return. Lists and single
 * missions are drawn by filtering the mode's table and falling back to wider choices when a filter
 * leaves nothing. Results are only returned; storing them is up to the caller.
 */
#include "economy/modes/Rotation.h"

#include <regex>
#include <set>

#include "backend/api/ErrorCode.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/tuning/ModeTuning.h"
#include "engine/core/Random.h"
#include "framework/rules/Formulas.h"

namespace {

using Missions = std::vector<Rotation::Mission>;

template <class Config>
Missions MissionsOf(const Rows<Config>& table) {
    Missions missions;
    for (const auto& row : table) missions.push_back({row->missionId, row->require_class});
    return missions;
}

template <class PlayerRow>
Rotation::Player PlayerOf(const DBHelper::RowOrNew<PlayerRow>& player) {
    return {player.row->list_mission, player.row->boost_time, player.row->reset_time};
}

bool IsIn(const List<int>& ids, int id) { return std::ranges::count(ids, id) > 0; }

// The table comes in by value, so the caller's own stays whole for the next filter.
Missions Without(Missions missions, const List<int>& ids) {
    std::erase_if(missions, [&](const Rotation::Mission& mission) { return IsIn(ids, mission.id); });
    return missions;
}

// Missions open to all have a class of -1 and stay in, even though callers put that -1 into the
// set as well.
Missions GetListMissionExculeClass(Missions missions, const std::set<int>& classes) {
    std::erase_if(missions, [&](const Rotation::Mission& mission) {
        return mission.require_class >= 0 && classes.contains(mission.require_class);
    });
    return missions;
}

// From the first of these lists that holds any.
std::optional<Rotation::Mission> DrawOne(std::initializer_list<Missions> choices) {
    // The order of the choices is their priority: a later list is used only if those before it are
    // empty. The index relies on Range leaving out its upper bound.
    for (const Missions& missions : choices)
        if (!missions.empty())
            return missions[static_cast<std::size_t>(Random::Range(0, static_cast<int>(missions.size())))];
    return std::nullopt;
}

// `prefer` narrows what is left down, knowing the classes that were drawn already.
template <class Prefer>
List<int> DrawList(const Missions& table, Prefer prefer) {
    auto drawn = List<int>::Empty();
    std::set<int> classes;
    while (drawn.Count() < Rotation::kMissionsDrawn) {
        // Filtering the table anew in each round keeps an id from being drawn twice. If nothing
        // preferred is left, any remaining mission will do, and a table of two missions gives a
        // list of two.
        const Missions left = Without(table, drawn);
        const auto mission = DrawOne({prefer(left, classes), left});
        if (!mission) break;
        drawn.Add(mission->id);
        classes.insert(mission->require_class);
    }
    return drawn;
}

// Turns a day such as 24/12/2030 into 2030-12-24 at midnight. Text of another form gives no day,
// which keeps the season off.
std::optional<DateTime> ConfiguredDay(const Tuning::TextKey& key) {
    static const std::regex kDayMonthYear(R"((\d\d)/(\d\d)/(\d{4}))");
    const std::string text = DBHelper::GetConfigString(key);
    std::smatch parts;
    if (!std::regex_match(text, parts, kDayMonthYear)) return std::nullopt;
    return DateTime::Parse(parts.format("$3-$2-$1 00:00:00"));
}

}

// The lambdas capture nothing, so they fit the plain function pointers, and they read the tables
// at each call instead of at start-up. Won and lost missions both count as complete.
const Rotation StrikeUtils::kRotation{
    .name = "strike",
    .mode = GameMode::Strike,
    .hours = Tuning::STRIKE_TIME_FRAME,
    .initMission = Tuning::STRIKE_INIT_MISSION,
    .boostRuby = Tuning::STRIKE_BOOST_RUBY_FUNC,
    .lackOfRubies = ErrorCode::STRIKE_BOOST_NOT_ENOUGH_RUBY,
    .GetMissions = [] { return MissionsOf(DBHelper::GetListStrikeMission()); },
    .GetPlayer = [] { return PlayerOf(DBHelper::GetPlayerStrike()); },
    .IsMissionComplete = [](int id,
                            const Text& period) { return DBHelper::GetPlayerStrikeMission(id, period)->status != 0; },
};

const Rotation SurvivalUtils::kRotation{
    .name = "survival",
    .mode = GameMode::Survival,
    .hours = Tuning::SURVIVAL_TIME_FRAME,
    .initMission = Tuning::SURVIVAL_INIT_MISSION,
    .boostRuby = Tuning::SURVIVAL_BOOST_RUBY_FUNC,
    .lackOfRubies = ErrorCode::SURVIVAL_BOOST_NOT_ENOUGH_RUBY,
    .GetMissions = [] { return MissionsOf(DBHelper::GetListSurvivalMission()); },
    .GetPlayer = [] { return PlayerOf(DBHelper::GetPlayerSurvival()); },
    .IsMissionComplete = [](int id,
                            const Text& period) { return DBHelper::GetPlayerSurvivalMission(id, period)->status != 0; },
};

// Stored times and the present both pass through here, so they are shifted alike and their keys
// can be compared.
TimeFrame Rotation::GetPeriod(DateTime time) const {
    time.ticks++; // a list drawn right after a reset is stored without the fraction of its second
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(hours), time);
}
TimeFrame Rotation::GetPeriod() const { return GetPeriod(Time::UtcNow()); }

bool Rotation::ShouldReload() const {
    const Player player = GetPlayer();
    return player.list_mission.empty() || GetPeriod(player.reset_time).key != GetPeriod().key;
}

std::optional<Rotation::Mission> Rotation::FindMission(int missionId) const {
    const Missions table = GetMissions();
    const auto found = std::ranges::find(table, missionId, &Mission::id);
    return found == table.end() ? std::nullopt : std::optional(*found);
}

Missions Rotation::GetOpenMissions() const {
    const Text period = GetPeriod().key;
    const Player player = GetPlayer();
    Missions open;
    for (const int id : player.list_mission) {
        const auto mission = FindMission(id);
        // Ids that the table no longer has are skipped. An id can be listed twice, since
        // GetNextMission may fall back to the whole table, but it is returned once.
        if (mission && !IsMissionComplete(id, period) && !std::ranges::count(open, id, &Mission::id))
            open.push_back(*mission);
    }
    return open;
}

// The finished mission may still look open at this point, so its class is left out of the busy
// ones. With classes 2 and 4 open and the one of class 4 just finished, only class 2 is avoided.
// An unlisted mission of any class comes next, then one from the whole table; kNoMission means
// that the table is empty.
int Rotation::GetNextMission(int finishedId) const {
    std::set<int> busy;
    for (const Mission& open : GetOpenMissions())
        if (open.id != finishedId) busy.insert(open.require_class);
    const Missions table = GetMissions(), unlisted = Without(table, GetPlayer().list_mission);
    const auto next = DrawOne({GetListMissionExculeClass(unlisted, busy), unlisted, table});
    return next ? next->id : kNoMission;
}

bool Rotation::CanBoostNewMission() const {
    const Text period = GetPeriod().key;
    return std::ranges::any_of(Without(GetMissions(), GetPlayer().list_mission),
                               [&](const Mission& mission) { return !IsMissionComplete(mission.id, period); });
}

// The formula gets the number of the boost to be bought: after 2 boosts it is asked for 3, and a
// result of 12.7 costs 12 rubies.
Price Rotation::GetRubyBoost() const {
    return Price::Ruby(std::floor(MyUtils::ParseConfigFunc(boostRuby)({GetPlayer().boost_time + 1.0})));
}

// Counts this period's mission rows whatever their status, so a lost mission counts like a won
// one.
bool StrikeUtils::ShouldShowNoticeStrike() {
    const Text period = GetCurrentStrikeTimeFrame();
    const auto isOfNow = [&](const DBPlayerStrikeMission& mission) { return mission.time_frame == period; };
    return ShouldReloadStrike() ||
           DBHelper::GetListWhere<DBPlayerStrikeMission>(isOfNow).Count() < Rotation::kMissionsDrawn;
}

List<int> StrikeUtils::BuildRandomStrikeMissions() {
    return DrawList(kRotation.GetMissions(), [](const Missions& left, const std::set<int>&) { return left; });
}

bool SurvivalUtils::IsChrismasEvent() {
    const auto start = ConfiguredDay(Tuning::START_CHRISTMAS), end = ConfiguredDay(Tuning::END_CHRISTMAS);
    const DateTime now = Time::UtcNow();
    // Both ends are midnights compared with UTC, so the end day itself is already outside the
    // season. One unreadable day turns it off.
    return start && end && now > *start && now < *end;
}

// In the season the type replaces the class as the preference. With fewer than three "noel"
// missions, DrawList fills the list up with others.
List<int> SurvivalUtils::BuildRandomSurvivalMissions() {
    if (!IsChrismasEvent()) return DrawList(kRotation.GetMissions(), GetListMissionExculeClass);
    return DrawList(kRotation.GetMissions(), [](Missions left, const std::set<int>&) {
        std::erase_if(left,
                      [](const auto& mission) { return DBHelper::GetSurvivalMission(mission.id)->type != "noel"; });
        return left;
    });
}
