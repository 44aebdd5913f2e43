#include "data/models/SkillCodes.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroAnimHandler.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/jet/VizaduzOvuController.h"
#include "heroes/skills/SkillTable.h"

namespace {

constexpr char kJet[] = "VizaduzOvu";
constexpr int kShield = 0, kLauncher = 1;

// It never comes into the arena, and hurts no hero.
INSTANTIATE_TEST_SUITE_P(
    Jet, SkillEffect,
    testing::Values(SkillRow{.hero = kJet, .button = kShield, .foeAt = 3, .onEnemy = 0.4f}, // two of five bullets
                    SkillRow{.hero = kJet, .button = kLauncher, .onEnemy = 3}));

class Jet : public SkillField {
protected:
    Jet() { PlayAs(kJet); }
    VizaduzOvuController& jet() const { return *hero->GetComponent<VizaduzOvuController>(); }
    float Bullet() const { return hero->m_HeroDataCurrent->m_Dmg; }
    float Runs(Key key) {
        Input::FeedKey(key, true);
        world.Run(0.3);
        const float speed = hero->Legs().Velocity().x;
        Input::FeedKey(key, false);
        world.Run(0.1);
        return speed;
    }
};

TEST_F(Jet, EveryHeroRidesItAndLendsItItsStrength) {
    for (const HeroModel& starter : All()) {
        SCOPED_TRACE(starter.m_NameCode);
        HeroModel model = Starter(starter.m_NameCode);
        model.m_Weapon->m_BulletsPerShot = 3;
        model.m_MaxBullet = 6;
        hero->SetHeroData(model);
        world.Run(0.1);
        ASSERT_TRUE(jet().m_HeroAnimHolder);
        const Skeleton& rider = *jet().m_HeroAnimHolder->m_Anim;
        EXPECT_EQ(rider.m_Figure, starter.m_NameCode);
        for (const char* animation : {"ride", "ride_win", "ride_die"}) EXPECT_TRUE(rider.HasAnimation(animation));
        EXPECT_EQ(hero->GetObject()->GetComponentsInChildren<HeroAnimHolder>().size(), 1u);
        EXPECT_FLOAT_EQ(hero->GetDPS(), 3 * kDPS);
        EXPECT_EQ(hero->Gun().CurrentWeapon()->m_Bullets, 40) << "those of its own gun";
        EXPECT_EQ(Button(kShield).m_SkillData->m_NameCode, HeroSkill::NameCode::IonShield_Ship);
        EXPECT_EQ(model.m_ListSkill[0]->m_NameCode, starter.m_ListSkill[0]->m_NameCode) << "the hero keeps its own";
        TakePicture("rider_" + starter.m_NameCode);
    }
}

TEST_F(Jet, IsFasterThanItsRiderSlowerBackwardsAndNeverTurns) {
    EXPECT_FLOAT_EQ(Runs(Key::D), 1.25f * kSpeed);
    EXPECT_FLOAT_EQ(Runs(Key::A), -kSpeed);
    const ZombieController* behind = Enemy({-3, 2});
    Press(Key::Space, 1);
    EXPECT_GT(Taken(behind), 0);
    EXPECT_EQ(hero->m_SkeletonAnim->GetObject()->Scale().x, 1);
}

TEST_F(Jet, TheShieldTakesAFifthOfItsHealthAndBurstsWhenBroken) {
    const std::pair<float, float> rings[] = {{10, 2}, {20, 1}, {30, 0.75f}, {90, 0.5f}, {120, 0}};
    std::vector<ZombieController*> enemies;
    for (const auto& [squared, factor] : rings) enemies.push_back(Enemy({std::sqrt(squared), 0}));
    Use(kShield);
    EXPECT_TRUE(Button(kLauncher).CanActive());
    const DamModel blow{.m_Dam = 0.15f * kHealth, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()};
    EXPECT_TRUE(hero->DoHitted(blow));
    EXPECT_FALSE(hero->DoHitted(blow));
    EXPECT_NEAR(jet().m_BloodBarShield->m_Value, 0.25f, 1e-4f);
    EXPECT_EQ(Taken(enemies[0]), 0);

    Hit(0.06f * kHealth);
    EXPECT_EQ(Health(), kHealth);
    EXPECT_FALSE(jet().m_BloodBarShield->IsLive());
    world.Run(6); // and not again when its time is up
    for (std::size_t i = 0; i < enemies.size(); i++) EXPECT_FLOAT_EQ(Taken(enemies[i]), rings[i].second * Bullet());
    Hit(10);
    EXPECT_EQ(Health(), kHealth - 10);
}

TEST_F(Jet, EachEnemyGetsARocketAndTheFirstTheRest) {
    const ZombieController *first = Enemy({8, 1}), *second = Enemy({6, 5});
    Use(kLauncher);
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(first), 2 * kDPS);
    EXPECT_FLOAT_EQ(Taken(second), kDPS);
}

TEST_F(Jet, WhateverInterruptsASkillItFightsOn) {
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"a pause", [&] { Pause(1); }},
        {"a fall", [&] { hero->DoRespawn(0.5f, /*isForced*/ false); }},
        {"death", [&] {
             hero->DoDie();
             world.Run(1);
             Revive();
         }}};
    for (const auto& [what, happens] : interruptions)
        for (const int button : {kShield, kLauncher})
            for (const double seconds : {0.04, 0.3}) {
                SCOPED_TRACE(testing::Message() << what << ", button " << button << ", after " << seconds << " s");
                PlayAs(kJet);
                const float range = hero->Aim().DetectRange();
                Use(button, seconds);
                happens();
                world.Run(15);
                EXPECT_FALSE(hero->m_Skills.IsAnyRunning());
                EXPECT_TRUE(Button(kShield).CanActive() && Button(kLauncher).CanActive());
                EXPECT_EQ(hero->Aim().DetectRange(), range);
                EXPECT_GT(Runs(Key::D), kSpeed);
                Press(Key::Space, 0.4);
                EXPECT_GT(hero->Gun().CountBulletShoot(), 0);
                Hit(10);
                EXPECT_EQ(Health(), kHealth - 10);
            }
}

}
