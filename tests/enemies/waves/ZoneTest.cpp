/*
 * Plays enemy zones from their first wave to the finish, together with the camera that follows the
 * hero or is held by a locked zone. The fixture prepares the camera and a zone model. A test fills
 * the model with Wave and then Group, and Build hands a clone of it to a zone made from a
 * template. After that the test moves time on with Run or Until, kills enemies or moves the hero,
 * and compares the zone's lists and the counters raised by its events. Later tests mostly drive
 * the camera directly.
 */
#include "data/state/GameDataManager.h"
#include "enemies/Arena.h"
#include "enemies/camera/FitCamera.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/camera/MyCamera2DFollow.h"
#include "enemies/waves/EnemyGroupController.h"
#include "enemies/waves/EnemyWaveController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "enemies/waves/PosTrigger.h"
#include "enemies/waves/RespawnPoint.h"
#include "engine/draw/Camera.h"
#include "framework/assets/TemplateLoaders.h"
#include "heroes/body/HeroLegs.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/HMGameLogCode.h"
#include "support/LoggedErrors.h"
#include "weapons/bullets/BulletController.h"

namespace {

using ZoneType = EnemyZoneModel::ZoneType;

// A zone around the hero, with the mission's camera.
class Zones : public Arena {
protected:
    Zones() {
        camera = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"))
                     ->GetComponent<GameCameraController>();
        camera->StartFollow(hero->GetObject());
        Run(1);
        data->Normalize();
        data->m_ZoneType = ZoneType::MoveAll;
        data->m_CamProps->m_CameraWidth = 16;
    }
    // Appends to the last subwave of the last wave, so Wave has to come first: back() on an empty
    // list is undefined. The model keeps the group alive, so a test can go on changing it through
    // the returned reference until Build.
    EnemyGroupModel& Group(int amount, float delay = 0, float delta = 0) {
        auto group = std::make_shared<EnemyGroupModel>();
        group->m_NumberEnemy = amount;
        group->m_DelayTime = delay;
        group->m_DeltaTime = delta;
        group->m_PositionSpawn = {5, 0};
        data->m_ListWaveData.back()->m_ListSubwaveData.back()->m_ListGroupData.push_back(group);
        return *group;
    }
    void Wave() {
        data->m_ListWaveData.push_back(std::make_shared<EnemyWaveModel>());
        data->m_ListWaveData.back()->m_ListSubwaveData.push_back(std::make_shared<EnemySubwaveModel>());
    }
    // The hero is in its entrance from the start, but for physics to notice.
    EnemyZoneController* Build(Vec2 place = {}) {
        const bool isLocked = data->m_ZoneType == ZoneType::LockScene;
        auto* zone = Object::Instantiate(*Resources::LoadTemplate(isLocked ? "LevelDesign/ZoneDesign/LockZone"
                                                                           : "LevelDesign/ZoneDesign/RunningZone"),
                                         place)
                         ->GetComponent<EnemyZoneController>();
        zone->m_Hero = hero;
        // The zone works on a clone, so the model has to be complete before Build. Both handlers
        // are added before GenEnemies, so that no event raised from there on is missed.
        zone->m_ZoneData = data->Clone();
        zone->m_OnFinish.Add(zone, [this] { finished++; });
        zone->m_OnNextWave.Add(zone, [this](EnemyWaveController&) { waves++; });
        zone->GenEnemies();
        return zone;
    }
    // An enemy that exists but still waits for its moment has no live skeleton and isn't counted.
    // That is why a zone can list four enemies while this returns 1.
    static int Shown() {
        int shown = 0;
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
            shown += !enemy->IsDead() && enemy->m_SkeletonAnim->IsLive();
        return shown;
    }
    static void KillAll() { // once they have come
        // The list is taken before the wait, so enemies created during the wait are left alive.
        // With no enemies at all the condition holds at once.
        const auto enemies = Object::FindAllOfType<ZombieController>();
        Until([&] { return std::all_of(enemies.begin(), enemies.end(), [](auto* e) { return e->HasAppeared(); }); });
        for (ZombieController* enemy : enemies)
            if (!enemy->IsDead()) enemy->ForceDie();
    }

    GameCameraController* camera = nullptr;
    Shared<EnemyZoneModel> data = std::make_shared<EnemyZoneModel>();
    int finished = 0, waves = 0;
};

TEST_F(Zones, WavesFollowEachOtherUntilTheZoneIsDone) {
    Wave();
    Group(3, 1, 0.5f);
    Group(1, 0);
    Wave();
    Group(1);
    auto* zone = Build();
    Run(0.9); // after half a second the first wave is there, all of it, and one shows
    EXPECT_EQ(zone->m_ListZombies.size(), 4u);
    EXPECT_EQ(Shown(), 1);
    // The wave is there at about 0.5 s, so the group with delay 1 and step 0.5 shows its enemies
    // at about 1.5, 2 and 2.5 s. One of them has joined by 1.7 s, and all three by 2.7 s.
    Run(0.8);
    EXPECT_EQ(Shown(), 2);
    Run(1);
    EXPECT_EQ(Shown(), 4);
    // The mark belongs to the enemy that comes last in time, not to the end of the list: index 2
    // is the third of the delayed group, while the fourth entry came without delay.
    EXPECT_TRUE(zone->m_ListZombies[2]->Spawned().m_IsLastOfWave);
    EXPECT_FALSE(zone->m_ListZombies[1]->Spawned().m_IsLastOfWave);

    KillAll();
    // There is a pause between waves: 0.4 s after the kills the second hasn't begun, after 1 s it
    // has. The first wave counts as a next one too, hence 1 and then 2.
    Run(0.4);
    EXPECT_EQ(waves, 1);
    Run(0.6);
    EXPECT_EQ(waves, 2);
    EXPECT_EQ(finished, 0);
    KillAll();
    Run(3);
    EXPECT_EQ(finished, 1);
}

TEST_F(Zones, WaitForTheMissionAndStopAtItsEnd) {
    bool& canSpawn = InGameManager::getInstance()->CAN_SPAWN_ENEMY;
    Wave();
    Group(1);
    Wave();
    Group(1);
    canSpawn = false;
    Build();
    Run(3);
    EXPECT_EQ(waves, 0);
    canSpawn = true;
    Run(1);
    EXPECT_EQ(waves, 1);
    // Spawning is forbidden before the kills, so the wave ends while the mission is stopped.
    // Allowing it again must not bring the second wave.
    canSpawn = false;
    KillAll();
    Run(1);
    canSpawn = true;
    Run(3);
    EXPECT_EQ(waves, 1) << "what was stopped stays so";
}

TEST_F(Zones, ALockedOneTakesTheCameraOnceAndGivesItBack) {
    data->m_ZoneType = ZoneType::LockScene;
    data->KEEP_CAM_PROPS = true;
    Wave();
    Group(1);
    auto* zone = Build({2, 0});
    Run(1);
    EXPECT_EQ(camera->m_TargetFollow, zone->GetObject());
    EXPECT_TRUE(camera->m_WallRight->IsLive());
    // The zone already holds the camera here. Joining again must neither start it anew nor keep
    // the camera from going back to the hero.
    zone->OnHeroJoinZone();
    KillAll();
    Run(3);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(camera->m_TargetFollow, hero->GetObject());
    EXPECT_FALSE(camera->m_WallRight->IsLive());
    // The width must not stay at the 16 that the fixture gave the zone.
    EXPECT_FLOAT_EQ(camera->m_CamProps->m_CameraWidth, 20);
    zone->OnHeroJoinZone();
    EXPECT_EQ(camera->m_TargetFollow, hero->GetObject()) << "it is over";
}

TEST_F(Zones, EnemiesWithoutATemplateCountAsDead) {
    const auto unknown = static_cast<EnemyClass>(99); // as a level of a later version may name
    // Announced before the load, which is what logs the error.
    ExpectError("there is no enemy");
    ASSERT_FALSE(GameUtils::LoadPrefabZombie(unknown));
    Wave();
    // Nobody in this wave can be created, so it has to end without a kill. The next one mixes two
    // such enemies with a real one, which alone holds it open until KillAll.
    Group(2).m_EnemyClass = unknown;
    Wave();
    Group(2).m_EnemyClass = unknown;
    Group(1);
    Build();
    Run(3);
    EXPECT_EQ(waves, 2);
    EXPECT_EQ(finished, 0);
    KillAll();
    Run(3);
    EXPECT_EQ(finished, 1);
}

TEST_F(Zones, OfAStoryWithoutEndDontWaitForTheLastOne) {
    data->IS_END_LESS = true;
    Wave();
    Group(2);
    auto* zone = Build();
    Run(2);
    // One of the two stays alive, and still the next wave comes, more than 3 s but at most 9 s
    // after this death. The model has just one wave, so the second shows that an endless zone goes
    // on past its list.
    zone->m_ListZombies[0]->ForceDie();
    Run(3);
    EXPECT_EQ(waves, 1);
    Run(6);
    EXPECT_EQ(waves, 2);
    EXPECT_EQ(finished, 0);
}

TEST_F(Zones, ThoseWhoWaitCanBeHitOnceTheHeroHasCome) {
    data->m_ListEnemiesAutoSpawn.push_back(
        std::make_shared<EnemyGroupModel>(EnemyGroupModel{.AUTO_SPAWN = true, .ACTIVE_WITH_ZONE = true}));
    data->m_ListEnemiesAutoSpawn.push_back(std::make_shared<EnemyGroupModel>()); // not marked: never there
    auto* zone = Build({50, 0});
    Run(3);
    // Only the group with both marks yields an enemy. The assertion stops the test here otherwise,
    // as the next line reads the first entry.
    ASSERT_EQ(zone->m_ListZombies.size(), 1u);
    ZombieController* waiting = zone->m_ListZombies[0].Get();
    EXPECT_EQ(Shown(), 1);
    EXPECT_FALSE(Hit(waiting, 1));
    // The hero was far from the zone at x = 50 until now, and the waiting enemy couldn't be hit.
    // The short run lets physics notice him in the entrance.
    hero->SetPosition({45, 0.1f});
    Run(0.1);
    EXPECT_TRUE(Hit(waiting, 1));
}

TEST_F(Zones, AFinishLineEndsTheMissionWithoutItsWaves) {
    data->m_ZoneType = ZoneType::TriggerFinish;
    data->IS_LAST_ZONE = true;
    // This wave is there to show that it doesn't start: the finish comes while waves is still 0.
    Wave();
    Group(1);
    auto* zone = Build();
    // Filled in between Build and the first Run, so that the values are in place when the finish
    // is reported.
    zone->m_MissionData = std::make_shared<MissionStoryModeModel>(1, 3);
    zone->m_MissionData->m_ActId = 1;
    zone->m_ZoneNumber = 4;
    Run(2);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(waves, 0);
    EXPECT_EQ(Analytics::GetUserProperty("zone_status"), "1_3_0_0_4_l_f");
}

TEST_F(Zones, WhatIsGoneIsSkipped) {
    Wave();
    Group(1);
    Group(1);
    auto* zone = Build();
    // Build has already made the objects of the waves, so a group can be destroyed before its
    // turn. The zone must pass over the dead entry, show the other group's enemy and finish once
    // that one is killed.
    Object::Destroy(zone->m_ListWave[0]->m_ListSubwave[0]->m_ListGroupZombie[0]->GetObject());
    Run(1);
    EXPECT_EQ(Shown(), 1);
    KillAll();
    Run(1);
    EXPECT_EQ(finished, 1);
}

TEST_F(Zones, WhoHasAttackedAndIsLeftBehindGivesUpUnlessTheZoneIsLocked) {
    for (const bool isLocked : {false, true}) {
        ZombieController* runner =
            Ready(EnemyClass::Runner, hero->Position() + Vec2{1, 0}, {.CAN_ATTACK_OVER_SCREEN = isLocked});
        // Giving up is for those who have attacked, so the runner must strike once before it is
        // moved away.
        ASSERT_TRUE(Until([&] { return runner->CountAttack() > 0; }));
        runner->SetPosition({-15, 0.05f});
        Run(3);
        // Left at -15, the runner has to come back past -14 when isLocked is set and must not when
        // it isn't. Comparing with the flag checks both passes in one line.
        EXPECT_EQ(runner->Position().x > -14, isLocked);
    }
}

TEST_F(Zones, HardStoriesBringHarderEnemies) {
    // Set before the zone is built. The model still names Chaser, and the enemy must come out as
    // ChaserB.
    GameDataManager::getInstance()->m_Difficulty = MissionDifficulty::Hard;
    Wave();
    Group(1).m_EnemyClass = EnemyClass::Chaser;
    auto* zone = Build();
    Run(1);
    EXPECT_EQ(zone->m_ListZombies[0]->m_ZombieData->m_Class, EnemyClass::ChaserB);
}

TEST_F(Zones, PointsOnTheWayAreReachedOnceAndFallsLeadBackToThem) {
    // The boxes are 1 wide and their centres 2 apart, which leaves a gap of 1 between them, so
    // each step of the hero can be checked against one point at a time.
    const auto boxAt = [](float x) {
        Object* point = Object::Create("point");
        point->SetPosition({x, 0});
        auto* box = point->AddComponent<BoxCollider>();
        box->m_IsTrigger = true;
        box->m_Size = {1, 8};
        return point;
    };
    auto* respawn = boxAt(4)->AddComponent<RespawnPoint>();
    auto* report = boxAt(6)->AddComponent<PosTrigger>();
    Run(0.1);
    EXPECT_NE(hero->Legs().RespawnPos().x, 4);
    hero->SetPosition({4, 0.1f});
    Run(0.1);
    EXPECT_EQ(hero->Legs().RespawnPos(), respawn->Position());
    EXPECT_TRUE(report->GetObject()->IsActive());
    hero->SetPosition({6, 0.1f});
    Run(0.1);
    EXPECT_FALSE(report->GetObject()->IsActive());
    EXPECT_EQ(Analytics::GetUserProperty("last_event"), HMGameLogCode::event_reach_pos) << "once for all his colliders";
}

// ---- the camera alone

TEST_F(Zones, WithoutAWayBackTheCameraOnlyAdvances) {
    CameraProperty settings{.m_CameraWidth = 18};
    camera->SetCameraProperties(settings);
    hero->SetPosition({30, 0.1f});
    Run(3);
    EXPECT_NEAR(camera->Position().x, 30, 0.2f);
    EXPECT_TRUE(camera->m_WallLeft->IsLive());
    // With the wall gone nothing holds the hero back from 20, so the next check is about the
    // camera alone.
    camera->m_WallLeft->SetActive(false);
    hero->SetPosition({20, 0.1f});
    Run(2);
    EXPECT_NEAR(camera->Position().x, 30, 0.2f);
    camera->SetCanMoveBack(true);
    Run(3);
    EXPECT_NEAR(camera->Position().x, 20, 0.2f);
}

TEST_F(Zones, ALockedAxisStaysWhereTheHeroWas) {
    CameraProperty settings{.m_LockX = true, .m_CanMoveBack = true};
    hero->SetPosition({12, 0.1f});
    // The hero is moved first and no frame runs in between, so the axis must lock at his 12 and
    // not where the camera stood. His later move to 16 must not show.
    camera->SetCameraProperties(settings);
    Run(3);
    hero->SetPosition({16, 0.1f});
    Run(3);
    EXPECT_NEAR(camera->Position().x, 12, 0.11f);
}

TEST_F(Zones, AShakeStaysWithinItsStrengthAndEndsAtRest) {
    const CameraControl& shaker = *camera->m_CamShake;
    camera->ShakeCam(0.35f, 8, 9);
    float furthest = 0;
    // The condition doubles as a probe that records the largest offset at each check. Had the
    // shake never begun, it would end at once with furthest at 0, which the lower bound below
    // catches.
    EXPECT_TRUE(Until([&] {
        const Vec2 place = shaker.ShakeAxis->LocalPosition();
        furthest = std::max({furthest, std::abs(place.x), std::abs(place.y)});
        return !shaker.isShaking();
    }));
    EXPECT_GT(furthest, 0.05f);
    EXPECT_LE(furthest, 0.35f);
    EXPECT_EQ(shaker.ShakeAxis->LocalPosition(), Vec2());
}

TEST_F(Zones, BulletsEndBesideTheView) {
    auto* original = Resources::LoadTemplate<BulletController>(
        "Prefabs/GamePlay/Weapon/GunEffect/repeater/small/bullet_repeater_small");
    WeaponModel weapon;
    weapon.m_Range = 100;
    weapon.m_BulletSpeed = 20;
    BulletController* bullet = BulletController::Spawn(*original, {2, 3}, hero, &weapon);
    bullet->StartMove(MoveDirect::Right);
    // At speed 20 the bullet is near 2 + 0.3 * 20 = 8 and still flies. Its range of 100 would last
    // 5 s, so ending within the next second, short of 12, is due to the view.
    Run(0.3);
    EXPECT_TRUE(bullet->IS_ACTIVE);
    EXPECT_TRUE(Until([&] { return !bullet->IS_ACTIVE; }, 1));
    EXPECT_LT(bullet->Position().x, 12);
}

TEST_F(Zones, TheCameraZoomsInAPauseToo) {
    CameraProperty settings{.m_CameraWidth = 24};
    camera->SetCameraProperties(settings);
    Run(2);
    EXPECT_EQ(camera->m_WidthToView, 24);
    InGameManager::PauseGame();
    // Zooming divides the width: 24 / 1.2 = 20. Half of that is 10, so a point 9.9 beside the
    // centre is inside and one at 10.1 is outside.
    camera->ZoomCamera(1.2f);
    Run(0.3);
    EXPECT_FLOAT_EQ(camera->m_WidthToView, 20);
    EXPECT_TRUE(camera->CheckPointInsideScreen(camera->Position().x + 9.9f, camera->Position().y, 0));
    EXPECT_FALSE(camera->CheckPointInsideScreen(camera->Position().x + 10.1f, camera->Position().y, 0));
    InGameManager::ResumeGame();
}

TEST_F(Zones, ALockedOneThatLeftTheCameraAloneDoesSoAtItsEndToo) {
    data->m_ZoneType = ZoneType::LockScene;
    data->DONT_UPDATE_CAM = true;
    camera->SetCameraProperties({.m_LockX = true});
    Build();
    // No wave was added, so the zone finishes by itself. The lock set on the camera before Build
    // has to survive that end.
    ASSERT_TRUE(Until([&] { return finished > 0; }));
    EXPECT_TRUE(camera->GetComponent<MyCamera2DFollow>()->IsLockedX());
}

TEST_F(Zones, AFittedCameraKeepsItsHeightInAWideWindowAndASpriteCoversIt) {
    Object* object = Object::Create("fitted");
    const auto* view = object->AddComponent<Camera>();
    auto* cover = Object::Create("cover")->AddComponent<SpriteFitCamera>();
    cover->mFitCam = object->AddComponent<FitCamera>();
    Run(0.1);
    // The orthographic size is half the height of the view, here 7.9875. At 16:9 the width is
    // 15.975 * 16 / 9 = 28.4, which the sprite's scale has to reach.
    EXPECT_FLOAT_EQ(view->m_OrthographicSize, 15.975f / 2);
    EXPECT_NEAR(cover->GetObject()->LocalScale().x, 15.975f * 16 / 9, 0.1f);
}

TEST_F(Zones, TheRigCanBeSentAside) {
    // Following has to stop first, or the camera would be drawn back to the hero. The move by 5
    // starts at x = 1, is near 4 after 0.3 s and must rest at exactly 6 by 0.6 s.
    camera->StopFollow();
    camera->m_CamShake->SetPosition(1, 3);
    camera->m_CamShake->Move(5, 0);
    Run(0.3);
    EXPECT_NEAR(camera->Position().x, 4, 0.3f);
    Run(0.3);
    EXPECT_EQ(camera->Position(), (Vec2{6, 3}));
}

}
