#include "enemies/Arena.h"
#include "enemies/kinds/Z_Dog.h"
#include "enemies/kinds/Z_Gunner.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/values/EnumName.h"
#include "heroes/body/HeroLegs.h"

namespace {

class EveryKind : public Arena, public testing::WithParamInterface<EnemyClass> {};

std::string NameOf(const testing::TestParamInfo<EnemyClass>& each) { return std::string(EnumName(each.param)); }

TEST_P(EveryKind, HitsWhoStandsStillWithEachAttackFromAnywhere) {
    const int errors = Log::ErrorCount();
    for (const float x : {-8.f, -5.f, -3.3f, -2.9f, -1.45f, 0.8f, 1.15f, 1.38f, 2.f, 4.f, 5.9f}) {
        hero->SetPosition({0, 0.05f});
        ZombieController* enemy = Spawn(GetParam(), {x, 0.05f});
        const double arrives = enemy->m_ZombieData->m_AttackType == AttackType::Melee ? 1.5 : 2.5;
        const int attacks = enemy->CountAttack();
        for (int attack = 1; attack <= 2; attack++) {
            ASSERT_TRUE(Until([&] { return enemy->CountAttack() == attacks + attack; })) << "from " << x;
            const float before = Lost(), place = enemy->Position().x;
            EXPECT_TRUE(Until([&] { return Lost() > before; }, arrives)) << "attack " << attack << " from " << place;
        }
        enemy->ForceDie();
        Run(3.5);
        EXPECT_TRUE(Pool::IsInBin(enemy->GetObject()));
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}
INSTANTIATE_TEST_SUITE_P(Enemies, EveryKind,
                         testing::Values(EnemyClass::Runner, EnemyClass::Poggy, EnemyClass::Sharky, EnemyClass::Chaser,
                                         EnemyClass::ChaserB, EnemyClass::Dog, EnemyClass::Gunner, EnemyClass::GunnerB,
                                         EnemyClass::Turret, EnemyClass::Thrower, EnemyClass::Bouncer,
                                         EnemyClass::Shielder, EnemyClass::Bat, EnemyClass::Fish, EnemyClass::FireBat,
                                         EnemyClass::Dragonfly, EnemyClass::Quadrone),
                         NameOf);

class Reused : public EveryKind {};

// The bomber's first step ends above the hero.
TEST_P(Reused, FightsAgainWheneverItWasKilled) {
    const int errors = Log::ErrorCount();
    for (double age = 0; age < 11; age += 0.37) {
        ZombieController* enemy = Spawn(GetParam(), {-11, 0.05f});
        ASSERT_TRUE(Until([&] { return enemy->IS_ALIVE; }));
        Run(age);
        enemy->ForceDie();
        Run(4); // what it has thrown is gone, too
        ASSERT_TRUE(Pool::IsInBin(enemy->GetObject())) << age;

        const float before = Lost();
        ASSERT_EQ(Spawn(GetParam(), {-3.5f, 0.05f}), enemy);
        EXPECT_TRUE(Until([&] { return Lost() > before; }, 6)) << "killed at " << age;
        EXPECT_TRUE(enemy->m_SkeletonAnim->IsLive()) << age;
        EXPECT_TRUE(Hit(enemy, 1e6f) && enemy->IsDead()) << age;
        Run(4);
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}
INSTANTIATE_TEST_SUITE_P(Enemies, Reused,
                         testing::Values(EnemyClass::Thrower, EnemyClass::Bouncer, EnemyClass::Shielder,
                                         EnemyClass::Bat, EnemyClass::Fish, EnemyClass::FireBat, EnemyClass::Dragonfly,
                                         EnemyClass::Quadrone, EnemyClass::TransDeath),
                         NameOf);

using Kinds = Arena;

TEST_F(Kinds, ADogBitesWhoIsNearAndLeapsAtWhoIsNot) {
    for (const auto& [x, leaps] : {std::pair{2.f, false}, {5.f, true}}) {
        auto* dog = static_cast<Z_Dog*>(Spawn(EnemyClass::Dog, {x, 0.05f}));
        const float before = Lost();
        ASSERT_TRUE(Until([&] { return Lost() > before; }));
        EXPECT_EQ(dog->m_SlamState != Z_Dog::SlamState::None, leaps) << x;
        dog->ForceDie();
        Run(3.5);
    }
}

TEST_F(Kinds, AGunnerAimsUpAndSendsABurstOneWay) {
    Ground({0, 3.5f}, {1, 0.2f});
    hero->SetPosition({0, 3.65f});
    auto* gunner = static_cast<Z_Gunner*>(Ready(EnemyClass::GunnerB, {8, 0.05f}));
    const auto shots = [] { return Object::FindAllOfType<Z_GunnerBullet>(); };
    ASSERT_TRUE(Until([&] { return shots().size() == 3; }));
    for (const Z_GunnerBullet* shot : shots()) {
        EXPECT_EQ(shot->m_MoveDirect, shots()[0]->m_MoveDirect);
        EXPECT_FLOAT_EQ(shot->m_BulletData->m_BulletSpeed, 12) << "as its row says";
    }
    Run(1.2);
    EXPECT_FLOAT_EQ(Lost(), 3 * gunner->m_ZombieData->m_Dmg);
}

TEST_F(Kinds, AGunnersShotsGoOverWhoDucksInTimeAndHitWhoStaysDown) {
    Ready(EnemyClass::Gunner, {6, 0.05f});
    ASSERT_TRUE(Until([] { return Object::FindOfType<Z_GunnerBullet>(); }));
    hero->Legs().DoCrouchStart();
    Run(1);
    EXPECT_EQ(Lost(), 0);
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
}

TEST_F(Kinds, ATurretsShotsGoOverWhoCrouches) {
    for (const bool crouches : {true, false}) {
        ZombieController* turret = Ready(EnemyClass::Turret, {6, 0.05f});
        if (crouches) hero->Legs().DoCrouchStart();
        Run(6);
        EXPECT_EQ(Lost() > 0, !crouches);
        hero->Legs().DoCrouchEnd();
        turret->ForceDie();
        Run(3);
    }
}

TEST_F(Kinds, ATurretFiresStraightAheadWhereverTheHeroIs) {
    Ground({0, 3.5f}, {1, 0.2f});
    hero->SetPosition({0, 3.65f});
    Ready(EnemyClass::Turret, {8, 0.05f});
    ASSERT_TRUE(Until([] { return Object::FindOfType<Z_GunnerBullet>() != nullptr; }));
    EXPECT_LT(Object::FindOfType<Z_GunnerBullet>()->m_MoveDirect.x, -0.99f);
    Run(5);
    EXPECT_EQ(Lost(), 0);
}

TEST_F(Kinds, WhoSleepsOrIsBlindLeavesTheHeroAlone) {
    for (const EnemyClass kind : {EnemyClass::Runner, EnemyClass::Chaser, EnemyClass::Dog, EnemyClass::Gunner})
        for (const auto stop : {&ZombieController::DoSleepStart, &ZombieController::DoBlindStart}) {
            ZombieController* enemy = Ready(kind, {12, 0.05f});
            const float before = Lost();
            (enemy->*stop)(6);
            Run(5.9);
            EXPECT_EQ(Lost(), before) << EnumName(kind);
            EXPECT_NEAR(enemy->Position().x, 12, 0.3f) << EnumName(kind);
            EXPECT_TRUE(Until([&] { return Lost() > before; })) << EnumName(kind);
            enemy->ForceDie();
            Run(3.5);
        }
}

TEST_F(Kinds, WhoIsSlowedWhileRunningRunsSlower) {
    for (const EnemyClass kind : {EnemyClass::Runner, EnemyClass::Chaser, EnemyClass::Gunner}) {
        ZombieController* enemy = Ready(kind, {19, 0.05f});
        Run(0.5);
        const float speed = enemy->m_ZombieData->m_RunSpeed;
        enemy->ApplySpeedBuff("ice", -0.5f, 1);
        Run(0.5);
        EXPECT_NEAR(enemy->m_RigidBody->Velocity().x, -speed / 2, 0.01f) << EnumName(kind);
        Run(1);
        EXPECT_NEAR(enemy->m_RigidBody->Velocity().x, -speed, 0.01f) << EnumName(kind);
        enemy->ForceDie();
    }
}

TEST_F(Kinds, WhoDiedFallingComesBackStandingOnPlatforms) {
    Platform({0, 2.3f}, 30);
    ZombieController* chaser = Ready(EnemyClass::Chaser, {3, 2.55f});
    ASSERT_TRUE(Until([&] { return chaser->m_CurrentState == ZombieState::Fall; }));
    chaser->ForceDie();
    Run(2);
    ASSERT_EQ(Spawn(EnemyClass::Chaser, {14, 2.55f}), chaser);
    Run(2);
    EXPECT_GT(chaser->Position().y, 2.4f);

    ZombieController* runner = Ready(EnemyClass::Runner, {150, 0}); // beyond the ground
    runner->ForceDie();
    Run(2);
    ASSERT_EQ(Spawn(EnemyClass::Runner, {14, 4}, {.m_Delay = 1}), runner);
    Run(0.9);
    EXPECT_FLOAT_EQ(runner->Position().y, 4) << "it waits where it was put";
}

}
