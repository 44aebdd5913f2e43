#pragma once
#include <gmock/gmock.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/missions/ChallengeUtils.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/challenge/SceneChallengeMode.h"
#include "support/HeroOfPower.h"

// A player as the first act leaves him, an hour before a period ends.
class Challenge : public testing::Test {
protected:
    Challenge() {
        Random::Seed(1);
        SetClock("2026-03-04 05:00:00");
        OfflineMgr::InitData();
        GameConfigManager::getInstance()->LoadInitValues(); // as the start of the game does
        GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(1, 6)->power);
        save = DBHelper::GetGameData();
        save->level = 8;
        DBHelper::SaveGameData(save);
        Preferences::SetInt("show_popup_help", 1); // seen before
    }
    static void SetClock(const char* utc) { Time::SetWallClock({DateTime::Parse(utc)->ticks, DateTime::Kind::Utc}); }
    static void Run(double seconds) { World::Get().Run(seconds); }

    void Enter(int pack, int number) {
        GameDataManager::getInstance()->m_CurChallengeMission =
            DBHelper::GetMissionChallengeModelByPackAndNum(pack, number);
        Resources::LoadScene("ChallengeMode");
        WalkIn();
    }
    void WalkIn() {
        scene = nullptr;
        for (int i = 0; i < 100 && !(scene && scene->m_IsStartMission); i++) {
            Run(0.1);
            scene = Object::FindOfType<SceneChallengeMode>();
        }
        if (!scene) throw std::runtime_error("no challenge began in " + std::string(World::Get().SceneName()));
        Run(0.3);
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save;
    Ref<SceneChallengeMode> scene;
};
