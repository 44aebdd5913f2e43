/*
 * Asks TutorialMgr for a tutorial coded by prefix and boss name. Without a mission it answers
 * false and drops both callbacks.
 */
#include "ingame/TutorialTrigger.h"

#include "ingame/TutorialMgr.h"

bool TutorialTrigger::TriggerMeetBoss(const Text& boss, const Shared<MissionModel>& mission,
                                      std::function<void()> onStart, std::function<void()> onFinish) {
    return mission && TutorialMgr::ShowTutorial("meet_boss_" + boss, std::move(onStart), std::move(onFinish),
                                                /*checkAction*/ true);
}
