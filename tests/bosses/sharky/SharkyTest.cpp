#include "bosses/EveryBoss.h"
#include "bosses/sharky/BossSharky.h"

JOIN_EVERY_BOSS(BigSharky, {.events = {"burrow", "rumble", "snap"}})

namespace {

class Sharky : public Arena {
protected:
    using Skill = BossSharky::Skill;

    void AwaitStartOf(Skill skill) {
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill != skill; }, 30));
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == skill; }, 200));
    }
    float NextBlow() {
        const float before = Lost();
        Until([&] { return Lost() > before; });
        return Lost() - before;
    }
    bool Plays(const char* animation) const { return boss->m_SkeletonAnim->CurrentAnimation(0) == animation; }

    BossSharky* boss = static_cast<BossSharky*>(Spawn(EnemyClass::None, BossClass::BigSharky, {6, 0.05f}));
};

TEST_F(Sharky, OpensOnFootAndLaterBitesWithTheLastSkillsDamage) {
    EXPECT_NEAR(NextBlow(), boss->m_ZombieData->m_Dmg, 0.1f);
    EXPECT_EQ(boss->m_CurSkill, Skill::Smash);
    AwaitStartOf(Skill::Dive);
    BossSkill last;
    ASSERT_TRUE(Until(
        [&] {
            if (boss->m_OldSkill != Skill::Smash) last = boss->m_OldSkill;
            return boss->m_CurSkill == Skill::Smash;
        },
        200));
    EXPECT_NEAR(NextBlow(), SkillDamage(boss, last == Skill::Dive ? "FireBreath" : "SharkBite"), 0.1f);
}

TEST_F(Sharky, GlidesToTheEdgeThroughTheHeroAndCanBeHitOnlyAfterwards) {
    AwaitStartOf(Skill::Dive);
    EXPECT_NEAR(NextBlow(), SkillDamage(boss, "FireBreath"), 0.1f);
    EXPECT_FALSE(Hit(boss, 1));
    ASSERT_TRUE(Until([&] { return Plays("skill2_end"); }));
    EXPECT_NEAR(std::abs(boss->Position().x - boss->m_Arena.m_FirstPos.x), 8, 0.05f);
    const double surfaces = Time::Now();
    ASSERT_TRUE(Until([&] { return Hit(boss, 1); }));
    EXPECT_EQ(boss->m_CurSkill, Skill::None);
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill != Skill::None; }));
    EXPECT_NEAR(Time::Now() - surfaces, 1.5, 0.06);
}

TEST_F(Sharky, PassesUnderAHeroOnThePlatform) {
    Platform({0, 2.5f}, 4);
    AwaitStartOf(Skill::Dive);
    hero->SetPosition({0, 2.8f});
    const float before = Lost();
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill != Skill::Dive; }));
    EXPECT_EQ(Lost(), before);
}

TEST_F(Sharky, BitesTwoToFiveTimesWhereTheHeroStandsAndMissesOneWhoLeavesTheRipples) {
    for (const bool leaves : {false, true}) {
        hero->SetPosition({0, 0.05f});
        AwaitStartOf(Skill::Sharkbite);
        const float before = Lost();
        int bites = 0;
        for (Run(2.55); Plays("skill4_attack") && boss->m_SkeletonAnim->Current(0)->time < 1; bites++) {
            EXPECT_NEAR(boss->Position().x, hero->Position().x, 0.1f);
            EXPECT_FALSE(Hit(boss, 1));
            Run(0.7);
            if (leaves) hero->SetPosition(hero->Position() + Vec2{2, 0});
            Run(1.82);
        }
        EXPECT_TRUE(bites >= 2 && bites <= 5) << bites;
        EXPECT_NEAR(Lost() - before, leaves ? 0 : static_cast<float>(bites) * SkillDamage(boss, "SharkBite"), 0.5f);
        ASSERT_TRUE(Until([&] { return Hit(boss, 1); }));
        EXPECT_NEAR(std::abs(boss->Position().x - boss->m_Arena.m_FirstPos.x), 8, 0.05f);
    }
}

}
