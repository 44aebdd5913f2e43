#pragma once
#include <functional>

#include "engine/values/Text.h"

// Shows the tutorials of the tables, one at a time.
namespace TutorialMgr {
// Whether it is shown now. Then `onStart` has run, and `onFinish` runs at its end.
bool ShowTutorial(const Text& nameCode, std::function<void()> onStart, std::function<void()> onFinish,
                  bool checkAction);
}
