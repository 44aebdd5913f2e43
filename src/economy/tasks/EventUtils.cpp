/*
 * Answers what the event's screens ask: whether an event runs, which tasks are due, what is locked
 * and what the tokens can buy. The answers are worked out from configuration and player rows at
 * each call, so there is no state here to keep in step. Two preferences outside it hold the frame
 * last seen and the frame last loaded, and both are compared with the current frame's key.
 * Requests go through APIHelper and carry on in a callback.
 */
#include "economy/tasks/EventUtils.h"

#include "backend/operations/TaskOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/tuning/ModeTuning.h"
#include "data/tuning/TaskTuning.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/remote/HomeKeys.h"

namespace EventUtils {

using LanguageUtils::GetLocalizeShort;

// Reckoned in UTC, so the player's time zone doesn't shift the frame.
TimeFrame CurrentFrame() {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::EVENT_TIME_FRAME), Time::UtcNow());
}

Row<DBEvent> GetRunningEvent() {
    const auto running = DBHelper::GetListActiveEvent();
    return running.empty() ? nullptr : running[0];
}
bool HasRunningEvent() { return GetRunningEvent() != nullptr; }

bool CanShowEvent() {
    if (GetRemoteConfigInt(MyFirebase::SHOW_BUTTON_EVENT) <= 0 || !Constants::ENABLE_EVENT) return false;
    const auto save = DBHelper::GetGameData();
    // The level must be above the limit: with a limit of 5, the event shows from level 6.
    return save && save->level > DBHelper::GetConfigInt(Tuning::EVENT_HIDE_LEVEL) && HasRunningEvent();
}

bool ShouldNoticeEvent() {
    if (!Constants::ENABLE_EVENT || !HasRunningEvent()) return false;
    // A frame not yet looked at is reason enough; otherwise a task must be ready to claim or a
    // good affordable.
    if (CheckResetEvent()) return true;
    for (const auto& event : DBHelper::GetListActiveEvent())
        for (const auto& task : TasksOf(event->eventId))
            if (canComplete(ProgressOf(task->action), *task)) return true;
    const auto save = DBHelper::GetGameData();
    return save && ShouldNoticeEventStore(*save);
}

bool CheckResetEvent() {
    return Constants::ENABLE_EVENT &&
           GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_EVENT_TIME_FRAME) != GetCurrentEventFrame();
}

void ReloadEvent(bool showLoading, const Action& onFinish) {
    if (showLoading) PopupLoading::Show("Loading...");
    // The answer's arguments are dropped, so onFinish learns nothing of the result.
    APIHelper::GetPlayerEventTasks([showLoading, onFinish](auto...) {
        if (showLoading) PopupLoading::Hide();
        if (onFinish) onFinish();
    });
}

void CheckAndReloadEvent(const Action& callback) {
    // The key is taken before the request and stored after it. If a new frame begins meanwhile,
    // the old one is marked as loaded and the next call loads again. The callback must not be
    // empty, as it is called unchecked.
    const Text frame = GetCurrentEventFrame();
    if (!Constants::ENABLE_EVENT || GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_LAST_EVENT_RESET) == frame)
        return callback();
    ReloadEvent(/*showLoading*/ true, [frame, callback] {
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_EVENT_RESET, frame);
        callback();
    });
}

// ---- tasks

Rows<DBEventTask> TasksOf(int eventId) {
    return DBHelper::GetListWhere<DBEventTask>([&](const auto& task) { return task.eventId == eventId; });
}
Row<DBPlayerEventTask> ProgressOf(const Text& action) {
    return DBHelper::GetPlayerEventTask(action, GetCurrentEventFrame());
}

void RecordTask(const Text& actions, const Action& NextAction) {
    if (!Constants::ENABLE_EVENT) return;
    APIHelper::RecordEventTask(actions, [NextAction](auto...) {
        if (NextAction) NextAction();
    });
}

bool isComplete(const Row<DBPlayerEventTask>& progress) { return progress && progress->complete; }
// A missing row counts as 0. A task that asks for 5 is due from a count of 5 until its flag is
// set.
bool canComplete(const Row<DBPlayerEventTask>& progress, const DBEventTask& task) {
    return (progress ? progress->count : 0) >= task.count && !isComplete(progress);
}

// Open means not claimed: a task with a full count stays open until its flag is set. The task for
// finishing all is left out, since it would keep the count above 0 until it was claimed itself.
static auto CountOpenTasks(int eventId) {
    return std::ranges::count_if(TasksOf(eventId), [](const auto& task) {
        return task->action != kFinishAll && !isComplete(ProgressOf(task->action));
    });
}
bool CanShowBtnRuby(const DBEventTask& task) {
    return !CanWatchAds(task.go_to) && task.action != kFinishAll && CountOpenTasks(task.eventId) == 1;
}
Price PriceOfPass() { return Price::Ruby(DBHelper::GetConfigInt(Tuning::EVENT_PASS_RUBY)); }

bool CheckFinishAllMission(int eventId) { return CountOpenTasks(eventId) == 0; }
// NextAction waits for the record's answer if no task is open, and runs at once otherwise.
void CheckDoneAllTask(int eventId, const Action& NextAction) {
    if (CheckFinishAllMission(eventId))
        RecordTask(kFinishAll, NextAction);
    else if (NextAction)
        NextAction();
}

static Lock LockOfMode(const Text& mode) {
    const int level = DBHelper::GetConfigInt(Tuning::UNLOCK_LEVEL.Of(mode));
    const auto save = DBHelper::GetGameData();
    // Reaching the level is enough; without a save the mode stays locked.
    if (save && save->level >= level) return {};
    return {true, level, GetLocalizeShort("unlock_at_level") + " " + std::to_string(level)};
}
static Lock LockOfRoom(HomeRoom room) {
    if (DBHelper::IsRoomBuilt(room)) return {};
    const auto config = DBHelper::GetRoomConfigById(static_cast<int>(room));
    // The arena has a fixed name; another room without configuration gets an empty one.
    const Text name = room == HomeRoom::Pvp ? Text("arena") : config ? config->room_name : Text("");
    return {true, 0, GetLocalizeShort("please_unlock_room") + " " + GetLocalizeShort(name)};
}
Lock CheckShowLock(const Text& go_to) {
    if (go_to == "challenge" || go_to == "survival" || go_to == "strike") return LockOfMode(go_to);
    if (go_to == "craft") return LockOfRoom(HomeRoom::Craft);
    if (go_to == "assignment") return LockOfRoom(HomeRoom::Assignment);
    if (go_to == "arena") return LockOfRoom(HomeRoom::Pvp);
    // Any other target is open.
    return {};
}

// ---- the store

Rows<DBEventStore> ListedGoods() {
    return DBHelper::GetListWhere<DBEventStore>(
        [](const auto& good) { return good.type == "token" || IsFeatured(good); });
}
std::optional<TokenPrice> PriceOf(const DBEventStore& good) {
    // Skipping amounts of 0 also keeps AffordableCount from dividing by zero.
    for (const auto& [token, amount] : good.price)
        if (amount > 0) return TokenPrice{token, amount};
    return std::nullopt;
}
int AffordableCount(const DBEventStore& good, const DBGameData& gameData) {
    const auto price = PriceOf(good);
    // Whole purchases only: 25 tokens at 10 each make 2. A good without a price gives 0, so it
    // can't be bought.
    return price ? gameData.GetTokenCount(price->token) / price->amount : 0;
}
bool ShouldNoticeEventStore(const DBGameData& gameData) {
    return std::ranges::any_of(ListedGoods(), [&](const auto& good) { return CanBuy(*good, gameData); });
}

}
