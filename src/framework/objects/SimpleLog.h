#pragma once
#include "engine/json/Json.h"
#include "engine/values/Number.h"
#include "framework/settings/Constants.h"

// The game's own tracing: silent unless this is a test build or a tester switched it on. Nothing is converted to text
// before that is known.
namespace SimpleLog {

inline bool IsOn() { return Constants::TEST_MODE || Constants::SHOW_LOG; }

template <class T>
std::string TextOf(const T& value) {
    if constexpr (std::is_same_v<T, Text>)
        return value.IsNull() ? "null" : std::string(value);
    else if constexpr (std::is_same_v<T, bool>)
        return value ? "true" : "false";
    else if constexpr (std::is_enum_v<T>)
        return std::to_string(static_cast<long long>(value));
    else if constexpr (std::is_floating_point_v<T>)
        return ToText(value);
    else if constexpr (std::is_integral_v<T>)
        return std::to_string(value);
    else if constexpr (std::is_same_v<T, DateTime>)
        return value.ToColumn();
    else if constexpr (requires { std::string_view(value); })
        return std::string(std::string_view(value));
    else
        return value ? TextOf(*value) : "null"; // what may be missing
}
inline std::string TextOf(const char* value) { return value ? value : "null"; }
inline std::string TextOf(std::nullptr_t) { return "null"; }

// One value stands alone; of several, each is followed by a blank.
template <class... T>
std::string Line(const T&... values) {
    return ((TextOf(values) + (sizeof...(T) > 1 ? " " : "")) + ...);
}

template <class... T>
void Log(const T&... values) {
    if (IsOn()) ::Log::Info(Line(values...));
}
template <class... T>
void LogWarning(const T&... values) {
    if (IsOn()) ::Log::Warning(Line(values...));
}
template <class... T>
void LogError(const T&... values) {
    if (IsOn()) ::Log::Error(Line(values...));
}
template <class T>
void LogObject(const T& object) {
    if (IsOn()) ::Log::Info(json::ToText(object));
}
template <class V>
void LogEvent(const Text& eventName, const Map<Text, V>& data) {
    if (!IsOn()) return;
    std::string line = "TRACKING: Log event:" + eventName + " ----> ";
    for (const auto& item : data) line += item.key + ":" + TextOf(item.value) + "|";
    ::Log::Info(line);
}

}
