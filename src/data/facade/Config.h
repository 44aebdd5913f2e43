#pragma once
#include <memory>
#include <string_view>
#include <utility>

#include "data/tuning/Key.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

struct DBGameConfig;

// Tuning values. The default counts for an absent row, and for a number also when its text is none.
namespace DBHelper {
Text GetConfigString(const Tuning::TextKey& key);
int GetConfigInt(const Tuning::IntKey& key);
float GetConfigFloat(const Tuning::FloatKey& key);

// For names that come from data.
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
float GetConfigNumber(const Tuning::TextKey& key, int index); // outside of the list: the last one
}
