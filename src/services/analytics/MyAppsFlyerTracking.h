#pragma once
#include "engine/values/Map.h"
#include "engine/values/Text.h"

// The second attribution service. On this machine its events are lines of the analytics.
namespace MyAppsFlyerTracking {
void LogEvent(const Text& eventName, const Map<Text, Text>& eventData = nullptr);
}
