/*
 * Puts a player into a story mission and offers the steps that tests build on: entering, walking
 * in, dying and owning tickets or rubies. The two Enter overloads and EnterAct end in the plain
 * Enter, which loads the scene and renews the scene pointer, so pointers into an earlier scene
 * must not be kept.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/kit/OfflineMgr.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "support/TakePicture.h"
#include "weapons/damage/DamModel.h"

// A new player in a story mission, at first the first one.
class Story : public testing::Test {
protected:
    Story() {
        Random::Seed(1);
        Enter();
    }
    void Enter(int number, MissionDifficulty difficulty = MissionDifficulty::Normal) {
        EnterAct(1, number, difficulty);
    }
    void EnterAct(int act, int number, MissionDifficulty difficulty = MissionDifficulty::Normal) {
        const auto mission = DBHelper::GetMissionModelByActAndNum(act, number);
        mission->m_Difficulty = GameDataManager::getInstance()->m_Difficulty = difficulty;
        GameDataManager::getInstance()->SetCurMission(*mission);
        Enter();
    }
    void Enter() {
        // Only the first call creates a player; later ones keep the progress made so far.
        if (!DBHelper::GetGameData()) OfflineMgr::InitData();
        GameConfigManager::getInstance()->LoadInitValues(); // as the start of the game does
        EXPECT_TRUE(Resources::LoadScene("StoryMode"));
        Run(0.1);
        scene = Object::FindOfType<SceneStoryMode>();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    void WalkIn() {
        for (int i = 0; i < 50 && !scene->m_IsStartMission; i++) Run(0.1);
        Run(0.3);
    }
    void PlayChangedMap() {
        // Enemies of the old map are removed before LoadMap brings those of the new one.
        for (const auto* waiting : Object::FindAllOfType<ZombieController>()) Object::Destroy(waiting->GetObject());
        scene->IS_TEST_MAP = true;
        scene->m_CameraController->StopFollow();
        scene->ResetData();
        scene->LoadMap();
        WalkIn();
    }

    void Hit() {
        // The damage is far beyond a hero's health, and each blow gets a newly generated id.
        scene->m_Hero->DoHitted({.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    }
    void Die() {
        Hit();
        Run(3.5);
    }
    static Row<DBGameData> Own(int tickets, int rubies) {
        const auto player = std::make_shared<DBGameData>();
        player->id = player->level = 1;
        player->playerId = DBHelper::GetPlayerId();
        player->revive = tickets;
        player->ruby = rubies;
        DBHelper::ReplaceGameData(player);
        return player;
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    SceneStoryMode* scene = nullptr;
};
