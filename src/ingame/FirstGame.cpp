/*
 * Prepares a story mission on Normal with the first unlocked hero, and changes nothing if there is
 * no such hero or mission.
 */
#include "backend/APIHelper.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/SceneConfig.h"
#include "ingame/MissionUtils.h"

void MissionUtils::PlayFirstGame(int act, int number) {
    const auto heroes = DBHelper::GetListUnlockedHero();
    const auto mission = DBHelper::GetMissionModelByActAndNum(act, number);
    if (heroes.empty() || !mission) return;
    GamePlayerPrefs::SaveCurHeroID(heroes[0]->m_PlayerHeroUId);
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_CurHero = heroes[0]->CalcStats();
    play.m_GameMode = GameMode::StoryMode;
    // Set on the mission too, before it is stored as the current one and named in the start
    // request.
    play.m_Difficulty = mission->m_Difficulty = MissionDifficulty::Normal;
    play.SetCurMission(*mission);
    // Mission 2, say, is only made current; the player goes on from the selection screen.
    if (number > 1) return SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
    APIHelper::StartMission(mission->m_MissionId, NameOf(mission->m_Difficulty));
    SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_STORY_MODE, /*disableAds*/ true);
}
