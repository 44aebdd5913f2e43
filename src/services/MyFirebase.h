#pragma once
#include "engine/values/List.h"
#include "engine/values/Text.h"

// Remote configuration.
namespace MyFirebase {
Text GetRemoteConfigString(const Text& key, const Text& defaultValue);
int GetRemoteConfigInt(const Text& key, int defaultValue);
List<Text> GetEnableLanguages(); // codes
}
