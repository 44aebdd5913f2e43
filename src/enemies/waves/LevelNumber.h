#pragma once
#include "engine/json/Json.h"

// A place, size, time or count of a level. Levels may be downloaded, and neither the physics nor a sum can take every
// number.
constexpr int kLargestLevelNumber = 10'000;

inline float LevelNumber(const json::Node& node, float otherwise = 0) {
    const double value = node.AsDouble(otherwise), most = kLargestLevelNumber;
    return std::isnan(value) ? otherwise : static_cast<float>(std::clamp(value, -most, most));
}
