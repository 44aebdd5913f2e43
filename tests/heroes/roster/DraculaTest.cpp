#include "data/models/SkillCodes.h"
#include "data/state/GameDataManager.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/skills/SkillTable.h"

namespace {

bool Rages(HeroController& hero) { return hero.m_Skills.Running(HeroSkill::NameCode::BloodseekerRage); }
constexpr float kSwampLasts = 5;
const SkillRow kRows[] = {
    {.hero = "Dracula", .button = 0, .shows = Rages},
    {.hero = "Dracula", .button = 1, .foeAt = 4, .onEnemy = kSwampLasts * Field::kSkillRatio, .tolerance = 0.51f},
    {.hero = "Dracula",
     .button = 1,
     .foeAt = 6,
     .shows = [](HeroController& hero) { return hero.m_Skills.IsAnyRunning(); }},
};
INSTANTIATE_TEST_SUITE_P(Dracula, SkillEffect, testing::ValuesIn(kRows));

class DraculasSkills : public SkillField {
protected:
    float Damage() const { return hero->m_HeroDataCurrent->m_Dmg; }
    void KillAt(Vec2 place, float fullHealth) {
        Notifications::Post(NotificationKey::OnBulletKillEnemy, EnemyKill{Enemy(place, fullHealth), {}});
    }
    void EnterTheArena() {
        GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
        PlayAs("Dracula").SetAIPvP(NewBot());
    }
};

TEST_F(DraculasSkills, HisDamageGrowsUntilHalfOfHisHealthIsGone) {
    PlayAs("Dracula");
    Hit(kHealth / 3);
    EXPECT_NEAR(Damage(), 1.25f * kDamage, 0.01f);
    Hit(kHealth / 2);
    EXPECT_FLOAT_EQ(Damage(), 1.5f * kDamage);
    hero->Health().SetHPChange(kHealth, /*showsNumber*/ false);
    EXPECT_FLOAT_EQ(Damage(), kDamage);
}

TEST_F(DraculasSkills, TheRageEntersHisDamageAtAHealAndDoesNotOutlastARevive) {
    PlayAs("Dracula");
    Use(0);
    EXPECT_FLOAT_EQ(Damage(), kDamage);
    hero->Health().SetHPChange(1, /*showsNumber*/ false);
    EXPECT_FLOAT_EQ(Damage(), kSkillRatio * kDamage);
    Hit(kHealth / 2);
    Hit(kHealth);
    Revive();
    EXPECT_FLOAT_EQ(Damage(), kDamage);
}

TEST_F(DraculasSkills, OnlyKillsInHisRageSendASoulThatHealsOnce) {
    PlayAs("Dracula");
    Hit(1000);
    KillAt({8, 1}, 500);
    world.Run(2);
    Use(0);
    KillAt({8, 1}, 700);
    world.Run(0.1);
    EXPECT_FLOAT_EQ(Health(), kHealth - 1000);
    Press(Key::A, 2);
    EXPECT_FLOAT_EQ(Health(), kHealth - 1000 + 70);
}

TEST_F(DraculasSkills, InTheArenaARivalsDeathHealsHimAndAMatesDoesNot) {
    EnterTheArena();
    HeroController *mate = Fighter(PlayTeam::Team_A, -5), *rival = Fighter(PlayTeam::Team_B, 5);
    Hit(1000);
    UseAsABot(0);
    mate->DoDie();
    rival->DoDie();
    world.Run(3);
    EXPECT_FLOAT_EQ(Health(), kHealth - 1000 + 0.1f * kHealth);
}

TEST_F(DraculasSkills, HisSwampBlindsRivalsInItAndNoMate) {
    EnterTheArena();
    const HeroController *mate = Fighter(PlayTeam::Team_A, 2), *near = Fighter(PlayTeam::Team_B, 4),
                         *far = Fighter(PlayTeam::Team_B, 7);
    UseAsABot(1);
    world.Run(4);
    EXPECT_TRUE(near->IS_BLINDING);
    EXPECT_FALSE(mate->IS_BLINDING || far->IS_BLINDING);
}

TEST_F(DraculasSkills, HisSwampEndsWithHim) {
    PlayAs("Dracula");
    const ZombieController* enemy = Enemy({3, 1});
    Use(1, 0.5);
    hero->DoDie();
    world.Run(2);
    EXPECT_FLOAT_EQ(Taken(enemy), 2 * 0.2f * kSkillRatio * kDPS);
}

}
