/*
 * Decides which story missions are open and where the player should go next. CheckMissionUnlocked
 * picks the rules of the difficulty, which look at the mission before and at a required mission,
 * and its answer names the place and difficulty to finish first. GetLastMissionCanPlay walks
 * through the acts to the first unfinished mission and, if that is locked, follows the answer to
 * what blocks it. Places are pairs of act and number, and each has to be looked up before use,
 * since it may not exist.
 */
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/rules/ActSize.h"
#include "data/state/GameDataManager.h"
#include "data/tuning/MissionTuning.h"
#include "economy/kit/Price.h"
#include "economy/missions/MissionUtils.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace MissionUtils {

namespace {

constexpr int kFirstMission = 1;

bool IsComplete(int missionId, MissionDifficulty difficulty) {
    return DBHelper::GetDBPlayerMission(missionId, NameOf(difficulty))->is_complete;
}
MissionPlace PlaceOf(const DBMissionConfig& mission) { return {mission.act_ref_id, mission.number}; }
Row<DBMissionConfig> FindMission(MissionPlace place) {
    return DBHelper::GetMissionConfigByActAndNum(place.act, place.number);
}

constexpr MissionDifficulty kNormal = MissionDifficulty::Normal, kHard = MissionDifficulty::Hard;

// The checks run from the nearest cause to the farthest: the mission before on Normal, then the
// required mission on Hard. A finished mission stays open whatever the others say.
MissionUnlock CheckNormal(const DBMissionConfig& mission) {
    if (mission.missionId <= kFirstMission || IsComplete(mission.missionId, kNormal)) return {true};
    const MissionPlace before = getMissionBefore(mission.act_ref_id, mission.number);
    const auto missionBefore = FindMission(before);
    if (!missionBefore) return {true};
    if (!IsComplete(missionBefore->missionId, kNormal)) return {false, before};
    // Zero or less means that no mission on Hard is required.
    if (mission.normal_require <= 0) return {true, before};
    const auto required = DBHelper::GetMissionConfigById(mission.normal_require);
    // An id without a config keeps the mission locked, and the answer can then only point at the
    // mission itself.
    if (!required) return {false, PlaceOf(mission), kHard};
    return {IsComplete(required->missionId, kHard), PlaceOf(*required), kHard};
}

MissionUnlock CheckHard(const DBMissionConfig& mission) {
    const auto required = DBHelper::GetMissionConfigById(mission.hard_mode_require);
    // This comes before the test for the first mission, so even that one can wait for a mission on
    // Normal. If no config is found for the required id, this condition is passed over.
    if (required && !IsComplete(required->missionId, kNormal)) return {false, PlaceOf(*required)};
    if (mission.missionId <= kFirstMission) return {true};
    const MissionPlace before = getMissionBefore(mission.act_ref_id, mission.number);
    const auto missionBefore = FindMission(before);
    // Here a missing mission before locks this one, while CheckNormal opens it.
    if (!missionBefore) return {false, PlaceOf(mission)};
    return {IsComplete(missionBefore->missionId, kHard), before, kHard};
}

}

// ---- order and progress

MissionPlace getMissionBefore(int act, int number) {
    // Act 3, number 1 gives the last mission of act 2. Act 1, number 1 gives act 0, so callers
    // must check that the place has a mission.
    return number == 1 ? MissionPlace{act - 1, kMissionsOfAnAct} : MissionPlace{act, number - 1};
}
MissionPlace getMissionNext(int act, int number) {
    return number == kMissionsOfAnAct ? MissionPlace{act + 1, 1} : MissionPlace{act, number + 1};
}

bool IsMisisonComplete(int act, int number, const Text& difficulty) {
    const auto mission = FindMission({act, number});
    return mission && IsComplete(mission->missionId, GetDifficult(difficulty));
}
bool CheckMissionComplete(int act, int number) { return IsMisisonComplete(act, number, NameOf(kNormal)); }

MissionUnlock CheckMissionUnlocked(const DBMissionConfig& mission, MissionDifficulty difficulty) {
    return difficulty == kHard ? CheckHard(mission) : CheckNormal(mission);
}

NextMission GetLastMissionCanPlay(MissionDifficulty difficulty) {
    if (!IsComplete(kFirstMission, difficulty)) return {{1, 1}, difficulty};
    const auto acts = DBHelper::GetListActConfigs();
    for (const auto& act : acts) {
        auto missions = DBHelper::GetListMissionConfigForAct(act->actId);
        // The loop returns at the first unfinished mission, so the numbers must ascend. The acts
        // are taken in the order they come.
        std::ranges::sort(missions, {}, &DBMissionConfig::number);
        for (const auto& mission : missions) {
            if (IsComplete(mission->missionId, difficulty)) continue;
            const MissionUnlock unlock = CheckMissionUnlocked(*mission, difficulty);
            if (unlock.isUnlocked) return {PlaceOf(*mission), difficulty};
            // The difficulty may differ from the one asked for: a Normal mission that waits for
            // one on Hard sends the player to Hard.
            return {unlock.first, unlock.difficulty};
        }
    }
    const int lastAct = acts.empty() ? 1 : acts[acts.size() - 1]->actId;
    // Reached only when no unfinished mission was found. Acts 1 to 5 give 5 == 5, and Normal leads
    // on to Hard; acts 1, 2 and 4 give 4 and 3, and the player stays in the last act. Without acts
    // it is 1 against 0, which leads to act 1.
    const bool isAllOfNormalDone = difficulty == kNormal && lastAct == static_cast<int>(acts.size());
    return isAllOfNormalDone ? NextMission{{1, 1}, kHard} : NextMission{{lastAct, 1}, difficulty};
}

Row<DBMissionConfig> GetLastActMisison(int actId) {
    const auto missions = DBHelper::GetListMissionConfigForAct(actId);
    const auto last = std::ranges::max_element(missions, {}, &DBMissionConfig::number);
    // An act without missions gives null, so callers must test the row.
    return last == missions.end() ? nullptr : *last;
}

Text GetDifficultString(MissionDifficulty difficulty) { return NameOf(difficulty); }
// Any text but Hard's name counts as Normal, also an unknown one.
MissionDifficulty GetDifficult(const Text& difficulty) { return difficulty == NameOf(kHard) ? kHard : kNormal; }

bool CheckStamina(int required) { return Price::Stamina(required).CanPay(); }
int GetStoryStamina(int actIndex) {
    const auto cost = MyUtils::ParseConfigFunc(Tuning::STAMINA_STORY_MODE_FUNC);
    // A fraction is dropped: a result of 6.8 costs 6.
    return ToInt(std::floor(cost({double(actIndex)})));
}

}
