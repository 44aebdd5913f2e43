/*
 * Throws single shots at a hero in an arena without any boss and checks when they end, where, and
 * whom they hurt. Take spawns a prefab from the pool, the test throws or shows it, and Until or
 * Run moves time on. Ending has two stages that are checked apart: a shot first stops being alive
 * or live, and its object reaches the pool's bin later.
 */
#include "bosses/shots/BulldozerRocket.h"
#include "bosses/shots/WarningBomb.h"
#include "enemies/Arena.h"
#include "weapons/beams/LineController.h"

namespace {

class BossShots : public Arena {
protected:
    template <class T>
    static T* Take(const std::string& name, Vec2 place) {
        return Pool::Spawn(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Boss/" + name), place)
            ->GetComponent<T>();
    }
};

TEST_F(BossShots, AThrownRocketLandsOnItsPointAfterTwoSecondsAndHurtsWhoIsNear) {
    // Only the points 0 and 1 are near enough to the hero to cost him the 77 set below. The flight
    // takes two seconds whatever the distance: from x = 10 it covers 26 units to -16 but only 6 to
    // 4.
    const struct { float x, damage; } cases[] = {{-16, 0}, {1, 77}, {0, 77}, {4, 0}, {18, 0}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.x);
        auto* rocket = Take<EvilMechRocket>("EvilMechRocket", {10, 4});
        const double start = Time::Now();
        const float before = Lost();
        rocket->m_ZombieData->m_Dmg = 77;
        rocket->ThrowToPos({c.x, 0});
        ASSERT_TRUE(Until([&] { return !rocket->IS_ALIVE; }));
        EXPECT_NEAR(Time::Now() - start, 2, 0.15);
        EXPECT_NEAR(rocket->Position().x, c.x, 0.7f);
        // The dead rocket's object needs up to this long to reach the bin. Comparing the loss
        // after the wait also shows that the blast hurts just once.
        Run(3.1);
        EXPECT_EQ(Lost() - before, c.damage);
        EXPECT_TRUE(Pool::IsInBin(rocket->GetObject()));
    }
}

TEST_F(BossShots, ARocketThatTouchesNothingGoesAfterFourSeconds) {
    auto* rocket = Take<EvilMechRocket>("EvilMechRocket", {10, 4});
    // Otherwise the ground would end the flight, and the time limit would never be reached.
    rocket->m_BulletData->m_CollideWithGround = false;
    rocket->ThrowToPos({5, 0});
    Run(3.9);
    EXPECT_TRUE(rocket->IS_ALIVE);
    // 3.9 and 0.2 seconds enclose the limit of four. This rocket is binned at once, without the
    // long wait that follows a hit.
    Run(0.2);
    EXPECT_TRUE(Pool::IsInBin(rocket->GetObject()));
}

TEST_F(BossShots, ALockedRocketStrikesWhereTheHeroWasAtTheLock) {
    for (const bool stepsAside : {false, true}) {
        hero->SetPosition({0, 0.05f});
        const float before = Lost();
        auto* rocket = Take<BulldozerRocket>("BulldozerRocket", {-10, 2});
        rocket->ThrowToPos(hero, {-9, 8});
        Run(0.3);
        // He moves after the throw but before the rocket flies. The marker must follow him to 3;
        // an aim fixed at the throw would still be at 0.
        hero->SetPosition({3, 0.05f});
        ASSERT_TRUE(Until([&] { return rocket->m_State == BulldozerRocket::State::Fly; }));
        EXPECT_TRUE(rocket->m_LineAim->IsLive());
        EXPECT_NEAR(rocket->m_AnimLockTarget->Position().x, 3, 0.1f);
        // From Fly on the aim is settled: the rocket comes down at 3 in both rounds, and a hero
        // who is at 7 by then loses nothing.
        if (stepsAside) hero->SetPosition({7, 0.05f});
        ASSERT_TRUE(Until([&] { return !rocket->IS_ALIVE; }, 1));
        EXPECT_NEAR(rocket->Position().x, 3, 1);
        EXPECT_EQ(Lost() > before, !stepsAside);
        EXPECT_FALSE(rocket->m_AnimLockTarget->IsLive() || rocket->m_LineAim->IsLive());
        Run(3.1);
    }
}

TEST_F(BossShots, ALockedRocketThatMeetsTheHeroWhileRisingEndsThere) {
    auto* rocket = Take<BulldozerRocket>("BulldozerRocket", {-3, 0.6f});
    rocket->ThrowToPos(hero, {6, 2});
    Run(2.5);
    EXPECT_EQ(rocket->m_State, BulldozerRocket::State::Boom);
    EXPECT_NEAR(rocket->Position().x, 0, 1);
    EXPECT_GT(Lost(), 0);
}

TEST_F(BossShots, ABombWarningGoesAfterItsTimeAndIsInThePoolASecondLater) {
    auto* warning = Take<WarningBomb>("WarningBomb", {});
    warning->ShowWarning(4, 0, 1, /*loop*/ true);
    Run(0.9);
    EXPECT_TRUE(warning->IsLive());
    // The warning lasts one second although it loops. At 1.1 seconds it is neither live nor in the
    // bin, at 2.1 it is in the bin.
    Run(0.2);
    EXPECT_FALSE(warning->IsLive() || Pool::IsInBin(warning->GetObject()));
    Run(1);
    EXPECT_TRUE(Pool::IsInBin(warning->GetObject()));
}

}
