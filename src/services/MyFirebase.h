#pragma once
#include "engine/core/Routine.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

// Remote configuration. What stands for the service is a file of the player's folder, remote_config.json: an object of
// values by name. Without it every value is the default.
namespace MyFirebase {
inline constexpr char FILE_NAME[] = "remote_config.json";

Job InitAsync(); // fetches the values; nothing changes yet
void Activate(); // from now on those that have arrived count

Text GetRemoteConfigString(const Text& key, const Text& defaultValue);
int GetRemoteConfigInt(const Text& key, int defaultValue);
List<Text> GetEnableLanguages(); // codes
Text GetConfigSetName();         // of the configuration tables
}
