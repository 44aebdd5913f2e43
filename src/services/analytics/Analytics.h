#pragma once
#include "engine/json/Json.h"

// What stands for the analytics service: each message is a line of analytics.log in the player's folder, in the order
// of the calls. They are written on another thread. Without a world nothing is told.
namespace Analytics {
inline constexpr char FILE_NAME[] = "analytics.log";

void LogEvent(const Text& name, const json::Node& parameters);
template <class V>
json::Node Parameters(const Map<Text, V>& data) {
    json::Node parameters = json::Node::Object();
    for (const auto& [name, value] : data) parameters.Set(name, value);
    return parameters;
}

void SetUserProperty(const Text& name, const Text& value); // told when it changes
void SetUserId(const Text& id);
Text GetUserProperty(const Text& name); // null when it was never set
void Flush();                           // waits until everything is written
}
