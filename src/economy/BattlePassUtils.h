#pragma once
#include "engine/values/Text.h"

namespace BattlePassUtils {
Text GetCurrentBPTaskFrame(const Text& type);     // the period of "daily" or "season" tasks
inline void RecordTask(const Text& /*action*/) {} // the game has no battle pass yet, so nothing is counted
}
