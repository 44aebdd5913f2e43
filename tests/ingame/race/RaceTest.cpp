/*
 * Flies the jet in a race where the view is locked and the scenery moves past, and checks the
 * keys, revives, coins, flyers, the truck with its barrels, and the background. Start takes over
 * the keyboard and plays a level put together from fixed lines, further entries and the text of an
 * enemy wave. Whatever is beaten, be it a wreck, a flyer or the truck, has to drift off to the
 * left with the world, and many checks compare an x position for that reason.
 */
#include "engine/draw/Camera.h"
#include "engine/pool/Pool.h"
#include "heroes/body/HeroAim.h"
#include "heroes/jet/VizaduzOvuController.h"
#include "ingame/SmallMap.h"
#include "ingame/pickups/CoinDrop.h"
#include "ingame/pieces/EvnAnim.h"
#include "ingame/race/ScrollBG.h"
#include "ingame/race/ScrollingBG.h"
#include "ingame/race/Truck.h"
#include "ingame/traps/AutoSpawnBombTrap.h"
#include "support/Keyboard.h"
#include "weapons/damage/ShootableObjectController.h"

namespace {

// A race on a small map. Unless the test says so, no enemy comes, and it never ends.
class Race : public SmallMap {
protected:
    // The default flyer is due after 1000 seconds, longer than these tests run, and while it is
    // still to come the race can't be won. The text in more comes after the Desert entry, so an
    // environment given there replaces it.
    void Start(const std::string& more = "", const std::string& wave = "1 Dragonfly 14 4 after 1000") {
        TakeTheKeyboard();
        Play("play JetRace\n environment Desert\n ground -24 0 30\n" + more +
                 "\n zone LockScene 6 0 last\n camera width 20 fixed\n wave\n" + wave,
             "sand_race");
    }
    VizaduzOvuController& Jet() const { return *hero->GetComponent<VizaduzOvuController>(); }
    static void Hold(Key key, double seconds) {
        Input::FeedKey(key, true);
        Run(seconds);
        Input::FeedKey(key, false);
    }
    // A listed enemy may not be open to hits yet, so both are asked.
    bool HasEnemy() const { return !hero->Aim().ListEnemies().empty() && hero->Aim().ListEnemies()[0]->CanHitted(); }
    // Needs a wave whose only enemy comes soon; with the default one the first wait would fail. It
    // returns when the game is ended, which may be before the scene has its end type, so a test
    // that reads this type runs on a little.
    void Win() {
        ASSERT_TRUE(Until([&] { return HasEnemy(); }));
        hero->Aim().ListEnemies()[0]->ForceDie();
        ASSERT_TRUE(Until([&] { return scene->IS_ENDED_GAME; }));
    }
    // Gives nullptr while no barrel is alive, so it can be handed to Until as the condition
    // itself.
    static TruckBomb* Barrel() {
        for (TruckBomb* barrel : Object::FindAllOfType<TruckBomb>())
            if (barrel->IS_ALIVE) return barrel;
        return nullptr;
    }
};

TEST_F(Race, TheJetFliesInAndStaysInAViewThatStandsStill) {
    for (const bool isOnWater : {false, true}) {
        Start(isOnWater ? "environment Water" : "");
        ASSERT_TRUE(scene->m_IsStartMission);
        EXPECT_EQ(Jet().m_TrailWater->IsActiveInTree(), isOnWater);
        EXPECT_EQ(Jet().m_TrailDesert->IsActiveInTree(), !isOnWater);
        const Vec2 camera = scene->m_CameraController->Position();
        Hold(Key::D, 4);
        // The keys are held longer than the way takes, so 15 and -3 are the limits of the flight.
        // They lie 9 to either side of 6, where the level locks the view, and thus 1 inside a view
        // that is 20 wide.
        EXPECT_NEAR(hero->Position().x, 15, 0.5f);
        Hold(Key::A, 5);
        EXPECT_NEAR(hero->Position().x, -3, 0.5f);
        EXPECT_EQ(scene->m_CameraController->Position(), camera);
    }
    Enter(1);
    EXPECT_FALSE(scene->m_Hero->GetComponent<VizaduzOvuController>()) << "the next mission is played on foot";
}

TEST_F(Race, AWreckIsRevivedOnceAndThenLeftBehind) {
    Own(/*tickets*/ 1, 0);
    Start("piece truck 12.6 0 delay 100");
    Hold(Key::W, 0.3);
    Die();
    TakePicture("race_wreck");
    Finger::Click("m_BtnRevive");
    Run(5);
    const float x = hero->Position().x;
    Hold(Key::D, 0.4);
    // Shows that the keys steer the jet again after the revive; the next check shows that it is
    // back at the height of the ground.
    EXPECT_GT(hero->Position().x, x + 1);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
    EXPECT_TRUE(Jet().m_TrailDesert->IsActiveInTree());

    Run(6); // it was immortal
    // The one ticket is spent, so this death ends the mission.
    Die();
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionFail);
    // The left edge of the view is at -4, so the wreck has drifted right out of it.
    EXPECT_LT(hero->Position().x, -6);
    EXPECT_FALSE(Object::FindOfType<Truck>()->m_BombSpawner->IS_ACTIVE);
}

TEST_F(Race, CoinsComeFromAfarAndTheLastEnemyEndsIt) {
    Start("", "1 Dragonfly 14 4 after 1");
    CoinDrop* coin = Pool::Spawn(Ref(Resources::LoadTemplate<CoinDrop>("LevelDesign/Items/CoinDrop")), {13, 3});
    // The coin starts at 13, far from the hero, and nobody steers towards it: all 7 have to reach
    // him on their own within 4 seconds.
    coin->DropCoin({13, 3}, 7, /*scaleSpeed*/ 0);
    EXPECT_TRUE(Until([] { return InGameManager::getInstance()->m_CoinCollected == 7; }, 4));
    Win();
    Run(4);
    TakePicture("race_won");
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
    EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(0), "dance");
}

TEST_F(Race, AFelledFlyerIsLeftBehindButNotTheOneThatReusesIt) {
    Start("", "1 Dragonfly 14 4\n then 3.5\n 1 Dragonfly 14 4 after 10");
    ASSERT_TRUE(Until([&] { return HasEnemy(); }));
    const Ref<ZombieController> flyer = hero->Aim().ListEnemies()[0];
    flyer->ForceDie();
    Run(0.5);
    // It was at 14 half a second ago, so it has been carried off by more than 2 units.
    EXPECT_LT(flyer->Position().x, 12);
    Run(7);
    // The second flyer has to be the very object that was felled, or the next check proves
    // nothing. If the drift of the dead one still acted on it, it would no longer be at exactly
    // 14.
    ASSERT_EQ(hero->Aim().ListEnemies().at(0), flyer);
    EXPECT_EQ(flyer->Position().x, 14);
}

TEST_F(Race, TheTrucksBarrelsHurtUnlessTheyAreShotApart) {
    Start("piece truck 12.6 0 every 4 delay 2");
    ASSERT_TRUE(Until(Barrel));
    ASSERT_TRUE(Until([] { return Barrel()->Position().y < 1.8f; }));
    // Puts him right in front of the barrel once it is down at his height, so that it runs into
    // him.
    hero->SetPosition({Barrel()->Position().x - 1, 0});
    Run(1);
    const float lost = Lost();
    EXPECT_GT(lost, 0);

    hero->SetPosition({0, 0});
    ASSERT_TRUE(Until(Barrel));
    // Kept by reference, because Barrel() stops returning this one as soon as it is shot. Its
    // state can still be read afterwards.
    const TruckBomb& second = *Barrel();
    Until([&] {
        // Fed again at each step, since the barrel moves and the aim has to follow it. The button
        // stays down until it is released below.
        Input::FeedMouse(Camera::Main()->WorldToScreen(second.Position()), 0, true);
        return !second.IS_ALIVE;
    });
    Input::FeedMouse({}, 0, false);
    EXPECT_TRUE(second.m_AnimBreak->IsLive());
    // Nothing more was lost, so the barrel that was shot apart did no harm.
    EXPECT_EQ(Lost(), lost);
}

TEST_F(Race, TheTruckBarsTheWayUntilItBreaksDown) {
    Start("piece truck 12.6 0 delay 100", "1 Dragonfly 14 4 after 2");
    const Ref<Truck> truck = Object::FindOfType<Truck>();
    Hold(Key::D, 3);
    // Without the truck the same key takes the jet to 15.
    EXPECT_LT(hero->Position().x, 8.5f);
    Win();
    const auto booms = [&] { return std::ranges::count_if(truck->m_ListBoomFX, &Skeleton::IsLive); };
    // The explosions start one after another: one is playing after 0.2 seconds and all three after
    // 1.3.
    Run(0.2);
    EXPECT_EQ(booms(), 1);
    Run(1.1);
    TakePicture("race_truck_broken");
    EXPECT_EQ(booms(), 3);
    EXPECT_FALSE(truck->m_BombSpawner->IS_ACTIVE);
    Run(7);
    EXPECT_FALSE(truck->IsLive());
    EXPECT_TRUE(InGameManager::CheckPointInsideCamera(hero->Position().x, 1)) << "it has taken the jet along";
}

TEST_F(Race, TheWorldPassesWithoutSeamsAndWaitsInAPause) {
    Start("piece backdrop -12 0 speed 17\n piece stream -6 -1 show sand_stones speed 20");
    const auto bands = Object::FindAllOfType<ScrollBG>();
    const ScrollingSprite& sand = *Object::FindOfType<ScrollingBG>()->m_MeshRender;
    const auto places = [](const ScrollBG& band) {
        // The three copies change places as they wrap round, so they are sorted before neighbours
        // are compared.
        std::array xs{band.m_Instance0->Position().x, band.m_Instance1->Position().x, band.m_Instance2->Position().x};
        std::ranges::sort(xs);
        return xs;
    };
    for (int step = 0; step < 60; step++) {
        // Even steps use short frames and odd ones long frames of 0.1 seconds, so that a big jump
        // at the moment of wrapping would show up as a gap.
        World::Get().Run(0.5, step % 2 ? 0.1 : 1 / 60.0);
        for (const ScrollBG* band : bands) {
            const auto [left, middle, right] = places(*band);
            ASSERT_LE(left, -12);
            // The last copy has to end beyond 30, the right end of the ground. With neighbours
            // exactly one range apart, the band then covers everything from -12 to there without a
            // gap or an overlap.
            ASSERT_GT(right + band->m_Range, 30);
            ASSERT_NEAR(middle - left, band->m_Range, 0.01f);
            ASSERT_NEAR(right - middle, band->m_Range, 0.01f);
        }
    }
    const auto now = [&] { return std::pair(places(*bands.back())[0], sand.m_Offset.x); };
    const auto before = now();
    PauseFor(1);
    // Compared exactly: in a pause neither the band nor the offset of the sand may move at all.
    EXPECT_EQ(now(), before);
    Run(0.2);
    EXPECT_NE(now().first, before.first);
    EXPECT_NE(now().second, before.second);
}

TEST_F(Race, DecorationsOfOneKindDontMoveInStep) {
    Start("piece decor 2 6 show race_gull\n piece decor 4 6 show race_gull");
    Run(2);
    const auto birds = Object::FindAllOfType<EvnAnim>();
    ASSERT_EQ(birds.size(), 2u);
    ASSERT_TRUE(birds[0]->m_Anim->Current(0) && birds[1]->m_Anim->Current(0));
    // Both gulls come with the level and have run for the same time, so equal track times would
    // mean that they flap in step.
    EXPECT_NE(birds[0]->m_Anim->Current(0)->time, birds[1]->m_Anim->Current(0)->time);
}

}
