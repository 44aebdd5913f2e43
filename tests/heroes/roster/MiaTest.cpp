/*
 * Checks Mia's blink on E and her slash on R, in the shared SkillEffect suite and in scenes of
 * their own. The scenes start with Mia(), place enemies in her way, press keys for a set time and
 * then compare position, blinding and damage. Several of them cut into a skill with a pause, with
 * held fire or with a changed level, to show that it still ends where and when it should.
 */
#include "heroes/body/HeroGun.h"
#include "heroes/skills/SkillTable.h"

namespace {

const SkillRow kRows[] = {
    {.hero = "Mia", .button = 0, .foeAt = 3, .marks = [](const CharacterBase& foe) { return foe.IS_BLINDING; }},
    {.hero = "Mia", .button = 1, .foeAt = 1.2f, .onEnemy = Field::kSkillRatio, .onRival = SkillField::kArenaRatio},
};
INSTANTIATE_TEST_SUITE_P(Mia, SkillEffect, testing::ValuesIn(kRows));

class MiasSkills : public Field {
protected:
    HeroController& Mia() { return Play(Model("Mia")); }
};

TEST_F(MiasSkills, MiaBlinksThroughEnemiesAndBlindsThem) {
    Mia();
    // The enemy stands at 2.5 and the blink covers about 35 * 0.15 = 5.25, so she has to pass
    // through it to reach the expected place.
    ZombieController* enemy = Enemy({2.5f, 0.8f});
    world.Run(0.1);
    Press(Key::E, 0.05);
    EXPECT_FALSE(hero->DoHitted({.m_Dam = 10, .m_InstanceID = 1000}));
    world.Run(0.3);
    EXPECT_NEAR(hero->Position().x, 35 * 0.15f, 0.8f);
    EXPECT_TRUE(enemy->IS_BLINDING);
    EXPECT_EQ(Taken(enemy), 0);
    world.Run(3);
    EXPECT_FALSE(enemy->IS_BLINDING);
}

TEST_F(MiasSkills, MiasSlashHurtsOnceAndHoldsHerInTheAir) {
    Mia();
    ZombieController* enemy = Enemy({1.2f, 3});
    Press(Key::W, 0.3);
    // The height is noted when the slash starts; without the hold she would move away from it
    // during the next 0.3 seconds.
    const float y = hero->Position().y;
    Press(Key::R, 0.3);
    EXPECT_NEAR(hero->Position().y, y, 0.2f);
    world.Run(1);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(MiasSkills, APauseOnlyDelaysMiasBlinkAndSlash) {
    Mia();
    Press(Key::E, 0.05);
    Pause(1);
    Pause(1);
    // The blink's protection has to last through both pauses, as its remaining time must not run
    // out while the game stands still.
    EXPECT_FALSE(Hit(10));
    world.Run(0.3);
    EXPECT_NEAR(hero->Position().x, 35 * 0.15f, 0.8f);

    const ZombieController* enemy = Enemy(hero->Position() + Vec2{1.2f, 0.8f});
    Press(Key::R, 0.04);
    // The pause has to come before the slash lands, or the test would say nothing about a delayed
    // hit.
    ASSERT_EQ(Taken(enemy), 0);
    Pause(1);
    world.Run(1.5);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
}

TEST_F(MiasSkills, ASkillThatEndsWhileEverybodyWaitsGivesNoControlYet) {
    Mia();
    Press(Key::R);
    hero->DoPause(); // time runs on
    // Two seconds outlast the slash, so its end falls into the wait and control may come back only
    // with DoResume.
    world.Run(2);
    EXPECT_FALSE(hero->CanControl());
    hero->DoResume();
    ExpectFitToFight("after the wait");
}

TEST_F(MiasSkills, MiasBulletsDontHurtLikeHerSlashAndGoOnAfterIt) {
    Mia();
    ZombieController* far = Enemy({8, 0.8f});
    Input::FeedKey(Key::Space, true);
    world.Run(0.5);
    Press(Key::R, 1.2);
    EXPECT_TRUE(hero->Gun().IsShooting());
    // A bullet is worth kDamage at most, so the slash's ratio leaking into the bullets would push
    // the sum above shots times kDamage.
    EXPECT_LE(Taken(far), kDamage * static_cast<float>(hero->Gun().CountBulletShoot()));
}

TEST_F(MiasSkills, BlinksLevelShortensItsCooldown) {
    Mia().m_HeroDataCurrent->m_ListSkill[0]->m_Level = 10; // a fifth
    hero->m_OnLoadHeroDataFinish();
    // With a fifth off, the cooldown is 0.8 of kCooldown: at 0.7 the button is still shut, and at
    // 0.7 + 0.15 = 0.85 it is open.
    Press(Key::E, 0.7 * kCooldown);
    EXPECT_FALSE(Button(0).CanActive());
    world.Run(0.15 * kCooldown);
    EXPECT_TRUE(Button(0).CanActive());
}

TEST_F(MiasSkills, EveryFourthShotOfMiaIsCriticalWhoeverAims) {
    for (const bool isAutomatic : {true, false}) {
        Mia();
        Enemy({7, 0.8f});
        std::vector<bool> crits;
        hero->Gun().m_OnAttack.Add(hero, [&] { crits.push_back(hero->Gun().TakeCritChance() == 1); });
        controls->m_ToggleAutoAim->Set(isAutomatic);
        controls->OnTouchShootStart();
        world.Run(1.1);
        ASSERT_GE(crits.size(), 8u);
        // Indexes 3 and 7 are the critical ones, and the count starts afresh for the second round
        // because Mia() sets up a new hero.
        for (std::size_t i = 0; i < 8; i++) EXPECT_EQ(crits[i], (i + 1) % 4 == 0) << i << " " << isAutomatic;
    }
}

}
