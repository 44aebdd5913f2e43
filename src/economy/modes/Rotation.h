#pragma once
#include "data/records/MissionConfig.h"
#include "data/tuning/Key.h"
#include "economy/kit/Price.h"
#include "framework/rules/GameMode.h"
#include "framework/rules/TimeFrames.h"

// Strike and survival are twins: each offers a short list of missions for a period, and sells further ones for rubies.
// The members are what tells them apart, the methods their common rules. None of them writes.
struct Rotation {
    static constexpr int kMissionsDrawn = 3;
    static constexpr int kNoMission = -1;

    struct Mission {
        int id;
        int require_class; // or -1
    };
    struct Player {
        List<int> list_mission; // of the period, finished ones too; empty for a new player
        int boost_time;
        DateTime reset_time; // in the period that the list is of
    };

    const char* name; // of its section, and for the analytics
    GameMode mode;
    Tuning::IntKey hours, initMission;
    Tuning::FormulaKey boostRuby;
    int lackOfRubies;
    std::vector<Mission> (*GetMissions)();
    Player (*GetPlayer)();
    bool (*IsMissionComplete)(int missionId, const Text& period); // won or lost

    TimeFrame GetPeriod(DateTime time) const;
    TimeFrame GetPeriod() const;
    bool ShouldReload() const;
    std::optional<Mission> FindMission(int missionId) const;
    std::vector<Mission> GetOpenMissions() const; // listed and unfinished, in the list's order

    // One that isn't listed yet, if possible of a class that no open mission asks for.
    int GetNextMission(int finishedId = kNoMission) const;
    bool CanBoostNewMission() const;
    Price GetRubyBoost() const;
};

namespace StrikeUtils {
extern const Rotation kRotation;
inline Text GetCurrentStrikeTimeFrame() { return kRotation.GetPeriod().key; }
inline bool ShouldReloadStrike() { return kRotation.ShouldReload(); }
bool ShouldShowNoticeStrike();
List<int> BuildRandomStrikeMissions();
}

namespace SurvivalUtils {
constexpr int CHEST_MISSION_COUNT = 6; // finished in a period, they give its chest

extern const Rotation kRotation;
inline Text GetCurrentSurvivalTimeFrame() { return kRotation.GetPeriod().key; }
inline bool ShouldReloadSurvival() { return kRotation.ShouldReload(); }
bool IsChrismasEvent();
List<int> BuildRandomSurvivalMissions(); // of different classes where it can; in the season, the season's own
}
