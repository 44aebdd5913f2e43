#pragma once
#include "engine/values/Text.h"

namespace BattlePassUtils {
Text GetCurrentBPTaskFrame(const Text& type); // the period of "daily" or "season" tasks
}
