#pragma once
#include <functional>

#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"
#include "framework/rules/TimeFrames.h"

// Timed jobs for heroes. Each frame draws new ones; those that run stay.
namespace AssignmentUtils {
using Action = std::function<void()>;

constexpr int kDrawn = 0, kAdJob = 1, kFirstErrand = 3; // a job's type
constexpr int kIdle = 0, kRunning = 1, kFinished = 2;   // the status of the player's row
constexpr int kAnyClass = -1;

TimeFrame GetTimeFrame(DateTime time);
Text GetCurrentAssignmentTimeFrame();

// ---- one job
inline bool isRunning(const DBPlayerAssignment& row) { return row.status == kRunning; }
bool isFree(const DBPlayerAssignment& row);
bool CanShow(const DBAssignment& job, const DBPlayerAssignment& row, const DBPlayerAssignmentData* board);
int GetRunningTime(const DBAssignment& job, const DBPlayerAssignment& row); // minutes, with what videos cut
bool CanFinish(const DBAssignment& job, const DBPlayerAssignment& row);
int GetRubyComplete(const DBAssignment& job, const DBPlayerAssignment& row);
int GetAdsReduceTime(); // minutes
int GetPowerRequire(const DBAssignment& job, float maxPower);
std::vector<int> GetSlotClasses(const DBAssignment& job); // one for each hero that it needs
OfferData GetRewards(const DBAssignment& job, int playerLevel);

// ---- the board
List<int> GetListRandomAssignment();
void DoReloadAssignment(const Action& callback, bool showLoading = false);
void ReloadAssignment(const Action& callback, bool showLoading = false); // once a frame; no room, no callback
bool CheckResetAssignment();                                             // the player hasn't seen this frame's jobs
bool HavePendingAssignment();
void DoRandomItem(const Rows<DBAssignment>& jobs); // a running job keeps its items
bool CheckRandomCacheExist(const Rows<DBAssignment>& jobs);
}
