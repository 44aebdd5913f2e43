#pragma once
#include <functional>

// Brings the configuration tables up to the backend's versions: all that changed, or none.
namespace APIHelper {
void UpdateStarterTables(); // to those of this build, where the backend hasn't delivered its own
bool IsNeedUpdateVersion(); // no version is known yet
void UpdateGameVersion(std::function<void(bool ok)> onFinish);
void UpdateLowPriorityConfig(); // error texts, tutorials, languages
}
