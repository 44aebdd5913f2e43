/*
 * Walks strike and survival, each one both won and lost. A round is entered from the mission map
 * through the equipment scene, and the opposite outcome is played in the mode's test scene. Modes
 * supplies the waiting, killing and deadly blow that steer a fight.
 */
#include "backend/operations/ModeOperations.h"
#include "hub/map/SceneMission.h"
#include "ingame/modes/Modes.h"
#include "walks/ScreenWalk.h"

WALK(Strike, "SceneStrikeMode", "PopupStrikeComplete", "PopupStrikeFail") {
    Visit("SceneMission", "SceneMission");
    Open("strikeMapSection", "SceneMission");
    Open("ItemStrikeMission13", "SceneMission");
    Open("btnStart", "SceneEquipment");
    Press("btnStart");
    Look("SceneStrikeMode", 2);
    Modes::UntilStarted<SceneStrikeMode>();
    Look("SceneStrikeMode", 0.7);
    // Ten kills give a picture of the fight under way; the call without a number below finishes
    // it.
    Modes::Kill(10);
    Look("SceneStrikeMode", 3);
    Modes::Kill();
    Look("PopupStrikeComplete", 4);
    Open("btnReceive", "PopupChestOpen");
    PressWords("OK");
    Look("SceneMission");

    // Progress is added in two batches, with the map opened after each, so the strike section is
    // pictured in two stages.
    for (const int id : {26, 32, 27}) APIHelper::FinishStrikeMission(id, 0, 13);
    SceneMission::Open("strike");
    Look("SceneMission");
    for (const int id : {14, 33, 34, 35}) APIHelper::FinishStrikeMission(id, 0, 13);
    SceneMission::Open("strike");
    Look("SceneMission");

    Visit("StrikeMode_Test", "SceneStrikeMode");
    // UntilStarted returns the running scene, so the blow can't land before the fight has begun.
    Modes::UntilStarted<SceneStrikeMode>().m_Hero->DoHitted(Modes::DeadlyBlow());
    Look("PopupStrikeFail", 4);
}

WALK(Survival, "SceneSurvivalMode", "PopupSurvivalComplete", "PopupSurvivalFail") {
    Visit("SceneMission", "SceneMission");
    Open("survivalMapSection", "SceneMission");
    Open("ItemSurvivalMission10", "SceneMission");
    Open("btnStart", "SceneEquipment");
    Press("btnStart");
    SceneSurvivalMode& run = Modes::UntilStarted<SceneSurvivalMode>();
    Look("SceneSurvivalMode", 0.7);
    // The reference belongs to the loaded scene and must not be used after the map returns.
    Modes::KillUntilWave(run, 4);
    Look("SceneSurvivalMode", 0);
    run.m_Hero->DoHitted(Modes::DeadlyBlow());
    Look("PopupSurvivalFail", 4);
    // A lost survival run still leads to a chest.
    Open("btnReceive", "PopupChestOpen");
    PressWords("OK");
    Look("SceneMission");

    Visit("SurvivalMode_Test", "SceneSurvivalMode", 4);
    Press("btnFinishNow");
    Look("PopupSurvivalComplete", 7);
    Open("btnReceive", "PopupChestOpen");
    PressWords("OK");
    Look("SceneMission");
}
