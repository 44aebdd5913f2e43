/*
 * Checks Rarezuvovida's lightning on button 0, his rage on button 1 and his getting up after a
 * first death. Enter() starts him anew and counts what m_OnDie tells, so a test can see whether a
 * death was announced as well as whether he is dead.
 */
#include "data/state/GameDataManager.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "heroes/body/HeroGun.h"
#include "heroes/skills/SkillTable.h"

namespace {

bool Rages(HeroController& hero) { return hero.Gun().CurrentWeapon()->m_Rate == 2 * Field::kRate; }

const SkillRow kRows[] = {
    {.hero = "Rarezuvovida", .button = 0, .onEnemy = Field::kSkillRatio, .onRival = SkillField::kArenaRatio},
    {.hero = "Rarezuvovida", .button = 1, .shows = Rages},
};
INSTANTIATE_TEST_SUITE_P(Rarezuvovida, SkillEffect, testing::ValuesIn(kRows));

class RarezuvovidasSkills : public SkillField {
protected:
    void Enter() {
        PlayAs("Rarezuvovida").m_OnDie.Add(hero, [this] { deathsTold++; });
        // Some tests call Enter() more than once, so the count has to start again with the new
        // hero.
        deathsTold = 0;
    }
    int deathsTold = 0;
};

TEST_F(RarezuvovidasSkills, LightningStrikesTheNearestThreeAndHarderInARage) {
    Enter();
    // It is made first but stands farthest off, at 7 against 6, 3 and about 3.6, so a choice by
    // order of creation would fail.
    const ZombieController* fourth = Enemy({7, 0.8f});
    const ZombieController* nearest[] = {Enemy({6, 0.8f}), Enemy({-3, 0.8f}), Enemy({2, 3})};
    Use(1);
    world.Run(1);
    Use(0);
    world.Run(0.6);
    // The rage adds kSkillRatio to the plain factor of 1, and the lightning's own ratio multiplies
    // the sum.
    for (const ZombieController* enemy : nearest) EXPECT_FLOAT_EQ(Taken(enemy), (1 + kSkillRatio) * kSkillRatio * kDPS);
    EXPECT_EQ(Taken(fourth), 0);
}

TEST_F(RarezuvovidasSkills, NobodyHearsOfHisFirstDeathButOfHisSecond) {
    Enter();
    Hit(kHealth);
    world.Run(1.4);
    // He is still down at 1.4 seconds and up at 1.6, so the wait before he rises ends between the
    // two.
    EXPECT_TRUE(hero->IsDead());
    world.Run(0.2);
    EXPECT_FALSE(hero->IsDead());
    EXPECT_FLOAT_EQ(Health(), 0.3f * kHealth);
    EXPECT_EQ(deathsTold, 0);
    world.Run(6); // its shield
    Hit(kHealth);
    world.Run(2);
    EXPECT_TRUE(hero->IsDead());
    EXPECT_EQ(deathsTold, 1);
}

TEST_F(RarezuvovidasSkills, HeGetsUpInTheArenaButNotInADuel) {
    for (const auto& [mode, getsUp] : {std::pair{GameMode::Arena, true}, {GameMode::PvP, false}}) {
        // The mode is set before Enter(), so that the hero already starts under it.
        GameDataManager::getInstance()->m_GameMode = mode;
        Enter();
        Hit(kHealth);
        world.Run(2);
        EXPECT_EQ(hero->IsDead(), !getsUp);
    }
}

TEST_F(RarezuvovidasSkills, HeStaysDownWhenTheRunEndsMeanwhile) {
    for (const char* end : {NotificationKey::OnMissionComplete, NotificationKey::OnMissionFail}) {
        Enter();
        Hit(kHealth);
        // One second is too early for him to have risen, so the end of the run reaches him while
        // he lies there.
        world.Run(1);
        Notifications::Post(end);
        world.Run(2);
        EXPECT_TRUE(hero->IsDead()) << end;
    }
}

}
