/*
 * Turns moments of the game into trigger names and asks TutorialMgr for the tutorial listed under
 * them. A trigger that finds nothing new to show ends in Refuse, which clears the callbacks set up
 * beforehand so they can't go to a later tutorial. Two triggers, for the home and the mission
 * scene, wait in the module state until their screen takes them.
 */
#include "framework/tutorial/TutorialTrigger.h"

#include "data/facade/Texts.h"
#include "engine/core/World.h"
#include "engine/values/Case.h"
#include "framework/settings/GamePlayerPrefs.h"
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

// What that moment has to say, unless the player has heard it.
Row<DBTutorial> FindTutorial(const Text& triggerOrigin) {
    // Lowered before the lookup, so the capitals in a scene name or action make no difference.
    const auto tutorial = DBHelper::GetTutorialByTrigger(ToLower(triggerOrigin));
    // A tutorial marked repeat is found again however often it was seen.
    const bool isKnown = tutorial && !tutorial->repeat && TutorialMgr::IsTutorialOpened(tutorial->name_code);
    return isKnown ? nullptr : tutorial;
}

bool TriggerPending(Text& pending) {
    // Emptied before it is tried, so a pending trigger gets one chance, even if nothing shows.
    const Text trigger = std::exchange(pending, "");
    return trigger.empty() ? Refuse() : TutorialTrigger::Trigger(trigger);
}

// Walks down to the nearest level with something unheard. At level 5, with only survival_load_3
// left, it passes 5 and 4 and stops at 3. Level 1 is not looked up in the loop; Trigger decides
// about it.
bool TriggerUpTo(const std::string& occasion, int playerLevel) {
    int level = playerLevel;
    while (level > 1 && !FindTutorial(occasion + std::to_string(level))) level--;
    return TutorialTrigger::Trigger(occasion + std::to_string(level));
}

// "_1_4_hard"; empty for a mission that is none of the story.
std::string Suffix(const TutorialTrigger::Mission& mission) {
    // A null mission fails the cast too and gives the empty suffix.
    const auto* story = dynamic_cast<const MissionStoryModeModel*>(mission.get());
    if (!story) return "";
    return "_" + std::to_string(story->m_ActId) + "_" + std::to_string(story->m_Number) +
           (story->m_Difficulty == MissionDifficulty::Normal ? "_normal" : "_hard");
}

}

bool TutorialTrigger::Trigger(const Text& triggerOrigin) {
    const auto tutorial = FindTutorial(triggerOrigin);
    return tutorial ? TutorialMgr::ShowTutorial(tutorial->name_code) : Refuse();
}
bool TutorialTrigger::IsTutorialOpened(const Text& triggerOrigin) {
    // Asks for the seen mark alone, so a repeating tutorial counts as opened here although
    // FindTutorial still returns it.
    const auto tutorial = DBHelper::GetTutorialByTrigger(ToLower(triggerOrigin));
    return tutorial && TutorialMgr::IsTutorialOpened(tutorial->name_code);
}

bool TutorialTrigger::TriggerSceneToHome(const Text& sceneName, int playerLevel) {
    return sceneName.empty() ? Refuse() : Trigger(sceneName + "_to_home_" + std::to_string(playerLevel));
}
bool TutorialTrigger::TriggerSurvivalLoadDone(int playerLevel) { return TriggerUpTo("survival_load_", playerLevel); }
bool TutorialTrigger::TriggerStrikeLoadDone(int playerLevel) { return TriggerUpTo("strike_load_", playerLevel); }
bool TutorialTrigger::TriggerAssignmentLoadDone(int playerLevel) {
    return TriggerUpTo("assignment_load_", playerLevel);
}

void TutorialTrigger::SaveUnlockedRoom(int roomId) {
    GamePlayerPrefs::SetList(GamePlayerPrefs::PREF_UNLOCKED_ROOMS, std::to_string(roomId));
}
bool TutorialTrigger::TriggerUnlockRoom(int roomId) {
    const std::string room = std::to_string(roomId);
    return GamePlayerPrefs::IsInList(GamePlayerPrefs::PREF_UNLOCKED_ROOMS, room) ? Trigger("open_unlock_room_" + room)
                                                                                 : Refuse();
}

bool TutorialTrigger::TriggerActionOnMission(const Text& action, const Mission& mission) {
    const std::string suffix = Suffix(mission);
    return suffix.empty() ? Refuse() : Trigger(action + suffix);
}

void TutorialTrigger::SaveHomeRewardTrigger(const Mission& mission) {
    const std::string suffix = Suffix(mission);
    if (suffix.empty()) return;
    // Act 1, mission 4 on hard gives home_get_reward_1_4_hard. Whatever was pending is replaced.
    State().pending_home_trigger = "home_get_reward" + suffix;
    State().pending_mission_scene_trigger = "mission_get_reward" + suffix;
}
void TutorialTrigger::SuggestHomeTrigger(const Text& trigger) {
    Text& pending = State().pending_home_trigger;
    // A pending trigger keeps its place only while it would still show something.
    if (pending.empty() || !FindTutorial(pending)) pending = trigger;
}
// Given by reference, so the caller can change or clear what is waiting.
Text& TutorialTrigger::PendingHomeTrigger() { return State().pending_home_trigger; }

bool TutorialTrigger::TriggerHome() { return TriggerPending(State().pending_home_trigger); }
bool TutorialTrigger::TriggerMissionScene() { return TriggerPending(State().pending_mission_scene_trigger); }
