#pragma once
#include "data/records/Table.h"

// How far the player has come in the campaign and the other modes. A `time_frame` names the period a row belongs to.

struct DBPlayerMission : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int mission_ref_id = 0;
    bool is_complete = false;
    bool complete_mission1 = false; // the stars
    bool complete_mission2 = false;
    bool complete_mission3 = false;
    int play_count = 0;
    Text difficulty;

    std::string getId() const override { return std::to_string(mission_ref_id); }
    int getNumStar() const { return complete_mission1 + complete_mission2 + complete_mission3; }
    bool check_is_complete(int index) const;
};

struct DBPlayerAct : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int actId = 0;
    Text difficulty;
    List<int> claims; // one for each reward step, 0 while unclaimed

    std::string getId() const override { return std::to_string(actId); }
};

struct DBPlayerStrike : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    DateTime reset_time;
    int boost_time = 0;     // boosts used in this period
    List<int> level;        // by hero class + 1; the first is for no class
    List<int> list_mission; // on offer in this period

    std::string getId() const override { return std::to_string(playerId); }
};

struct DBPlayerStrikeMission : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int mission_ref_id = 0;
    int status = 0; // 0 while not finished
    Text time_frame;

    std::string getId() const override { return std::to_string(mission_ref_id) + "_" + time_frame; }
};

struct DBPlayerSurvival : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    DateTime reset_time;
    int boost_time = 0;
    int completed_mission = 0;
    bool got_chest = false;
    List<int> level; // as in DBPlayerStrike
    List<int> list_mission;

    std::string getId() const override { return std::to_string(playerId); }
};

struct DBPlayerSurvivalMission : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int mission_ref_id = 0;
    int complete_waves = 0;
    int status = 0;
    Text time_frame;

    std::string getId() const override { return std::to_string(mission_ref_id) + "_" + time_frame; }
};

struct DBPlayerChallengeMission : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    int mission_ref_id = 0;
    int count = 0;         // attempts
    float time_finish = 0; // seconds
    float progress = 0;
    bool is_finished = false; // the latest completion earned all stars
    DateTime time_update;
    int star = 0; // the most in this period
    Text time_frame;

    std::string getId() const override { return std::to_string(mission_ref_id) + "_" + time_frame; }
};

struct DBPlayerChallengeReward : CachableObject {
    std::optional<int> id;
    int playerId = 0;
    Text time_frame;
    int claims = 0;
    Text missions; // the period's list of missions

    std::string getId() const override { return id ? std::to_string(*id) : std::string(time_frame); }
};

// How many players passed a challenge mission; the backend's, not the player's.
struct DBChallengeCount : CachableObject {
    int id = 0;
    int pack = 0; // -1: nothing is known of the mission
    int missionId = 0;
    int count = 0;

    std::string getId() const override { return std::to_string(id); }
};
