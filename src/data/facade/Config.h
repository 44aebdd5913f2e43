#pragma once
#include <memory>
#include <string_view>
#include <utility>

#include "engine/values/List.h"
#include "engine/values/Text.h"

struct DBGameConfig;

// Tuning values by name. The default is the caller's: for an absent row, and for a number also when its text is none.
namespace DBHelper {
std::shared_ptr<DBGameConfig> GetGameConfigByName(std::string_view name);
Text GetConfigString(std::string_view name, Text defaultValue);
int GetConfigInt(std::string_view name, int defaultValue);
float GetConfigFloat(std::string_view name, float defaultValue);

// The same, and whether the value is a configured one.
std::pair<bool, Text> GetGameConfigString(std::string_view name, Text defaultValue);
std::pair<bool, int> GetGameConfigInt(std::string_view name, int defaultValue);
std::pair<bool, float> GetGameConfigFloat(std::string_view name, float defaultValue);

int GetVersionInt(const Text& name, int defaultValue); // of a configuration table

// Lists such as "2|5|10"; a piece that is no number counts 0.
List<float> ReadNumbers(const Text& list);
float GetConfigNumber(std::string_view name, Text defaultValue, int index); // outside of the list: the last one
}
