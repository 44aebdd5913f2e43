#include "enemies/Arena.h"
#include "enemies/kinds/Z_Shielder.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "weapons/beams/LineController.h"

namespace {

class Shielders : public Arena {
protected:
    void Comes(float x) { shielder = static_cast<Z_Shielder*>(Ready(EnemyClass::Shielder, {x, 0.05f})); }
    bool Becomes(ShielderState state) const {
        return Until([&] { return shielder->m_ShielderState == state; });
    }
    bool IsHurtByAHit() const {
        const float before = shielder->GetHPRatio();
        EXPECT_TRUE(Hit(shielder, 1)) << "the shot ends on it either way";
        return shielder->GetHPRatio() < before;
    }

    Z_Shielder* shielder = nullptr;
};

TEST_F(Shielders, AreSafeOnlyWhileClosedAndFireThriceAnOpening) {
    Comes(6);
    for (int round = 1; round <= 2; round++) {
        EXPECT_FALSE(IsHurtByAHit());
        EXPECT_TRUE(shielder->m_AnimShield->IsLive());
        for (const ShielderState state : {ShielderState::None, ShielderState::Open, ShielderState::None}) {
            ASSERT_TRUE(Becomes(state));
            EXPECT_TRUE(IsHurtByAHit());
            EXPECT_FALSE(shielder->m_AnimShield->IsLive());
            EXPECT_EQ(shielder->m_AimingLine->IsLive(), state == ShielderState::Open);
        }
        ASSERT_TRUE(Becomes(ShielderState::Close));
        EXPECT_FLOAT_EQ(Lost(), static_cast<float>(3 * round) * shielder->m_ZombieData->m_Dmg);
    }
}

TEST_F(Shielders, FireAlongTheLockedLineWhereverTheHeroHasGone) {
    Platform({0, 2.2f}, 2);
    hero->SetPosition({0, 2.45f});
    Comes(6);
    ASSERT_TRUE(Until([&] { return shielder->IS_LOCK_AIM; }));
    const LineRenderer& line = *shielder->m_AimingLine->m_Line;
    const Vec2 warned = (line.m_To - line.m_From).Normalized();
    EXPECT_GT(warned.y, 0.3f);
    hero->SetPosition({9, 0.05f});
    ASSERT_TRUE(Until([] { return Object::FindOfType<Z_GunnerBullet>() != nullptr; }, 1));
    EXPECT_LT(Vec2::Distance(Object::FindOfType<Z_GunnerBullet>()->m_MoveDirect, warned), 0.02f);
}

TEST_F(Shielders, KeepTheirCycleWhileTheyFollowTheHero) {
    Comes(15);
    for (int round = 0; round < 3; round++)
        for (const ShielderState next : {ShielderState::Open, ShielderState::Close}) {
            ASSERT_TRUE(Becomes(ShielderState::None));
            const float x = shielder->Position().x;
            hero->SetPosition({x - 19, 0.05f});
            Run(0.2);
            shielder->DoSleepStart(0.1f); // which idles
            ASSERT_TRUE(Becomes(next));
            EXPECT_NEAR(shielder->Position().x, x, 0.05f);
            Run(0.5);
            EXPECT_LT(shielder->Position().x, x - 0.3f);
        }
}

}
