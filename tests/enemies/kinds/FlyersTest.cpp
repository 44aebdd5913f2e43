#include "enemies/Arena.h"
#include "enemies/kinds/Z_Quadrone.h"
#include "enemies/kinds/Z_TransDeath.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "weapons/beams/LineController.h"

namespace {

using Flyers = Arena;
using enum EnemyClass;

TEST_F(Flyers, ComeThroughWallsAndHitFromAboveAndBelow) {
    Platform({0, 4.8f}, 2);
    Ground({9, 10}, {1, 20});
    hero->SetPosition({0, 5.05f});
    for (const EnemyClass kind : {Bat, FireBat, Dragonfly, Quadrone})
        for (const Vec2 place : {Vec2{12, 9}, Vec2{0.1f, 14}, Vec2{-0.1f, 0.5f}, Vec2{-4, 1}}) {
            ZombieController* flyer = Spawn(kind, place);
            const float before = Lost();
            ASSERT_TRUE(Until([&] { return Lost() > before; })) << EnumName(kind) << " from " << place.x;
            EXPECT_LT(flyer->Position().x, 8);
            flyer->ForceDie();
            Run(2);
        }
}

TEST_F(Flyers, DieWhereTheyAreAndBatsLeaveNoBody) {
    for (const auto& [kind, isSeen] :
         {std::pair{Bat, false}, {FireBat, false}, {Dragonfly, true}, {TransDeath, true}}) {
        ZombieController* flyer = Ready(kind, {15, 6});
        Run(0.6);
        const Vec2 place = flyer->Position();
        ASSERT_NE(place.x, 15) << EnumName(kind);
        Hit(flyer, 1e6f);
        Run(1);
        EXPECT_EQ(flyer->Position(), place) << EnumName(kind);
        EXPECT_EQ(flyer->m_SkeletonAnim->IsLive(), isSeen) << EnumName(kind);
    }
}

TEST_F(Flyers, AQuadroneFiresFourShotsWhereItsMarkerLocked) {
    auto* drone = static_cast<Z_Quadrone*>(Ready(Quadrone, {5, 4}));
    ASSERT_TRUE(Until([&] { return drone->IS_LOCK_AIM; }));
    const Vec2 locked = drone->m_AnimLockTarget->Position();
    EXPECT_NEAR(locked.x, 0, 0.01f);
    hero->SetPosition({-9, 0.05f});
    const auto shots = [] { return Object::FindAllOfType<Z_GunnerBullet>(); };
    Run(0.6);
    EXPECT_TRUE(shots().empty()) << "there is time to get away";
    ASSERT_TRUE(Until([&] { return shots().size() == 4; }, 1));
    for (const Z_GunnerBullet* shot : shots()) EXPECT_LT(Vec2::Distance(shot->m_TargetPos, locked), 0.01f);
    while (drone->IS_LOCK_AIM) {
        ASSERT_LT(Vec2::Distance(drone->m_AnimLockTarget->Position(), locked), 0.1f);
        Run(0.02);
    }
    Run(0.1);
    EXPECT_NEAR(drone->m_LineAim->m_Line->m_To.x, -9, 0.1f);
    EXPECT_EQ(Lost(), 0);

    drone->DoBlindStart(1);
    Run(0.5);
    EXPECT_FALSE(drone->m_AnimLockTarget->IsLive() || drone->m_LineAim->IsLive());
    Run(1);
    EXPECT_TRUE(drone->m_AnimLockTarget->IsLive() && drone->m_LineAim->IsLive());
}

TEST_F(Flyers, ABomberPatrolsFromWhereItAppearedInThisLife) {
    for (const auto& [origin, facing] : {std::pair{20.f, MoveDirect::Right}, {-30.f, MoveDirect::Left}}) {
        auto* bomber = static_cast<Z_TransDeath*>(Spawn(TransDeath, {origin, 5}, {.m_Direct = facing}));
        bomber->m_StepMove = 2;
        Run(0.1);
        bomber->DoActive(); // before it is there
        const auto falling = [] {
            return std::ranges::count_if(Object::FindAllOfType<ZombieBomb>(), &ZombieBomb::IS_ALIVE);
        };
        for (const float step : {1.f, 2.f, 1.f, 0.f, 1.f}) {
            ASSERT_TRUE(Until([&] { return falling() == 2; }));
            EXPECT_NEAR(bomber->Position().x, origin + step * bomber->m_DeltaMove * static_cast<float>(facing), 0.01f);
            EXPECT_FLOAT_EQ(bomber->Position().y, 5);
            ASSERT_TRUE(Until([&] { return falling() == 0; }));
        }
        bomber->ForceDie();
        Run(4);
    }
}

}
