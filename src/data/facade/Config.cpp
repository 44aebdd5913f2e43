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

int GetVersionInt(const Text& name, int defaultValue) {
    const auto row = DBService::GetConfigVersion(name);
    return row ? row->version : defaultValue;
}

}
