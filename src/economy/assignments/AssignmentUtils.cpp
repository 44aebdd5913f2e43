/*
 * Holds the rules for timed jobs: when one is free, shown or finished, what it costs to end early,
 * what it pays, and which jobs a frame offers. Time is compared through the keys of frames, both
 * for the jobs and for the two stored settings that limit reloads and tell whether the player has
 * seen the new board. The functions for a single job only compute from the records; those for the
 * board draw jobs, ask for a reload and prepare random rewards.
 */
#include "economy/assignments/AssignmentUtils.h"

#include "backend/operations/AssignmentOperations.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rooms.h"
#include "data/tuning/DailyTuning.h"
#include "data/tuning/RoomTuning.h"
#include "economy/items/RandomItemCache.h"
#include "economy/rooms/RoomRules.h"
#include "engine/core/Random.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/Waits.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace AssignmentUtils {

// Jobs of type kAdJob come on top of these.
static constexpr int kJobsInADraw = 5;

TimeFrame GetTimeFrame(DateTime time) {
    time.ticks++; // what happens right after a reset is stored without the fraction of its second
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::ASSIGNMENT_TIME_FRAME), time);
}
Text GetCurrentAssignmentTimeFrame() { return GetTimeFrame(Time::UtcNow()).key; }

// ---- one job

bool isFree(const DBPlayerAssignment& row) {
    if (row.status == kIdle) return true;
    // A finished job is free again once its end lies in another frame; without a time of finishing
    // it has to be set to idle first.
    return row.status == kFinished && row.time_finish &&
           GetTimeFrame(*row.time_finish).key != GetCurrentAssignmentTimeFrame();
}

// A job for a video depends on its status alone. Of the others, a running one shows even if the
// board no longer lists it, and a free one needs a place there, unless board is null.
bool CanShow(const DBAssignment& job, const DBPlayerAssignment& row, const DBPlayerAssignmentData* board) {
    if (job.type == kAdJob) return row.status == kIdle;
    if (job.type != kDrawn && job.type != kFirstErrand) return false;
    return isRunning(row) || (isFree(row) && (!board || std::ranges::count(board->list_mission, job.assignmentId) > 0));
}

// Held at the full wait: 40 minutes waited and 30 cut from a job of 60 give 60, not 70. A job that
// never started has 0.
int GetRunningTime(const DBAssignment& job, const DBPlayerAssignment& row) {
    if (!row.time_start) return 0;
    return std::min(row.ad_time + ToInt(MyUtils::MinutesWaited(*row.time_start, job.time_wait)), job.time_wait);
}

bool CanFinish(const DBAssignment& job, const DBPlayerAssignment& row) {
    return GetRunningTime(job, row) >= job.time_wait;
}

// The price shrinks with the time left, and integer division rounds it down: 10 rubies for 60
// minutes with 45 passed is 10 * 15 / 60 = 2. The test for 0 guards the division.
int GetRubyComplete(const DBAssignment& job, const DBPlayerAssignment& row) {
    if (job.time_wait <= 0) return 0;
    return std::max(job.ruby * (job.time_wait - GetRunningTime(job, row)) / job.time_wait, 0);
}

// A negative setting counts as 0, or a video would lengthen the wait.
int GetAdsReduceTime() { return std::max(DBHelper::GetConfigInt(Tuning::MIN_ADS_TIME), 0); }

// The requirement is a share of maxPower: 0.5 of 2000 asks for 1000.
int GetPowerRequire(const DBAssignment& job, float maxPower) {
    return job.requirement ? ToInt(job.requirement->power * maxPower) : 0;
}

std::vector<int> GetSlotClasses(const DBAssignment& job) {
    std::vector<int> classes;
    if (!job.requirement || job.requirement->hero_class.empty()) return classes;
    // A piece that isn't a number still makes a slot, open to any class: "1,x,3" gives 1,
    // kAnyClass, 3.
    for (const auto& slot : Pieces(job.requirement->hero_class, ','))
        classes.push_back(ReadInt(slot).value_or(kAnyClass));
    return classes;
}

// Works on a copy, so the job's own rewards stay unchanged. A formula replaces the fixed gold,
// which serves as the formula to fall back on.
OfferData GetRewards(const DBAssignment& job, int playerLevel) {
    OfferData rewards = job.rewards.value_or(OfferData());
    if (job.gold_func.empty()) return rewards;
    const auto gold = MyUtils::ParseFuncOr(job.gold_func, std::to_string(rewards.gold), {"player_level"});
    rewards.gold = ToInt(gold({double(playerLevel)}));
    return rewards;
}

// ---- the board

List<int> GetListRandomAssignment() {
    std::vector<int> pool, draw;
    for (const auto& job : DBHelper::GetListAssignment()) {
        if (job->type == kDrawn) pool.push_back(job->assignmentId);
        // Put in front, so WithFirstErrand, which fills the second place, leaves a single one of
        // these where it is. The first errand itself matches neither type and is never drawn here.
        if (job->type == kAdJob) draw.insert(draw.begin(), job->assignmentId);
    }
    for (int i = 0; i < kJobsInADraw && !pool.empty(); i++) {
        const auto drawn = pool.begin() + Random::Range(0, static_cast<int>(pool.size()));
        draw.push_back(*drawn);
        // Taking the id out of the pool keeps it from being drawn twice; a pool of fewer than five
        // simply ends the loop early.
        pool.erase(drawn);
    }
    return List<int>(std::move(draw));
}

void DoReloadAssignment(const Action& callback, bool showLoading) {
    if (showLoading) PopupLoading::Show("Loading...");
    // The result isn't looked at: the callback runs after a failure too, so that whoever waits for
    // it can go on.
    APIHelper::GetAssignments(GetListRandomAssignment(), /*shouldReload*/ true, [=](bool, int, const auto*) {
        if (showLoading) PopupLoading::Hide();
        if (callback) callback();
    });
}

void ReloadAssignment(const Action& callback, bool showLoading) {
    if (RoomRules::IsLocked(HomeRoom::Assignment)) return;
    // Read once, so that the frame stored below is the one compared here, even if the next begins
    // in between.
    const Text frame = GetCurrentAssignmentTimeFrame();
    if (GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_ASSIGNMENT_RESET) != frame) {
        DoReloadAssignment(callback, showLoading);
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_ASSIGNMENT_RESET, frame);
    } else if (callback) {
        callback();
    }
}

// Reads another setting than the one ReloadAssignment writes, so a reload alone doesn't mark the
// jobs as seen.
bool CheckResetAssignment() {
    return GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_ASSIGNMENT_TIME_FRAME) !=
           GetCurrentAssignmentTimeFrame();
}

bool HavePendingAssignment() {
    if (!DBHelper::IsRoomBuilt(HomeRoom::Assignment)) return false;
    // Either reason is enough: a board not yet seen, or a running job whose time is over.
    return CheckResetAssignment() || std::ranges::any_of(DBHelper::GetListAssignment(), [](const auto& job) {
               const auto row = DBHelper::GetPlayerAssignmentById(job->assignmentId);
               return isRunning(*row) && CanFinish(*job, *row);
           });
}

void DoRandomItem(const Rows<DBAssignment>& jobs) {
    RandomItemCache& cache = *RandomItemCache::getInstance();
    cache.UpdateMaxLevel();
    for (const auto& job : jobs)
        if (job->rewards && !isRunning(*DBHelper::GetPlayerAssignmentById(job->assignmentId)))
            cache.RandomOffer(*job->rewards);
}

// Jobs without rewards don't count against it, and an empty list gives true.
bool CheckRandomCacheExist(const Rows<DBAssignment>& jobs) {
    return std::ranges::none_of(jobs, [](const auto& job) {
        return job->rewards && RandomItemCache::getInstance()->IsExist(*job->rewards) == CacheStatus::NotCached;
    });
}

}
