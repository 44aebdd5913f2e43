#include "walks/ScreenWalk.h"

WALK(Acts, "SceneAct", "SceneWorldMap", "Loader", "SceneMission") {
    Visit("SceneLoader", "Loader");
    Visit("SceneWorldMap", "SceneWorldMap");
    Visit("SceneAct", "SceneAct");
    Open("BtnAct2", "SceneMission");
    for (int act = 2; act <= 6; act++) Open("btnNextAct", "SceneMission");
}
