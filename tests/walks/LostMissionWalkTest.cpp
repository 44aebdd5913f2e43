/*
 * Starts a mission with a hero below its required power, shows the guide text and a boss intro
 * during the fight, and then loses. The current mission is chosen before the equipment scene
 * loads, since the start button there leads into it. The defeat goes through the revive offer to
 * the game over screen and Home.
 */
#include "bosses/kit/BossIntro.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "hero_screens/room/SceneEquipment.h"
#include "heroes/run/InGameManager.h"
#include "hub/results/PopupSaveMe.h"
#include "ingame/mission/GuideText.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "support/MissionPlayer.h"
#include "walks/ScreenWalk.h"
#include "weapons/damage/DamModel.h"

WALK(LostMission, "PopupPowerRequire", "GuideText", "BossIntro", "UIFight", "PopupRevive", "UIGameOver",
     "PopupSaveMe") {
    OwnHero(kMia);
    GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 6));
    SceneEquipment::SHOW_MISSION = true;
    Visit("SceneEquipment", "SceneEquipment");
    Select(kMia);
    Open("btnStart", "PopupPowerRequire");
    PressWords("PLAY NOW");
    Look("SceneStoryMode", 3);
    GuideText::getInstance()->showGuideText(InGameTutorialController::GetTutString("tut_skill_2"), /*duration*/ 1);
    // Half a second falls in the middle of the text's duration of 1.
    Look("GuideText", 0.5);
    BossIntro::getInstance()->ShowIntroBoss(*GameDataManager::GetEnemyData("Mantys"), [] {});
    Look("BossIntro");
    // Polls in steps of 0.1 for at most 5 seconds, because UIFight follows the intro at no fixed
    // moment.
    for (int i = 0; i < 50 && !Inspector::Find("UIFight"); i++) Wait(0.1);
    Look("UIFight", 0.5);
    Wait(3);
    Open("btnPause", "PopupSettings");
    Press("Close");
    Wait(3);
    const auto scene = Object::FindOfType<SceneStoryMode>();
    // The damage is far beyond a hero's health, and the fresh instance id makes it count as a new
    // hit.
    scene->m_Hero->DoHitted({.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    Look("PopupRevive", 4);
    PressWords("GIVE UP");
    Look("UIGameOver");
    Press("m_BtnHome");
    Visit("Home", "SceneHome");
    // Shown directly over Home, as the defeat above ended without this dialog.
    PopupSaveMe::getInstance()->Show(kNothing, kNothing, kNothing, /*timeCount*/ 10);
    Glance("PopupSaveMe");
}
