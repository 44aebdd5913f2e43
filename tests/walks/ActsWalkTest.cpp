/*
 * Walks the loader, the world map, the acts and their rewards, then completes missions through
 * APIHelper and loads the mission map again to picture it with that progress.
 */
#include "backend/api/APIHelper.h"
#include "walks/ScreenWalk.h"

WALK(Acts, "SceneAct", "SceneWorldMap", "Loader", "SceneMission", "PopupActReward") {
    Visit("SceneLoader", "Loader");
    Visit("SceneWorldMap", "SceneWorldMap");
    Visit("SceneAct", "SceneAct");
    Open("BtnAct2", "SceneMission");
    for (int act = 2; act <= 6; act++) Open("btnNextAct", "SceneMission");
    Open("actRewards", "PopupActReward");
    Press("Close");

    // The last mission has the most to show.
    for (int mission = 1; mission <= 3; mission++) APIHelper::CompleteMission(mission, "hard", true, false, false);
    // Stops at 35, which leaves mission 36 uncompleted by this loop.
    for (int mission = 1; mission < 36; mission++) APIHelper::CompleteMission(mission, "normal", true, false, false);
    Wait(3);
    Visit("SceneMission", "SceneMission");
}
