/*
 * Accepts a name only when it is not empty, holds no run of two dots and each character is on the
 * list.
 */
#include "framework/assets/AssetNames.h"

#include <algorithm>

bool AssetNames::IsSafe(const Text& name) {
    const auto isAllowed = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-' ||
               c == '.';
    };
    return !name.empty() && name != "." && name.find("..") == Text::npos &&
           std::all_of(name.begin(), name.end(), isAllowed);
}
