#pragma once
#include <functional>

#include "data/records/FeatureConfig.h"
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerFeatures.h"
#include "economy/kit/Price.h"
#include "framework/rules/TimeFrames.h"

// An event's tasks earn tokens, and its store takes them. Progress is kept by action and frame: it starts over every
// few hours, and two events at once would share it.
namespace EventUtils {
using Action = std::function<void()>;
inline constexpr char kFinishAll[] = "finish_all_event_mission", kWatchAds[] = "event_watch_ads";

TimeFrame CurrentFrame();
inline Text GetCurrentEventFrame() { return CurrentFrame().key; }
Row<DBEvent> GetRunningEvent(); // the first, or none
bool HasRunningEvent();
bool CanShowEvent(); // one is running, and this player may see it
bool ShouldNoticeEvent();
bool CheckResetEvent(); // the player hasn't looked at this frame yet
void ReloadEvent(bool showLoading, const Action& onFinish);
void CheckAndReloadEvent(const Action& callback); // once in a frame

// ---- tasks
Rows<DBEventTask> TasksOf(int eventId);
Row<DBPlayerEventTask> ProgressOf(const Text& action);
void RecordTask(const Text& actions, const Action& NextAction = nullptr); // with commas between them
bool isComplete(const Row<DBPlayerEventTask>& progress);
bool canComplete(const Row<DBPlayerEventTask>& progress, const DBEventTask& task);
inline bool CanWatchAds(const Text& go_to) { return go_to == "watch_ads"; }
bool CanShowBtnRuby(const DBEventTask& task); // only the last open task can be bought
Price PriceOfPass();                          // of one step
bool CheckFinishAllMission(int eventId);
void CheckDoneAllTask(int eventId, const Action& NextAction);

struct Lock {
    bool isLocked = false;
    int level = 0;
    Text message;
};
Lock CheckShowLock(const Text& go_to);

// ---- the store
Rows<DBEventStore> ListedGoods();
inline bool IsFeatured(const DBEventStore& good) { return good.type == "special"; }
struct TokenPrice {
    Text token;
    int amount = 0;
};
std::optional<TokenPrice> PriceOf(const DBEventStore& good); // its first entry above 0, which alone decides
int AffordableCount(const DBEventStore& good, const DBGameData& gameData);
inline bool CanBuy(const DBEventStore& good, const DBGameData& gameData) { return AffordableCount(good, gameData) > 0; }
bool ShouldNoticeEventStore(const DBGameData& gameData);
}
