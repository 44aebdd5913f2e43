/*
 * Checks Rediro's luck shield on button 0 and his dice on button 1. The table row allows for a
 * random die, while the scenes take chance out by asking for a given roll or by setting the rates.
 * The shield scenes read both his health and the animation on track 12, which shows how many hits
 * are left. The last two tests load the hero data again to see what that does to luck and
 * cooldowns.
 */
#include "engine/figures/Skeleton.h"
#include "heroes/roster/rediro/HeroRediro.h"
#include "heroes/skills/SkillTable.h"

namespace {

// Which die falls is luck: from the black one's half up to the red one's 1.8 and its burn.
const SkillRow kRows[] = {
    {.hero = "Rediro",
     .button = 0,
     .shows = [](HeroController& h) { return h.m_SkeletonAnim->CurrentAnimation(12) == "skill_luckshield_loop3"; }},
    {.hero = "Rediro", .button = 1, .foeAt = 6, .onEnemy = 3.275f, .onRival = 2.125f, .tolerance = 2.03f},
};
// Around 3.275 the tolerance of 2.03 accepts 1.245 to 5.305 from an enemy, wide enough for any of
// the three dice.
INSTANTIATE_TEST_SUITE_P(Rediro, SkillEffect, testing::ValuesIn(kRows));

class RedirosSkills : public SkillField {
protected:
    HeroRediro& Rediro() { return *PlayAs("Rediro").GetComponent<HeroRediro>(); }
};

TEST_F(RedirosSkills, HisShieldNeedsASecondThenTakesThreeHits) {
    Rediro();
    Use(0);
    // This hit comes before the shield is up and still costs him 10, which is why the later checks
    // start from kHealth - 10.
    Hit(10);
    EXPECT_EQ(Health(), kHealth - 10);
    world.Run(1);
    for (const char* left : {"skill_luckshield_loop2", "skill_luckshield_loop1", "skill_luckshield_end"}) {
        // The hit counts as landed even though the shield pays for it, so the result is true while
        // his health stays the same.
        EXPECT_TRUE(Hit(10));
        EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(12), left);
        Press(Key::W, 0.1); // a jump resets the pose
    }
    EXPECT_EQ(Health(), kHealth - 10);
    Hit(10);
    EXPECT_EQ(Health(), kHealth - 20);
}

TEST_F(RedirosSkills, HisShieldOutlastsAFallButNotItsTime) {
    Rediro();
    Use(0);
    world.Run(1.5);
    hero->DoRespawn(0.5f, /*isForced*/ false);
    // At 1.5 + 4 = 5.5 seconds the shield still holds, and 0.6 later it is gone; the fall neither
    // ends nor renews it.
    world.Run(4);
    Hit(10);
    EXPECT_EQ(Health(), kHealth);
    world.Run(0.6);
    Hit(10);
    EXPECT_EQ(Health(), kHealth - 10);
}

TEST_F(RedirosSkills, RollsFallByTheirChances) {
    using enum DiceType;
    const HeroRediro& rediro = Rediro();
    // The rolls sit on both sides of each border: red up to 45, white up to 75, black up to 100.
    for (const auto& [roll, dice] : {std::pair{0, Red}, {45, Red}, {46, White}, {75, White}, {76, Black}, {100, Black}})
        EXPECT_EQ(rediro.GetDiceType(roll), dice) << roll;
}

TEST_F(RedirosSkills, RedBurnsWhiteSlowsAndBlackOnlyHurts) {
    // Dice are tried in the order red, white, black; -1 shuts one out and 1 lets it take whatever
    // comes, so {-1, 1, 1} always gives white.
    const struct {
        std::vector<float> rate;
        float damage, speed;
    } cases[] = {{{1, 1, 1}, 1.8f * kSkillRatio + 0.8f, 0},
                 {{-1, 1, 1}, kSkillRatio, -0.6f},
                 {{-1, -1, 1}, 0.5f * kSkillRatio, 0}};
    for (const auto& c : cases) {
        Rediro().m_RollTheDiceRate = c.rate;
        ZombieController* enemy = Enemy({6, 0.8f});
        world.Run(0.3);
        Use(1);
        // The slowing is still there after seven seconds and has worn off after three more, when
        // the burn is complete too.
        world.Run(7);
        EXPECT_FLOAT_EQ(enemy->SpeedBuff(), c.speed);
        world.Run(3);
        EXPECT_EQ(enemy->SpeedBuff(), 0);
        EXPECT_NEAR(Taken(enemy) / kDPS, c.damage, 0.001f);
        // An enemy left standing would be a second target for the next case.
        Object::Destroy(enemy->GetObject());
    }
}

TEST_F(RedirosSkills, LuckCountsOnceThoughTheArenaLoadsTwice) {
    const float lucky = Rediro().m_HeroDataCurrent->m_CritChance;
    EXPECT_FLOAT_EQ(lucky, hero->m_HeroData->m_CritChance + 0.15f);
    // Loading again has to start from the base chance; adding to the current one would give the
    // 0.15 twice.
    hero->m_OnLoadHeroDataFinish();
    EXPECT_EQ(hero->m_HeroDataCurrent->m_CritChance, lucky);
}

TEST_F(RedirosSkills, LevelsShortenHisCooldowns) {
    Rediro();
    for (const SkillRef& skill : hero->m_HeroDataCurrent->m_ListSkill) skill->m_Level = 10;
    hero->m_OnLoadHeroDataFinish();
    for (const int i : {0, 1}) EXPECT_FLOAT_EQ(Button(i).m_SkillData->m_CoolDown, 0.8f * kCooldown);
}

}
