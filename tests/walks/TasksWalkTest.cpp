/*
 * Walks through daily missions, assignments and the building of a room. The state is made first,
 * by the same helpers that the game's data goes through, and the scene is opened afterwards to
 * show it. The clock is set to hour 0 where the missions or jobs depend on time.
 */
#include "backend/operations/AssignmentOperations.h"
#include "backend/operations/RoomOperations.h"
#include "backend/operations/TaskOperations.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Heroes.h"
#include "features/TaskRooms.h"
#include "features/assignments/SceneAssignment.h"
#include "features/daily/PopupDailyMissionTask.h"
#include "features/daily/SceneDailyMission.h"
#include "walks/ScreenWalk.h"

WALK(DailyMissions, "SceneDailyMission", "PopupDailyMissionTask", "PanelDailyMissionDetail") {
    SetHour(0);
    BuildRoom(HomeRoom::DailyMission);
    // Three hours pass after a look, so the scene is seen at 0, 3 and 6 o'clock, with the missions
    // current at that hour. One mission is completed and others get progress before the look, so
    // that different states stand side by side.
    for (int set = 0; set < 3; set++) {
        const auto missions = DailyMissionUtils::GetCurrentMissions();
        APIHelper::CompleteDailyMission(missions[2]->dailyMissionId);
        DailyMissionUtils::RecordGainMaterial(40);
        for (int run = 0; run < 3; run++) DailyMissionUtils::RecordWinStreak();
        Visit("SceneDailyMission", "SceneDailyMission");
        LetMinutesPass(180);
    }
    PopupDailyMissionTask::getInstance()->Show(DBHelper::GetListDailyMissionTasks(1));
    Glance("PopupDailyMissionTask");
    // The panel is put into the scene by hand, which needs the SceneDailyMission of the last visit
    // to be still there.
    Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/DailyMission/PanelDailyMissionDetail"),
                        Object::FindOfType<SceneDailyMission>()->GetObject())
        ->GetComponent<PanelDailyMissionDetail>()
        ->SetDailyMission(DailyMissionUtils::GetCurrentMissions()[1]);
    Look("PanelDailyMissionDetail");
}

WALK(Assignments, "SceneAssignment", "PopupAssignment") {
    SetHour(0);
    BuildRoom(HomeRoom::Assignment);
    OwnHero(kMia);
    OwnHero(kJenny);
    OfferJobs({30, 20, 5, 8, 4});
    // Takes the second and third hero of the list, so the player must have three by now; two of
    // them come from OwnHero above.
    APIHelper::StartAssignment(5, {DBHelper::GetListPlayerHeros()[1]->uid, DBHelper::GetListPlayerHeros()[2]->uid});
    LetMinutesPass(20);
    Visit("SceneAssignment", "SceneAssignment");
    // The list is scrolled and given a moment to settle before a button in it is pressed.
    Object::FindOfType<SceneAssignment>()->gridAssignmentList->GetComponent<ScrollView>()->ScrollTo(0);
    Wait(0.1);
    Open("btnStartAssignment20", "PopupAssignment");
    Open("itemHeroAssault", "PopupAssignment");
}

WALK(BuildingSite, "PopupRoom") {
    APIHelper::UpgradeRoom(static_cast<int>(HomeRoom::DailyMission));
    Visit("Home", "SceneHome");
    Open("btnBuild", "PopupRoom");
}
