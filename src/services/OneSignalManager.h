#pragma once
#include "engine/values/Text.h"

// Push notifications. This build has no service for them, so nothing is told and nothing comes.
namespace OneSignalManager {
inline void Init() {}
inline void SetUserID(const Text& /*userID*/) {}
inline void SendTag(const Text& /*tagName*/, const Text& /*value*/) {}
}
