#include "data/facade/Config.h"

#include "data/store/DBQueries.h"
#include "engine/values/Number.h"

namespace DBHelper {

Text GetConfigString(std::string_view name, Text defaultValue) {
    const auto row = DBQueries::GetGameConfigByName(Text(name));
    return row ? row->value : std::move(defaultValue);
}
int GetConfigInt(std::string_view name, int defaultValue) {
    return ReadInt(GetConfigString(name, nullptr)).value_or(defaultValue);
}
float GetConfigFloat(std::string_view name, float defaultValue) {
    return static_cast<float>(ReadReal(GetConfigString(name, nullptr)).value_or(defaultValue));
}

}
