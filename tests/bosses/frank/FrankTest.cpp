/*
 * Checks Frank's round of throwing bombs, closing in to punch, and throwing again, and that a
 * platform is no refuge from him. Come spawns him and returns when he has appeared, so times count
 * from there.
 */
#include "bosses/EveryBoss.h"
#include "bosses/frank/BossFrank.h"
#include "enemies/shots/Z_ThrowerBullet.h"

JOIN_EVERY_BOSS(Frank,
                {.events = {"dame", "fire", "groan", "jolt", "smash"}, .bones = {"fire_point", "gun_direct", "root"}})

namespace {

class Frank : public Arena {
protected:
    BossFrank* Come(float x) {
        auto* boss = static_cast<BossFrank*>(Spawn(EnemyClass::None, BossClass::Frank, {x, 0.05f}));
        // EXPECT, because ASSERT cannot be used in a function that returns a value.
        EXPECT_TRUE(Until([&] { return boss->HasAppeared(); }));
        return boss;
    }
};

TEST_F(Frank, LobsBombsAtTheHeroFromWhereHeStands) {
    for (const float x : {4.0f, -9.0f, 19.0f}) {
        const float before = Lost();
        BossFrank* boss = Come(x);
        ASSERT_TRUE(Until([&] { return Lost() > before; }, 5)) << x;
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, "FireBreath"), 0.1f);
        EXPECT_NEAR(boss->Position().x, x, 0.01f);
        boss->ForceDie();
        // Lets the bombs of the dead Frank come down before the next pass reads Lost().
        Run(5);
    }
}

TEST_F(Frank, PunchesOnceABlowAfterSixSecondsAndThrowsAgainAfterTenMore) {
    BossFrank* boss = Come(12);
    Run(5.9);
    EXPECT_EQ(boss->m_CurSkill, BossFrank::Skill::Throw);
    Run(2.3); // his last bomb has come down
    const float before = Lost();
    ASSERT_TRUE(Until([&] { return Lost() > before; }));
    EXPECT_NEAR(boss->Position().x, 2.7f, 0.9f);
    Run(1);
    // A second later the loss is still that of one slam, so a blow does not hurt twice.
    EXPECT_NEAR(Lost() - before, SkillDamage(boss, "Slam"), 0.1f);
    EXPECT_TRUE(Until([&] { return boss->m_CurSkill == BossFrank::Skill::Throw; }));
}

TEST_F(Frank, BombsAHeroOnAPlatformAndThenJumpsUpToHim) {
    Platform({0, 2.3f}, 3.5f);
    hero->SetPosition({0, 2.6f});
    BossFrank* boss = Come(8);
    Run(5.9);
    EXPECT_GT(Lost(), 0);
    // Both conditions together, so that flying past the platform's height in a jump is not enough.
    EXPECT_TRUE(Until([&] { return boss->IsOnGround() && boss->Position().y > 2.3f; }));
}

}
