#pragma once
#include "data/models/MissionModel.h"

// Moments of the game that a tutorial may wait for. Each answers whether one shows now; then `onStart` has run, and
// `onFinish` runs at its end.
namespace TutorialTrigger {
bool TriggerMeetBoss(const Text& boss, const Shared<MissionModel>& mission, std::function<void()> onStart,
                     std::function<void()> onFinish);
}
