/*
 * Checks the Destroyer's bullets and its sweeping laser. UntilTheLaser spawns it at a given x and
 * returns as the beam goes on, so the times in the tests count from there, and the bullets shot
 * before are already in Lost().
 */
#include "bosses/EveryBoss.h"
#include "bosses/destroyer/BossDestroyer.h"
#include "bosses/kit/LaserBoss.h"
#include "weapons/beams/LaserBeamController.h"

JOIN_EVERY_BOSS(Destroyer, {.place = {6, 2.8f}, .events = {"fire"}, .bones = {"fire_point", "Aim_target", "root"}})

namespace {

class Destroyer : public Arena {
protected:
    void UntilTheLaser(float x) {
        boss = static_cast<BossDestroyer*>(Spawn(EnemyClass::None, BossClass::Destroyer, {x, 2.8f}));
        ASSERT_TRUE(Until([&] { return boss->m_LaserBeam->m_IsOn; }, 20));
    }
    Vec2 Beam() const { return boss->m_LaserBeam->m_LaserBeam->endPos - boss->m_LaserBeam->m_LaserBeam->startPos; }

    BossDestroyer* boss = nullptr;
};

TEST_F(Destroyer, ShootsWithItsPlainDamageAndBurnsWithHalfASecondsOfItsLaser) {
    UntilTheLaser(6);
    const float damage = boss->m_ZombieData->m_Dmg, byBullets = Lost();
    EXPECT_GT(byBullets, 0);
    // remainder measures to the nearest multiple: with a damage of 10, a loss of 29.99 gives
    // -0.01, where fmod would give 9.99.
    EXPECT_NEAR(std::remainder(byBullets, damage), 0, 0.1f);
    ASSERT_TRUE(Until([&] { return Lost() > byBullets; }));
    EXPECT_NEAR(Lost() - byBullets, damage * 1.5f * 0.5f, 0.1f);
}

TEST_F(Destroyer, SweepsFromSteepToLevelAndBackOnEitherSideForEightSeconds) {
    for (const float side : {-1.0f, 1.0f}) {
        UntilTheLaser(-6 * side);
        // Mirrors the beam so that both sides read alike: from 6 it points left, and side -1 turns
        // its x around.
        const auto slope = [&] { return (Beam() * Vec2{side, 1}).Angle(); };
        EXPECT_NEAR(slope(), -60, 4);
        Run(2);
        EXPECT_NEAR(slope(), -3, 4);
        Run(2.5);
        EXPECT_NEAR(slope(), -60, 4);
        Run(3.3);
        EXPECT_TRUE(boss->m_LaserBeam->m_IsOn);
        Run(0.4);
        // 2 + 2.5 + 3.3 makes 7.8 seconds, still on; 0.4 more makes 8.2, and it is off.
        EXPECT_FALSE(boss->m_LaserBeam->m_IsOn);
        boss->ForceDie();
    }
}

TEST_F(Destroyer, CannotBurnThroughARock) {
    Ground({1.5f, 1.1f}, {1.5f, 2.2f});
    UntilTheLaser(6);
    const float before = Lost();
    Run(8);
    EXPECT_EQ(Lost(), before);
}

}
