#include "data/models/SkillCodes.h"
#include "data/state/GameConfigManager.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillTable.h"
#include "weapons/explosives/GrenadeController.h"

namespace {

constexpr float kRatio = Field::kSkillRatio;
const SkillRow kRows[] = {
    {.hero = "Hank", .button = 0, .foeAt = 6, .onEnemy = kRatio, .onRival = kRatio}, // grenades have no arena number
    {.hero = "Hank", .button = 1, .foeAt = 9, .onEnemy = kRatio, .onRival = SkillField::kArenaRatio},
};
INSTANTIATE_TEST_SUITE_P(Hank, SkillEffect, testing::ValuesIn(kRows));

class HanksSkills : public Field {
protected:
    HeroController& Hank() { return Play(Model("Hank")); }
};

TEST_F(HanksSkills, HankThrowsOneGrenadeForEachPress) {
    Hank();
    ZombieController* enemy = Enemy({6, 0.8f});
    world.Run(0.3);
    Press(Key::E, 0.8);
    EXPECT_EQ(Object::FindAllOfType<GrenadeController>().size(), 1u);
    EXPECT_FALSE(Button(0).CanActive());
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
}

TEST_F(HanksSkills, AGrenadeGoesToTheSideOfTheMouseOnceThatAims) {
    Hank();
    const ZombieController *aimedAtBefore = Enemy({5, 0.8f}), *pointedAt = Enemy({-6, 0.8f});
    world.Run(0.3);
    controls->m_ToggleAutoAim->Set(false);
    Input::FeedMouse(Camera::Main()->WorldToScreen({-4, 1}));
    world.Run(0.1);
    Press(Key::E, 3);
    EXPECT_EQ(Taken(aimedAtBefore), 0);
    EXPECT_GT(Taken(pointedAt), 0);
}

TEST_F(HanksSkills, HanksRocketWaitsForTheRelease) {
    Hank();
    ZombieController* enemy = Enemy({9, 0.8f});
    world.Run(0.3);
    Input::FeedKey(Key::R, true);
    world.Run(1);
    EXPECT_TRUE(Object::FindAllOfType<RocketLauncherController>().empty());
    Input::FeedKey(Key::R, false);
    world.Run(2);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
    Press(Key::R, 0.05); // let go before the launcher is up
    world.Run(0.2);
    EXPECT_EQ(Taken(enemy), kSkillRatio * kDPS) << "it cools down";
}

TEST_F(HanksSkills, HankSeesAsFarAsHisRocketOnlyWhileHeHoldsIt) {
    GameConfigManager::getInstance()->CF_AUTO_SHOT = false; // else he always sees that far
    const float usual = Hank().Aim().DetectRange();
    Press(Key::R, 0.3);
    ASSERT_GT(hero->Aim().DetectRange(), usual);
    hero->DoDie();
    Revive();
    world.Run(1);
    EXPECT_EQ(hero->Aim().DetectRange(), usual);
}

TEST_F(HanksSkills, AGrenadePutsAHeldLauncherAway) {
    Play(Model());
    Input::FeedKey(Key::R, true);
    world.Run(0.3);
    Press(Key::D, 0.3); // running frees the other button
    Press(Key::E);
    Input::FeedKey(Key::R, false);
    world.Run(1.5);
    const TrackEntry* launcher = hero->m_SkeletonAnim->Current(6);
    EXPECT_TRUE(!launcher || launcher->animation != "skill_Rocket_prepare");
}

TEST_F(HanksSkills, HankDrawsHisKnifeWhenEnemiesAreNear) {
    const HeroController& hank = Hank();
    ZombieController* enemy = Enemy({-1.2f, 0.8f});
    world.Run(0.3);
    Press(Key::Space, 1.5);
    EXPECT_TRUE(hank.m_Skills.Running(HeroSkill::NameCode::Courage));
    EXPECT_EQ(hank.Legs().TowardDirect(), MoveDirect::Left);
    EXPECT_EQ(hank.Gun().CountBulletShoot(), 0);
    EXPECT_FLOAT_EQ(Taken(enemy), 3 * kDPS) << "a swing is as much as a second of shooting";
    enemy->SetPosition({-8, 0.8f});
    Press(Key::Space, 1);
    EXPECT_GT(hank.Gun().CountBulletShoot(), 2);
    EXPECT_EQ(hank.Gun().CurrentWeapon()->m_Rate, kRate);
}

TEST_F(HanksSkills, HisKnifeReachesWhatHoversAboveHisHead) {
    const HeroController& hank = Hank();
    ZombieController* enemy = Enemy({0.1f, 2.2f});
    world.Run(0.3);
    Press(Key::Space, 1.5);
    EXPECT_TRUE(hank.m_Skills.Running(HeroSkill::NameCode::Courage));
    EXPECT_GT(Taken(enemy), 0);
}

TEST_F(HanksSkills, ARocketAskedForDuringTheCooldownLeavesAtTheRelease) {
    Hank();
    ZombieController* enemy = Enemy({9, 0.8f});
    Press(Key::R, 0.3);
    world.Run(kCooldown - 0.5);
    Press(Key::R, 1);
    world.Run(1.5);
    EXPECT_FLOAT_EQ(Taken(enemy), 2 * kSkillRatio * kDPS);
}

}
