#pragma once
#include "engine/core/Log.h"

// The testers' panel of a cheat build, which the game doesn't have yet.
namespace UITestGame {
inline void Show() { Log::Warning("The testers' panel isn't built yet"); }
}
