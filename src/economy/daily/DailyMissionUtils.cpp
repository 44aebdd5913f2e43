/*
 * Decides which daily missions are on offer, how far each has come, what it pays, and which player
 * actions count towards it. The time frame's index picks the set, and its key selects the player's
 * rows. The Record functions turn an action into a key and send it through APIHelper to be
 * counted; the progress checks later match those keys against each task's pattern. Counters also
 * carry the mission's reset count, so a reset starts a fresh round without touching old rows.
 */
#include "economy/daily/DailyMissionUtils.h"

#include "backend/operations/TaskOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rooms.h"
#include "data/tuning/DailyTuning.h"
#include "economy/items/RandomItemCache.h"
#include "economy/rooms/RoomRules.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace DailyMissionUtils {
namespace {

// GetCurrentMissions derives the ids from these two numbers, so the sets must lie in the table as
// ids 1 to 7, 8 to 14 and 15 to 21.
constexpr int kSets = 3, kMissionsInASet = 7;
constexpr char kWinStreak[] = "winstreak";

// Rows of the tables: the missions whose resets tell under which count a key is stored.
enum MissionId {
    WinningStreak = 1,
    AtTheWorkbench,
    IntoTheRing,
    BetterTools,
    QuickRaid,
    ScrapCollector,
    AllInADaysWork,
    // Names without a number go on from the one above, so AllInADaysWork is 7 and WhatsInside is
    // 12. A name put in between would shift those after it away from their table rows.
    Daredevil = 9,
    WorkForOthers = 11,
    WhatsInside,
    UnderTheCounter,
    TrainingDay = 17
};

// Both sides must have the same number of parts, as a * stands for exactly one. "craftgear_*_3_*"
// matches "craftgear_2_3_1", but "craftgear_*" doesn't.
bool Matches(const Text& pattern, const Text& key) {
    return std::ranges::equal(Pieces(pattern, '_'), Pieces(key, '_'),
                              [](const auto& wanted, const auto& part) { return wanted == "*" || wanted == part; });
}

// Key("craftgear", {2, 3, 1}) gives "craftgear_2_3_1". The order of the parts must agree with the
// patterns in the task table.
Text Key(std::string action, std::initializer_list<int> parts) {
    for (const int part : parts) action += "_" + std::to_string(part);
    return action;
}

// An empty formula means that the mission pays nothing of this kind.
int AtLevel(const Text& formula, int level) {
    if (formula.empty()) return 0;
    return ToInt(MyUtils::ParseFuncOr(formula, "0", {"player_level"})({double(level)}));
}

}

TimeFrame GetTimeFrame() {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::DAILY_MISSION_TIME_FRAME), Time::UtcNow());
}

Row<DBDailyMission> GetMission(int dailyMissionId) {
    for (const auto& mission : DBHelper::GetListDailyMissions())
        if (mission->dailyMissionId == dailyMissionId) return mission;
    return nullptr;
}

Rows<DBDailyMission> GetCurrentMissions() {
    auto current = Rows<DBDailyMission>::Empty();
    const auto save = DBHelper::GetGameData();
    if (!save) return current;
    // Frame index 4 gives 4 % 3 = 1, so first is 1 * 7 + 1 = 8 and the set runs from 8 to 14.
    const int first = GetTimeFrame().index % kSets * kMissionsInASet + 1;
    for (const auto& mission : DBHelper::GetListDailyMissions()) {
        const bool isInSet = first <= mission->dailyMissionId && mission->dailyMissionId < first + kMissionsInASet;
        if (isInSet && mission->require_level <= save->level) current.Add(mission);
    }
    return current;
}

// ---- progress

TaskProgress CheckCompleteTask(const DBDailyMissionTask& task, const Counters& playerListTask, int resetCount) {
    // Several counters can feed one task, since a pattern may match many keys. With a target of 5
    // and counters of 2 and 4, remaining goes to 3, then to -1, and is reported as 0 and done.
    int remaining = task.count;
    for (const auto& counter : playerListTask) {
        // Counters from before a reset carry a lower reset count and are left out here.
        if (counter->reset_count != resetCount || !Matches(task.action, counter->action)) continue;
        remaining -= counter->count;
        if (remaining <= 0) return {.remaining = 0, .isDone = true};
    }
    return {.remaining = remaining, .isDone = remaining <= 0};
}

MissionProgress CheckCanCompleteMission(const Rows<DBDailyMissionTask>& listTask, const Counters& playerListTask,
                                        int resetCount) {
    const auto isDone = [&](const auto& task) { return CheckCompleteTask(*task, playerListTask, resetCount).isDone; };
    // A mission without tasks counts as all done, because 0 equals 0.
    const int done = static_cast<int>(std::ranges::count_if(listTask, isDone));
    return {.isAllDone = done == listTask.Count(), .doneCount = done};
}

// With a max_reset of 2, a completed mission can be reset at counts 0 and 1, and is finished for
// the frame at 2.
bool CanReset(const DBPlayerDailyMission& playerDM, const DBDailyMission& dailyMission) {
    return playerDM.complete && playerDM.reset_count < dailyMission.max_reset;
}

State GetState(const DBDailyMission& mission, const Text& frame) {
    const auto own = DBHelper::GetPlayerDailyMission(mission.dailyMissionId, frame);
    // Completion is tested before progress: the counters of a claimed mission still meet their
    // targets, and would otherwise make it claimable again.
    if (own->complete) return CanReset(*own, mission) ? State::Resettable : State::Finished;
    const auto progress = CheckCanCompleteMission(DBHelper::GetListDailyMissionTasks(mission.dailyMissionId),
                                                  DBHelper::GetListPlayerDailyMissionTasks(frame), own->reset_count);
    return progress.isAllDone ? State::Claimable : State::InProgress;
}

// The frame is read once, so all missions are judged against the same one. Missions above the
// player's level aren't in the list and don't hold this up.
bool CheckFinishAllMission() {
    return std::ranges::all_of(GetCurrentMissions(), [frame = GetCurrentDailyFrame()](const auto& mission) {
        const auto tasks = DBHelper::GetListDailyMissionTasks(mission->dailyMissionId);
        // The mission that asks for all the others is left out, or it would wait for its own
        // completion. It is known by its first task alone, so that action must stand first.
        if (tasks.empty() || tasks[0]->action == kFinishAll) return true;
        return DBHelper::GetPlayerDailyMission(mission->dailyMissionId, frame)->complete;
    });
}

bool CheckCanNoticeMisison() {
    return std::ranges::any_of(GetCurrentMissions(), [frame = GetCurrentDailyFrame()](const auto& mission) {
        return GetState(*mission, frame) == State::Claimable;
    });
}

// ---- rewards

int GetGoldReward(const DBDailyMission& mission, int level) { return AtLevel(mission.gold_reward_func, level); }

// The formulas add to a copy of the fixed rewards, so the table's row keeps its values. A fixed
// 100 gold and a formula giving 50 pay 150.
OfferData GetRewards(const DBDailyMission& mission, int level) {
    OfferData rewards = mission.rewards.value_or(OfferData());
    rewards.gold += GetGoldReward(mission, level);
    rewards.material += AtLevel(mission.material_reward_func, level);
    return rewards;
}

void DoRandomItem(const Rows<DBDailyMission>& missions) {
    // The cache's top level is brought up to date before the draws. The overload for a single
    // mission doesn't do this itself.
    RandomItemCache::getInstance()->UpdateMaxLevel();
    for (const auto& mission : missions) DoRandomItem(*mission);
}

void DoRandomItem(const DBDailyMission& mission) {
    if (mission.rewards) RandomItemCache::getInstance()->RandomOffer(*mission.rewards);
}

// Missions without fixed rewards need no draw and are passed over. Only NotCached counts as
// missing, and an empty list gives true.
bool CheckRandomCacheExist(const Rows<DBDailyMission>& missions) {
    return std::ranges::none_of(missions, [](const auto& mission) {
        return mission->rewards && RandomItemCache::getInstance()->IsExist(*mission->rewards) == CacheStatus::NotCached;
    });
}

void ReloadDailyMission(bool showLoading, const Action& onFinish) {
    if (showLoading) PopupLoading::Show("Loading Daily Mission...");
    // Draws for every mission in the table, not just the current set. All of it runs before the
    // function returns, with onFinish last.
    DoRandomItem(DBHelper::GetListDailyMissions());
    if (showLoading) PopupLoading::Hide();
    if (onFinish) onFinish();
}

void CheckAndReloadDailyMisison(const Action& callback) {
    if (RoomRules::IsLocked(HomeRoom::DailyMission)) return;
    // The frame is stored only after the draws, so an interrupted reload is tried again next time.
    // The lambda may hold it by reference because ReloadDailyMission calls it before returning; a
    // deferred call would need a copy.
    const Text frame = GetCurrentDailyFrame();
    if (GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_DAILY_MISSION_RESET) != frame)
        ReloadDailyMission(/*showLoading*/ false,
                           [&] { GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_DAILY_MISSION_RESET, frame); });
    if (callback) callback();
}

// ---- what counts

void RecordTask(const Text& action, int dailyMissionId, int count, const Action& NextAction) {
    // Without the room nothing is counted, and NextAction isn't called either.
    if (!DBHelper::IsRoomBuilt(HomeRoom::DailyMission)) return;
    // NextAction is captured by value so that it outlives this call. The answer's arguments are
    // ignored, so it runs whether or not the request succeeded.
    APIHelper::RecordTask(action, dailyMissionId, count, [NextAction](bool, int, const RecordTaskResponse*) {
        if (NextAction) NextAction();
    });
}

// Act 1, number 5, difficulty 0 and 3 stars are counted as "playstorymode_1_5_0_3", so a task can
// ask for any of the four or leave it open with a *.
void RecordMissionComplete(int act, int num, MissionDifficulty difficult, int star) {
    RecordTask(Key("playstorymode", {act, num, static_cast<int>(difficult), star}), WinningStreak);
}
void RecordWinStreak() { RecordTask(kWinStreak, WinningStreak); }
void RecordCraftGear(int gearClass, int rarity, int slot) {
    RecordTask(Key("craftgear", {gearClass, rarity, slot}), AtTheWorkbench);
}
void RecordPlayArena() { RecordTask("play_arena", IntoTheRing); }
void RecordUpgradeGear(const Text& gearId) { RecordTask("upgradegear_" + gearId, BetterTools); }
void RecordStrikeStart(int num) { RecordTask(Key("playstrike", {num}), QuickRaid); }
// Adds the amount gained rather than 1, so the task's target is an amount of material.
void RecordGainMaterial(int count) { RecordTask("gainmaterial", ScrapCollector, count); }
void RecordFinishAllDailyMission(const Action& NextAction) { RecordTask(kFinishAll, AllInADaysWork, 1, NextAction); }
void RecordChallengeStart(int act, int num) { RecordTask(Key("playchallenge", {act, num}), Daredevil); }
void RecordAssignmentStart(int num) { RecordTask(Key("playassignment", {num}), WorkForOthers); }
void RecordOpenChest(const Text& chestType, int count) { RecordTask("openchest_" + chestType, WhatsInside, count); }
void RecordPurchaseBlackMarket() { RecordTask("purchaseblackmarket", UnderTheCounter); }
void RecordTrainingHero(int heroClass) { RecordTask(Key("traininghero", {heroClass}), TrainingDay); }

void ResetWinStreak() {
    const auto tasks = DBHelper::GetListDailyMissionTasks(WinningStreak);
    if (tasks.empty()) return;
    const Text frame = GetCurrentDailyFrame();
    // The counter is looked up under the current reset count, so only the streak of this round is
    // touched.
    const int resets = DBHelper::GetPlayerDailyMission(WinningStreak, frame)->reset_count;
    const auto streak = DBHelper::GetListPlayerDailyMissionTaskById(kWinStreak, resets, frame);
    // With a target of 3, a streak of 2 falls back to 0, while one of 3 stays and the mission can
    // still be claimed after a loss.
    if (streak->count < tasks[0]->count) streak->count = 0;
    DBService::AddNewItem(streak);
}

}
