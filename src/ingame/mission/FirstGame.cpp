#include "ingame/mission/FirstGame.h"

#include "backend/operations/MissionOperations.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/MissionUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hub/map/SceneMission.h"
#include "services/analytics/HMGameLog.h"

void MissionUtils::PlayFirstGame(int act, int number) {
    const auto heroes = DBHelper::GetListUnlockedHero();
    const auto mission = DBHelper::GetMissionModelByActAndNum(act, number);
    if (heroes.empty() || !mission) return;
    GamePlayerPrefs::SaveCurHeroID(heroes[0]->m_PlayerHeroUId);
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_CurHero = heroes[0]->CalcStats();
    play.m_GameMode = GameMode::StoryMode;
    play.m_Difficulty = mission->m_Difficulty = MissionDifficulty::Normal;
    play.SetCurMission(*mission);
    if (number > 1) return SceneMission::Open("campaign");
    APIHelper::StartMission(mission->m_MissionId, NameOf(mission->m_Difficulty));
    HMGameLog::LogMissionStart(*mission, /*needPower*/ false);
    SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_STORY_MODE, /*disableAds*/ true);
}

void MissionUtils::EquipFirstWeapon(const std::function<void()>& onFail) {
    constexpr int kFirstWeapon = 37, kFirstHero = 4;
    const auto weapons = DBHelper::GetPlayerWeapons();
    const auto weapon = std::ranges::find(weapons, kFirstWeapon, &DBPlayerWeapon::weapon_ref_id);
    const auto heroes = DBHelper::GetListPlayerHeros();
    const auto hero = std::ranges::find(heroes, kFirstHero, &DBPlayerHero::hero_ref_id);
    if (weapon != weapons.end() && hero != heroes.end())
        PopupEquipWeapon::Open((*weapon)->uid, (*hero)->uid, /*force*/ true, onFail);
    else if (onFail)
        onFail();
}
