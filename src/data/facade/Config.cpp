/*
 * Reads settings by name from the configuration rows, as text or numbers, with a default for what
 * is missing. The number readers build on the text reader, and the overloads for tuning keys pass
 * on the key's name and default. The pairs also tell whether a value was found.
 */
#include "data/facade/Config.h"

#include "data/facade/Rows.h"
#include "engine/values/Number.h"

namespace DBHelper {

std::shared_ptr<DBGameConfig> GetGameConfigByName(std::string_view name) {
    return GetFirstWhere<DBGameConfig>([&](const DBGameConfig& row) { return row.name == name; });
}

std::pair<bool, Text> GetGameConfigString(std::string_view name, Text defaultValue) {
    const auto row = GetGameConfigByName(name);
    return {row != nullptr, row ? row->value : std::move(defaultValue)};
}
std::pair<bool, int> GetGameConfigInt(std::string_view name, int defaultValue) {
    // Null stands in for a missing row, so that the caller's default is used only after the
    // parsing, for missing and unreadable values alike.
    const auto value = ReadInt(GetConfigString(name, nullptr));
    return {value.has_value(), value.value_or(defaultValue)};
}
std::pair<bool, float> GetGameConfigFloat(std::string_view name, float defaultValue) {
    const auto value = ReadReal(GetConfigString(name, nullptr));
    return {value.has_value(), static_cast<float>(value.value_or(defaultValue))};
}

Text GetConfigString(std::string_view name, Text defaultValue) {
    return GetGameConfigString(name, std::move(defaultValue)).second;
}
int GetConfigInt(std::string_view name, int defaultValue) { return GetGameConfigInt(name, defaultValue).second; }
float GetConfigFloat(std::string_view name, float defaultValue) {
    return GetGameConfigFloat(name, defaultValue).second;
}

Text GetConfigString(const Tuning::TextKey& key) { return GetConfigString(key.Name(), key.defaultValue); }
int GetConfigInt(const Tuning::IntKey& key) { return GetConfigInt(key.Name(), key.defaultValue); }
float GetConfigFloat(const Tuning::FloatKey& key) { return GetConfigFloat(key.Name(), key.defaultValue); }

int GetVersionInt(const Text& name, int defaultValue) {
    // Versions come from their own lookup, not from the configuration rows above.
    const auto row = DBService::GetConfigVersion(name);
    return row ? row->version : defaultValue;
}

List<float> ReadNumbers(const Text& list) {
    auto numbers = List<float>::Empty();
    // An unreadable piece counts as 0 to keep the positions: "1.5|x|3" gives 1.5, 0, 3.
    for (const auto& piece : Pieces(list, '|')) numbers.Add(static_cast<float>(ReadReal(piece).value_or(0)));
    return numbers;
}
float GetConfigNumber(const Tuning::TextKey& key, int index) {
    const List<float> numbers = ReadNumbers(GetConfigString(key));
    if (index >= 0 && index < numbers.Count()) return numbers[static_cast<std::size_t>(index)];
    // Past the end, the last number is used and the gap is logged. A negative index asks for the
    // last number without a log entry.
    if (index >= 0) Log::Caught("configuration", key.Name() + " has no entry " + std::to_string(index));
    return numbers.back();
}

}
