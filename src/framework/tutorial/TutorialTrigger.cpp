#include "framework/tutorial/TutorialTrigger.h"

#include "data/facade/Texts.h"
#include "engine/core/World.h"
#include "engine/values/Case.h"
#include "framework/tutorial/TutorialMgr.h"

namespace {

struct Pending {
    Text pending_home_trigger = "", pending_mission_scene_trigger = "";
};
Pending& State() { return World::Get().Module<Pending>(); }

bool Refuse() { // what was set up for the tutorial goes with it
    TutorialMgr::SetupCallback(nullptr, nullptr);
    return false;
}

bool TriggerPending(Text& pending) {
    const Text trigger = std::exchange(pending, "");
    return trigger.empty() ? Refuse() : TutorialTrigger::Trigger(trigger);
}

// "_1_4_hard"; empty for a mission that is none of the story.
std::string Suffix(const TutorialTrigger::Mission& mission) {
    const auto* story = dynamic_cast<const MissionStoryModeModel*>(mission.get());
    if (!story) return "";
    return "_" + std::to_string(story->m_ActId) + "_" + std::to_string(story->m_Number) +
           (story->m_Difficulty == MissionDifficulty::Normal ? "_normal" : "_hard");
}

}

bool TutorialTrigger::Trigger(const Text& triggerOrigin) {
    const auto tutorial = DBHelper::GetTutorialByTrigger(ToLower(triggerOrigin));
    if (!tutorial || (!tutorial->repeat && TutorialMgr::IsTutorialOpened(tutorial->name_code))) return Refuse();
    return TutorialMgr::ShowTutorial(tutorial->name_code);
}
bool TutorialTrigger::IsTutorialOpened(const Text& triggerOrigin) {
    const auto tutorial = DBHelper::GetTutorialByTrigger(ToLower(triggerOrigin));
    return tutorial && TutorialMgr::IsTutorialOpened(tutorial->name_code);
}

bool TutorialTrigger::TriggerSceneToHome(const Text& sceneName, int playerLevel) {
    return sceneName.empty() ? Refuse() : Trigger(sceneName + "_to_home_" + std::to_string(playerLevel));
}
bool TutorialTrigger::TriggerSurvivalLoadDone(int playerLevel) {
    return Trigger("survival_load_" + std::to_string(playerLevel));
}
bool TutorialTrigger::TriggerStrikeLoadDone(int playerLevel) {
    return Trigger("strike_load_" + std::to_string(playerLevel));
}
bool TutorialTrigger::TriggerAssignmentLoadDone(int playerLevel) {
    return Trigger("assignment_load_" + std::to_string(playerLevel));
}
bool TutorialTrigger::TriggerUnlockRoom(int roomId, int justUnlockRoom) {
    return roomId == justUnlockRoom ? Trigger("open_unlock_room_" + std::to_string(roomId)) : Refuse();
}

bool TutorialTrigger::TriggerActionOnMission(const Text& action, const Mission& mission) {
    const std::string suffix = Suffix(mission);
    return suffix.empty() ? Refuse() : Trigger(action + suffix);
}

void TutorialTrigger::SaveHomeRewardTrigger(const Mission& mission) {
    const std::string suffix = Suffix(mission);
    if (suffix.empty()) return;
    State().pending_home_trigger = "home_get_reward" + suffix;
    State().pending_mission_scene_trigger = "mission_get_reward" + suffix;
}
void TutorialTrigger::SuggestHomeTrigger(const Text& trigger) {
    if (State().pending_home_trigger.empty()) State().pending_home_trigger = trigger;
}
Text& TutorialTrigger::PendingHomeTrigger() { return State().pending_home_trigger; }

bool TutorialTrigger::TriggerHome() { return TriggerPending(State().pending_home_trigger); }
bool TutorialTrigger::TriggerMissionScene() { return TriggerPending(State().pending_mission_scene_trigger); }
