#pragma once
#include <string_view>

#include "engine/values/Text.h"

// Tuning values by name. The default is the caller's: for an absent row, and for a number also when its text is none.
namespace DBHelper {
Text GetConfigString(std::string_view name, Text defaultValue);
int GetConfigInt(std::string_view name, int defaultValue);
float GetConfigFloat(std::string_view name, float defaultValue);
}
