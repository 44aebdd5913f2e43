/*
 * Turns what happens in the game into named events with a small map of texts, and hands them to
 * SimpleLog. Events of buttons, ads, tutorials and missions run through DoLogFirebase, user
 * properties through SetUserProperty. The public tutorial and mission functions only choose a code
 * and flags; the static helpers build the data and decide whether a second, more specific event
 * follows.
 */
#include "services/HMGameLog.h"

#include "data/state/GameDataManager.h"
#include "engine/values/EnumName.h"
#include "framework/SimpleLog.h"

namespace HMGameLog {
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data) { SimpleLog::LogEvent(eventName, data); }
void LogRawEvent(const Text& eventName) { DoLogFirebase(eventName, nullptr); }
void SetUserProperty(const Text& name, const Text& value) { SimpleLog::Log("User property:", name, value); }
void CheckUserSegment(DBGameData& gameData) { SetUserProperty("user_segment", gameData.data->user_segment); }

// The button is the event's name here and the screen its data; in LogAdEvent the button is the
// data.
void LogButton(const Text& screenName, const Text& buttonName) {
    DoLogFirebase(buttonName, {{"screen_name", screenName}});
}
void LogAdEvent(const Text& eventName, const Text& buttonName) {
    DoLogFirebase(eventName, {{"button_name", buttonName}});
}

// ---- tutorials

static void LogTutorial(const Text& code, const Text& status, const Text& name) {
    // A start of "Move" sets the property to "start_Move", then sends "t1" and "t1Move". The first
    // counts all tutorials together, the second this one alone; both carry the name as data.
    SetUserProperty("tut_status", status + name);
    for (const Text& event : {code, Text(code + name)}) DoLogFirebase(event, {{"tutorial_name", name}});
}
void LogTutorialStart(const Text& tutorialName) { LogTutorial("t1", "start_", tutorialName); }
void LogTutorialComplete(const Text& tutorialName) { LogTutorial("t4", "complete_", tutorialName); }
void LogTutorialSkip(const Text& tutorialName) { LogTutorial("t5", "skip_", tutorialName); }

// ---- missions

static Map<Text, Text> GetMissionData(const MissionModel& mission) {
    Map<Text, Text> data{{"mission_id", std::to_string(mission.m_MissionId)},
                         {"act", std::to_string(mission.m_ActId)},
                         {"number", std::to_string(mission.m_Number)},
                         {"mission_type", Text(EnumName(mission.m_MissionType))}};
    // The cast gives null for a mission of another kind, whose data then has no difficulty key at
    // all.
    if (const auto* story = dynamic_cast<const MissionStoryModeModel*>(&mission))
        data["difficulty"] = Text(EnumName(story->m_Difficulty));
    return data;
}
// The flags choose what is added: withHero the current hero's id and power, tellsFirstAct a second
// event for story missions of act 1. Hero data goes with the events from completion or failure on,
// not with those of loading and starting.
static void LogMission(const std::string& code, const MissionModel& mission, bool withHero, bool tellsFirstAct) {
    Map<Text, Text> data = GetMissionData(mission);
    const auto& hero = GameDataManager::getInstance()->m_CurHero;
    // Without a current hero the event is still sent, just without the two hero keys.
    if (withHero && hero) {
        data["hero_id"] = std::to_string(hero->m_HeroConfigId);
        data["hero_power"] = ToText(hero->m_TotalPower);
    }
    DoLogFirebase(code, data);
    // Number 3 of act 1 sends "sm" and then "sm_1_3" with the same data; number 3 of act 2 sends
    // "sm" alone.
    if (tellsFirstAct && mission.m_MissionType == MissionType::StoryMode && mission.m_ActId == 1)
        DoLogFirebase(code + "_1_" + std::to_string(mission.m_Number), data);
}

void LogLoadMapFailed(const MissionModel& mission) { LogMission("flm", mission, false, false); }
void LogMissionLoadMapFinish(const MissionModel& mission) { LogMission("lmf", mission, false, true); }
void LogMissionStartInGame(const MissionModel& mission) { LogMission("sm", mission, false, true); }
// The stars are accepted but not sent.
void LogMissionComplete(const MissionModel& mission, int /*star*/) { LogMission("M4", mission, true, true); }
void LogMissionCompleteAnimFinish(const MissionModel& mission) { LogMission("anf", mission, true, false); }
void LogMissionLoadedReward(const MissionModel& mission) { LogMission("M6", mission, true, false); }
void LogMissionClickReceiveReward(const MissionModel& mission) { LogMission("M5", mission, true, false); }
void LogMissionReceiveReward(const MissionModel& mission) { LogMission("M7", mission, true, true); }
void LogMissionFail(const MissionModel& mission) { LogMission("M8", mission, true, true); }
}
