#pragma once
#include <functional>

#include "engine/values/Text.h"
#include "framework/rules/GameMode.h"

// What is asked of the rules of features that aren't built yet: nothing is counted, nothing is waiting, and nothing is
// there to renew. The reloads of rooms report back only when they did something.

namespace EventUtils {
inline void RecordTask(const Text& /*action*/) {}
inline bool ShouldNoticeEvent() { return false; }
inline void CheckAndReloadEvent(const std::function<void()>& onDone) { onDone(); }
}
namespace BattlePassUtils {
inline void RecordTask(const Text& /*action*/) {}
}
