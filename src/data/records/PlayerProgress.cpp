/*
 * Names the members of the records that hold a player's progress in the story, strike, survival
 * and challenge modes, declares their tables and answers which parts of a story mission are
 * complete. DBPlayerMission is the only table here declared without .isAutoincrement. In the
 * strike and survival records list_mission has another name in the table, so code uses the
 * member's name and stored data the other.
 */
#include "data/records/PlayerProgress.h"

REFLECT(DBPlayerMission, id, playerId, mission_ref_id, is_complete, complete_mission1, complete_mission2,
        complete_mission3, play_count, difficulty)
REFLECT(DBPlayerAct, id, playerId, actId, difficulty, claims)
REFLECT(DBPlayerStrike, id, playerId, reset_time, boost_time, level, list_mission)
REFLECT(DBPlayerStrikeMission, id, playerId, mission_ref_id, status, time_frame)
REFLECT(DBPlayerSurvival, id, playerId, reset_time, boost_time, completed_mission, got_chest, level, list_mission)
REFLECT(DBPlayerSurvivalMission, id, playerId, mission_ref_id, complete_waves, status, time_frame)
REFLECT(DBPlayerChallengeMission, id, playerId, mission_ref_id, count, time_finish, progress, is_finished, time_update,
        star, time_frame)
REFLECT(DBPlayerChallengeReward, id, playerId, time_frame, claims, missions)
REFLECT(DBChallengeCount, id, pack, missionId, count)

TABLE(DBPlayerMission)
TABLE(DBPlayerAct, .isAutoincrement = true)
TABLE(DBPlayerStrike, .isAutoincrement = true, .renamed = {{"list_mission", "db_mission"}})
TABLE(DBPlayerStrikeMission, .isAutoincrement = true)
TABLE(DBPlayerSurvival, .isAutoincrement = true, .renamed = {{"list_mission", "db_mission"}})
TABLE(DBPlayerSurvivalMission, .isAutoincrement = true)
TABLE(DBPlayerChallengeMission, .isAutoincrement = true)
TABLE(DBPlayerChallengeReward, .isAutoincrement = true)
TABLE(DBChallengeCount, .isAutoincrement = true)

bool DBPlayerMission::check_is_complete(int index) const {
    // The index counts from 0 but the members from 1: index 2 reads complete_mission3. The overall
    // is_complete is not consulted.
    switch (index) {
        case 0:
            return complete_mission1;
        case 1:
            return complete_mission2;
        case 2:
            return complete_mission3;
        // An index such as -1 or 3 counts as not complete instead of failing.
        default:
            return false;
    }
}
