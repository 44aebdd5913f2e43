#pragma once
#include "data/records/PlayerAccount.h"

class MissionModel;

// What the game tells the analytics.
namespace HMGameLog {
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data);
void LogRawEvent(const Text& eventName); // without data
void SetUserProperty(const Text& name, const Text& value);
void CheckUserSegment(DBGameData& gameData); // needs its `data`
void LogButton(const Text& screenName, const Text& buttonName);
void LogAdEvent(const Text& eventName, const Text& buttonName);

void LogTutorialStart(const Text& tutorialName);
void LogTutorialComplete(const Text& tutorialName);
void LogTutorialSkip(const Text& tutorialName);

// The way of a mission; those of the first act are also told apart.
void LogLoadMapFailed(const MissionModel& mission);
void LogMissionLoadMapFinish(const MissionModel& mission);
void LogMissionStartInGame(const MissionModel& mission);
void LogMissionComplete(const MissionModel& mission, int star);
void LogMissionCompleteAnimFinish(const MissionModel& mission);
void LogMissionLoadedReward(const MissionModel& mission);
void LogMissionClickReceiveReward(const MissionModel& mission);
void LogMissionReceiveReward(const MissionModel& mission);
void LogMissionFail(const MissionModel& mission);
}
