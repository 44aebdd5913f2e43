#pragma once
#include "engine/core/Routine.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

struct UserSegmentFilter;
struct ArenaHeroBotConfig;

// Remote configuration. What stands for the service is a file of the player's folder, remote_config.json: an object of
// values by name. Without it every value is the default that the table in MyFirebase.cpp gives it.
//
// Readers name the plain key; some have "test_" before them in a test build.
namespace MyFirebase {
inline constexpr char FILE_NAME[] = "remote_config.json";

Job InitAsync(); // fetches the values; nothing changes yet
void Activate(); // from now on those that have arrived count
// The fetch for a caller that doesn't wait: it is called back on the main thread, also after a failure.
void InitializeFirebaseAndStart(std::function<void()> finishCallback);
void ClearCallback();

Text GetRemoteConfigValue(const Text& key); // as it stands: an empty one may switch something off
// The caller's default counts where neither the service nor the table has a value that fits.
Text GetRemoteConfigString(const Text& key, const Text& defaultValue);
int GetRemoteConfigInt(const Text& key, int defaultValue);
float GetRemoteConfigFloat(const Text& key, float defaultValue);
bool GetRemoteConfigBoolean(const Text& key, bool defaultValue); // but no value at all is false

List<Text> GetEnableLanguages(); // codes
Text GetConfigSetName();         // of the configuration tables
bool IsChooseReward();           // the result screens offer a bonus for a video
// A broken one counts as absent: then the built-in one holds.
UserSegmentFilter GetUserSegmentFilter();
ArenaHeroBotConfig GetArenaHeroBotConfig();
}
