/*
 * Walks the challenge screens: the lists, the leaderboard, the ticket dialog, a started mission
 * and its results. The first mission of the list supplies the completed state and the leaderboard,
 * and the second one is played. Results are shown by calling their dialogs directly with chosen
 * numbers, so the walk needn't win the mission.
 */
#include "backend/api/APIHelper.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "economy/missions/ChallengeUtils.h"
#include "hub/challenge/PopupChallengeTicket.h"
#include "hub/challenge/PopupChallengeTop.h"
#include "hub/challenge/PopupChallengeVictory.h"
#include "hub/challenge/UIChallengeComplete.h"
#include "hub/map/SceneMission.h"
#include "ingame/modes/challenge/SceneChallengeMode.h"
#include "walks/ScreenWalk.h"

static void FillTheBoard(const DBChallengeMission& mission) {
    for (int rank = 1; rank <= 4; rank++) {
        const auto row = std::make_shared<DBTopChallenge>();
        // The ids are the ranks 1 to 4, so filling a second mission's board the same way would
        // repeat them.
        row->id = row->rank = rank;
        row->playerId = 900 + rank;
        row->username = "Wilhelmina Wanderwell";
        // Times grow with the rank to keep the order believable: 41.25, 82.5, 123.75 and 165.
        row->time_finish = 41.25f * static_cast<float>(rank);
        row->missionId = mission.missionId;
        // Rows carry both the mission and this week's board.
        row->board = ChallengeUtils::GetThisWeekBoard(mission);
        DBHelper::AddNewItem(row);
    }
}

WALK(Challenge, "SceneChallenge", "SceneChallengeMission", "SceneMission", "PopupChallengeMission",
     "SceneChallengeMode", "PopupChallengeVictory", "PopupChallengeTop", "PopupChallengeTicket",
     "UIChallengeComplete") {
    Visit("SceneChallenge", "SceneChallenge");
    Visit("SceneChallengeMission", "SceneChallengeMission");

    const auto missions = ChallengeUtils::GetListMission(/*forceReload*/ false);
    APIHelper::CompleteChallengeMission(missions[0]->missionId, 50, 3);
    // Static, and set before the scene loads so that the map opens on the challenge section.
    SceneMission::SHOW_SECTION = "challenge";
    Visit("SceneMission", "SceneMission");
    FillTheBoard(*missions[0]);
    PopupChallengeTop::getInstance()->Show(missions[0], "");
    Glance("PopupChallengeTop");
    PopupChallengeTicket::getInstance()->Show(kNothing);
    Glance("PopupChallengeTicket");

    PressWords(missions[1]->name.c_str());
    Look("PopupChallengeMission");
    Open("btnPlay", "SceneEquipment");
    Press("btnStart");
    Look("SceneChallengeMode", 4);
    // Two calls with different progress picture the dialog in two states. The first is closed by
    // Glance before the second is shown.
    PopupChallengeVictory::getInstance()->ShowProgress(missions[1]->missionId, 0, 10);
    Glance("PopupChallengeVictory", 3);
    Wait(1);
    PopupChallengeVictory::getInstance()->ShowProgress(missions[1]->missionId, 2, 40);
    Glance("PopupChallengeVictory", 5);
    UIChallengeComplete::getInstance()->Show(62.25f, 3);
    Look("UIChallengeComplete", 5);
}
