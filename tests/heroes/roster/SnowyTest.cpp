/*
 * Checks Snowy's circling snowballs on button 0, his ice arrow on button 1 and the pan he swings
 * at close range instead of shooting. The snowball tests look for SnowSpiritBall objects, and the
 * arrow tests follow IceArrowFx from the choice of its enemy to the later strike. The pan tests
 * move or remove the reason to swing and expect shooting, fire rate and aiming line to return.
 */
#include "data/state/GameDataManager.h"
#include "heroes/body/HeroGun.h"
#include "heroes/roster/snowy/IceArrowFx.h"
#include "heroes/roster/snowy/SnowSpirit.h"
#include "heroes/skills/SkillTable.h"
#include "weapons/beams/LineController.h"

namespace {

constexpr float kRatio = Field::kSkillRatio, kArena = SkillField::kArenaRatio;
const SkillRow kRows[] = {
    // Its one ball starts on the foe and comes round twice.
    {.hero = "Snowy", .button = 0, .foeAt = 2.5f, .onEnemy = 3 * kRatio, .onRival = 3 * kArena},
    {.hero = "Snowy", .button = 1, .foeAt = 8, .onEnemy = kRatio, .onRival = kArena},
};
INSTANTIATE_TEST_SUITE_P(Snowy, SkillEffect, testing::ValuesIn(kRows));

using SnowysSkills = SkillField;

TEST_F(SnowysSkills, EachEvolutionAddsASnowball) {
    HeroModel model = Starter("Snowy");
    model.m_Evolve = 2;
    Play(model).m_OnLoadHeroDataFinish(); // as in the arena
    Use(0);
    const auto balls = Object::FindAllOfType<SnowSpiritBall>();
    ASSERT_EQ(balls.size(), 3u);
    // Three balls sit evenly on a circle of radius 2.5, so two neighbours are 2.5 times the root
    // of 3, about 4.33, apart.
    EXPECT_NEAR(Vec2::Distance(balls[0]->Position(), balls[1]->Position()), 2.5f * std::sqrt(3.0f), 0.01f);
}

TEST_F(SnowysSkills, AnyHerosDeathEndsTheSnowballs) {
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    PlayAs("Snowy").SetAIPvP(NewBot());
    HeroController* rival = Fighter(PlayTeam::Team_B, 9);
    UseAsABot(0);
    world.Run(1);
    ASSERT_TRUE(Object::FindOfType<SnowSpiritBall>());
    rival->DoDie();
    // No time runs between the death and this check, so the balls have to go at once.
    EXPECT_FALSE(Object::FindOfType<SnowSpiritBall>());
}

TEST_F(SnowysSkills, TheArrowFollowsTheNearestAndStrikesLater) {
    PlayAs("Snowy");
    ZombieController *far = Enemy({7, 0.8f}), *near = Enemy({-5, 0.8f});
    for (const SkillRef& skill : hero->m_HeroDataCurrent->m_ListSkill) skill->m_Level = 10;
    hero->m_OnLoadHeroDataFinish();
    Use(1);
    // At 9 it is now farther away than the other at 7, so an arrow that chose again would switch
    // to the wrong enemy.
    near->SetPosition({-9, 0.8f});
    world.Run(0.6);
    EXPECT_EQ(Object::FindOfType<IceArrowFx>()->Position(), near->Position());
    // After 0.6 seconds the arrow only hangs over the enemy; the damage comes within the next
    // second.
    EXPECT_EQ(Taken(near), 0);
    world.Run(1);
    EXPECT_FLOAT_EQ(Taken(near), 1.2f * kSkillRatio * kDPS) << "ten levels add a fifth";
    EXPECT_EQ(Taken(far), 0);
    EXPECT_FALSE(Object::FindOfType<IceArrowFx>());
}

TEST_F(SnowysSkills, TheArrowSparesAnEnemyThatThePoolHasReused) {
    PlayAs("Snowy");
    ZombieController* enemy = Enemy({7, 0.8f});
    Use(1);
    // The enemy counts as another one from here on, though the object and its place are the same,
    // so the strike has to be dropped.
    enemy->m_Life++;
    world.Run(1);
    EXPECT_EQ(Taken(enemy), 0);
}

TEST_F(SnowysSkills, HeSwingsHisPanWhenEnemiesAreNear) {
    PlayAs("Snowy");
    ZombieController* enemy = Enemy({-1.8f, 0.8f});
    world.Run(0.3);
    Press(Key::Space, 1.6);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 0);
    // Three swings fit into the 1.6 seconds, each worth 1.2 times kDPS.
    EXPECT_FLOAT_EQ(Taken(enemy), 3 * 1.2f * kDPS);
    enemy->SetPosition({-8, 0.8f});
    Press(Key::Space, 1);
    EXPECT_GT(hero->Gun().CountBulletShoot(), 2);
    // Swinging must not leave its mark on the weapon: back at a distance, he shoots at the normal
    // rate.
    EXPECT_EQ(hero->Gun().CurrentWeapon()->m_Rate, kRate);
}

TEST_F(SnowysSkills, TheAimingLineIsGoneWhileHeSwings) {
    PlayAs("Snowy");
    controls->m_ToggleAutoAim->Set(false);
    Enemy({1.8f, 0.8f});
    const Vec2 mouse = Camera::Main()->WorldToScreen({7, 3});
    // The mouse points away from the near enemy with the button held down, so he swings although
    // the player is aiming elsewhere.
    Input::FeedMouse(mouse, 0, true);
    world.Run(0.5);
    EXPECT_FALSE(hero->GetObject()->FindBelow("m_AimingLine")->IsActiveInTree());
    Input::FeedMouse(mouse, 0, false);
    world.Run(1);
    EXPECT_TRUE(hero->GetObject()->FindBelow("m_AimingLine")->IsActiveInTree());
}

}
