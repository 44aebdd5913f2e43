/*
 * Logs the asked-for code as a warning and answers false; neither callback runs.
 */
#include "ingame/TutorialMgr.h"

#include "framework/SimpleLog.h"

namespace TutorialMgr {
bool ShowTutorial(const Text& nameCode, std::function<void()>, std::function<void()>, bool) {
    SimpleLog::LogWarning("There is no tutorial yet:", nameCode);
    return false;
}
}
