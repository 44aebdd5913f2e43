#pragma once
#include "data/records/MissionConfig.h"
#include "data/records/PlayerProgress.h"

// What a strike or survival mission asks of the player, who has a level in each mode for each hero class.
namespace StrikeUtils {
int GetRequireClass(const DBStrikeMission& mission); // -1 when no owned hero is of the class it names
int GetMissionLevel(const DBStrikeMission& mission);
int GetMissionLevel(const DBPlayerStrike& player, int hero_class);
int GetPowerRequire(const DBStrikeMission& mission, int hero_class); // below 0: the mission's
OfferData BuildRewardForMission(const DBStrikeMission& mission, int hero_class);
OfferData BuildReward(const DBStrikeMission& mission, int level);
}
namespace SurvivalUtils {
int GetRequireClass(const DBSurvivalMission& mission);
int GetMissionLevel(const DBSurvivalMission& mission);
int GetMissionLevel(const DBPlayerSurvival& player, int hero_class);
int GetPowerRequire(const DBSurvivalMission& mission, int hero_class);
OfferData BuildRewardForMission(const DBSurvivalMission& mission, int hero_class); // for all of its waves
OfferData BuildReward(const DBSurvivalMission& mission, int level, int wavesPassed);

constexpr int kWaveGroups = 3;
int CountCheckPoints(const DBSurvivalMission& mission, int wavesPassed); // one for each group
bool IsWaveComplete(const DBSurvivalMission& mission, const DBPlayerSurvivalMission& progress, int group); // from 1
}
