/*
 * Plays a story mission to its end, follows the dialogs after it back to the mission map, and then
 * looks at that map with more progress. The dialogs form a chain in which one button brings up the
 * next, so the steps can't be reordered.
 */
#include "backend/api/APIHelper.h"
#include "data/facade/Missions.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "support/MissionPlayer.h"
#include "walks/ScreenWalk.h"

WALK(Campaign, "SceneStoryMode", "InGameTutorialController", "HeroControlEventHandler", "BloodScreen",
     "UIMissionComplete", "PopupChestOpen", "CountFXManager", "PopupTutorialDialog", "SceneMission", "PopupSmallInfo",
     "PopupActReward", "PopupPlayerLevelUp") {
    Visit("StoryMode_Test", "SceneStoryMode", 4);
    Visit("StoryMode", "SceneStoryMode", 4);
    // A wait of 0 keeps the three parts in the same moment of the fight.
    for (const char* part : {"InGameTutorialController", "HeroControlEventHandler", "BloodScreen"}) Look(part, 0);
    MissionPlayer(*Object::FindOfType<SceneStoryMode>()).Play(200);
    Look("UIMissionComplete", 8);
    Open("btnContinue", "PopupChestOpen");
    PressWords("OK");
    Look("CountFXManager", 0);
    Look("PopupTutorialDialog");
    Press("btnNext");

    Look("SceneMission");
    Open("BtnChapter4", "PopupSmallInfo");
    PressWords("OK");
    Open("actRewards", "PopupActReward");
    Press("Close");
    // Campaign comes last, so the map is back on that section for the steps below.
    for (const char* section : {"challenge", "survival", "strike", "campaign"})
        Open(section + std::string("MapSection"), "SceneMission");
    // Translates positions 2 to 6 of act 1 into mission ids, since CompleteMission takes an id.
    for (int number = 2; number <= 6; number++)
        APIHelper::CompleteMission(DBHelper::GetMissionConfigByActAndNum(1, number)->missionId, "normal", true, true,
                                   true);
    Wait(3);
    Visit("SceneMission", "SceneMission");
    Open("btnFreeChest", "SceneMission");
    // The same button opened PopupActReward earlier; with these missions completed it leads to a
    // chest.
    Open("actRewards", "PopupChestOpen");
    PressWords("OK");
    // Pressing OK on the chest leads to the level-up, and OK there to the unlocked hero. Both must
    // be dismissed before the chapter buttons can be clicked.
    Look("PopupPlayerLevelUp");
    PressWords("OK");
    Look("PopupUnlockHero2");
    PressWords("OK");
    for (int number = 1; number <= 6; number++) Open("BtnChapter" + std::to_string(number), "SceneMission");
}
