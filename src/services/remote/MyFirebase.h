#pragma once
#include "engine/core/Routine.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

struct UserSegmentFilter;
struct ArenaHeroBotConfig;

// Remote configuration. What stands for the service is remote_config.json in the player's folder, an object of values
// by name. Below it count those that the game ships with, in assets/RemoteConfig/, and below these a key's default.
namespace MyFirebase {
inline constexpr char FILE_NAME[] = "remote_config.json";
inline constexpr char TEST_PREFIX[] = "test_";

// A key is one line in the header of its topic, beside this one.
template <class T>
struct Key {
    const char* name; // {platform} and {version} are filled in
    T defaultValue;
    const char* testPrefix = ""; // before the name in a test build
};
using IntKey = Key<int>;
using FloatKey = Key<float>;
using BoolKey = Key<bool>;
using TextKey = Key<const char*>;

Job InitAsync(); // fetches the values; nothing changes yet
void Activate(); // from now on those that have arrived count
// The fetch for a caller that doesn't wait: it is called back on the main thread, also after a failure.
void InitializeFirebaseAndStart(std::function<void()> finishCallback);
void ClearCallback();

Text GetRemoteConfigValue(const TextKey& key); // as it stands: an empty one may switch something off
// A value that is empty or doesn't fit gives way to the key's default, or to the caller's.
Text GetRemoteConfigString(const TextKey& key);
Text GetRemoteConfigString(const TextKey& key, const Text& defaultValue);
int GetRemoteConfigInt(const IntKey& key);
int GetRemoteConfigInt(const IntKey& key, int defaultValue);
float GetRemoteConfigFloat(const FloatKey& key);
bool GetRemoteConfigBoolean(const BoolKey& key); // but an empty one is false

List<Text> GetEnableLanguages(); // codes
Text GetConfigSetName();         // of the configuration tables
bool IsChooseReward();           // the result screens offer a bonus for a video
// A broken one counts as absent: then the built-in one holds.
UserSegmentFilter GetUserSegmentFilter();
ArenaHeroBotConfig GetArenaHeroBotConfig();
}
