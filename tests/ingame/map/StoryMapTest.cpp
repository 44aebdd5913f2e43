#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/draw/Renderers.h"
#include "engine/resources/Resources.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "ingame/pickups/ItemBoxController.h"
#include "support/Route.h"
#include "support/StoryLevels.h"

namespace {

// A hero who is carried from zone to zone of a story map.
class StoryMap : public testing::TestWithParam<StoryLevel> {
protected:
    StoryMap() {
        Random::Seed(1);
        GamePrefabManager::getInstance()->LoadPrefabs();
        camera = Put<GameCameraController>("Prefabs/GamePlay/GameCamera", {0, 3.3f});
        hero = Put<HeroController>("Prefabs/GamePlay/Characters/Heroes/Assault/Hank/Hank", {-7, 0.05f});
        hero->IS_INGAME = true;
        HeroModel model;
        model.m_HP = 100000;
        model.m_Weapon = std::make_shared<WeaponModel>();
        hero->SetHeroData(model);
        map = Put<MissionStoryModeController>(GetParam().Map(), {});
        map->m_Hero = hero;
        EXPECT_TRUE(map->ExtractMapData());
        Run(0.3);
        hero->StartMission();
        camera->StartFollow(hero->GetObject());
    }
    template <class T>
    static T* Put(const std::string& path, Vec2 place) {
        return Object::Instantiate(*Resources::LoadTemplate(path), place)->template GetComponent<T>();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    static int KillAll() {
        int killed = 0;
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
            if (enemy->HasAppeared() && !enemy->IsDead() && !enemy->Spawned().m_CurZone->m_ZoneData->IS_END_LESS) {
                enemy->ForceDie();
                killed++;
            }
        return killed;
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    GameCameraController* camera = nullptr;
    HeroController* hero = nullptr;
    MissionStoryModeController* map = nullptr;
};

TEST_P(StoryMap, CanBeFinishedZoneByZone) {
    const int errors = Log::ErrorCount();
    for (auto* prop : map->GetObject()->GetComponentsInChildren<SpriteRenderer>())
        EXPECT_TRUE(Picture::Load(prop->m_Picture)) << prop->m_Picture;
    int expected = 0, killed = 0;
    for (const auto& zone : map->m_ListZoneEnemy) {
        if (zone->m_ZoneData->IS_END_LESS) { // only the death of the boss who waits there ends it
            const auto isBoss = [](const auto& enemy) { return enemy->IsBoss(); };
            EXPECT_TRUE(std::ranges::any_of(zone->m_ListZombies, isBoss));
            continue;
        }
        bool isFinished = false;
        zone->m_OnFinish.Add(zone.Get(), [&] { isFinished = true; });
        hero->SetPosition(zone->Position() + Vec2{0, 0.1f});
        camera->JumpToTarget(); // else its walls would sweep him away
        for (double seconds = 0; seconds < 90 && !isFinished; seconds += 0.5) {
            Run(0.5);
            killed += KillAll();
        }
        ASSERT_TRUE(isFinished) << zone->GetObject()->Name();
        expected += zone->m_ZoneData->m_TotalEnemies;
        Run(2);
        EXPECT_TRUE(camera->CheckPointInsideCamera(hero->Position().x, hero->Position().y + 1));
    }
    EXPECT_EQ(killed, expected);
    EXPECT_EQ(map->m_LastZone, map->FindLastZone());
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_P(StoryMap, HasAWayToEveryZoneAndItem) {
    const Route route;
    for (const auto& zone : map->m_ListZoneEnemy)
        EXPECT_TRUE(route.Find(hero->Position(), zone->Position())) << "zone at " << zone->Position().x;
    for (const auto& item : map->m_ListItemController)
        EXPECT_TRUE(route.Find(hero->Position(), item->Position())) << "item at " << item->Position().x;
}
FOR_EVERY_STORY_LEVEL(StoryMap);

using BridgeMap = StoryMap;
TEST_P(BridgeMap, AFallCostsAQuarterAndLeadsBack) {
    hero->SetPosition({32, 0.1f});
    camera->JumpToTarget();
    Run(0.5);
    hero->SetPosition({35, 0.5f});
    Run(1);
    EXPECT_FLOAT_EQ(hero->m_HeroDataCurrent->m_HP, 75000);
    EXPECT_TRUE(hero->IsRespawning());
    Run(3);
    EXPECT_FALSE(hero->IsRespawning());
    EXPECT_LT(hero->Position().x, 34);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}
INSTANTIATE_TEST_SUITE_P(Act1, BridgeMap, testing::Values(StoryLevel{1, 1, "levels/act1/story_1_1"}));

}
