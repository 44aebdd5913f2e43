#include <random>

#include "data/state/GameConfigManager.h"
#include "engine/figures/Skeleton.h"
#include "heroes/Field.h"
#include "heroes/roster/hank/HeroHank.h"
#include "weapons/explosives/GrenadeController.h"

namespace {

class Skills : public Field {
protected:
    HeroController& Hank() { return Play(Model("Hank")); }
    HeroController& Mia() { return Play(Model("Mia")); }
};

TEST_F(Skills, NothingOfThemOutlivesADeathOrAPause) {
    const struct {
        const char* hero;
        Key key;
        std::string name;
    } skills[] = {
        {"Hank", Key::E, "grenade"}, {"Hank", Key::R, "rocket"}, {"Mia", Key::E, "blink"}, {"Mia", Key::R, "slash"}};
    for (const auto& skill : skills) {
        Play(Model(skill.hero));
        Press(skill.key, 0.08);
        Pause(1);
        ExpectFitToFight(skill.name + ", paused");

        Press(skill.key, 0.08);
        hero->DoDie();
        world.Run(1);
        Revive();
        world.Run(6);
        ExpectFitToFight(skill.name + ", killed");
    }
}

TEST_F(Skills, NoOrderOfKeysPausesAndDeathsLeavesAHeroStuck) {
    constexpr Key kKeys[] = {Key::A, Key::D, Key::S, Key::W, Key::Space, Key::E, Key::R, Key::F};
    for (unsigned seed = 1; seed <= 12; seed++) {
        std::minstd_rand dice(seed * 7919);
        Play(Model(seed % 2 ? "Hank" : "Mia"));
        ZombieController* enemy = Enemy({2, 1}, 1e9f);
        for (int i = 0; i < 80; i++) {
            const unsigned roll = dice() % 50;
            const Key key = kKeys[dice() % std::size(kKeys)];
            if (roll == 0) Pause(0.1);
            if (roll == 1) hero->IsDead() ? Revive() : hero->DoDie();
            if (roll == 2) hero->DoRespawn(0.2f, /*isForced*/ false);
            Input::FeedKey(key, !Input::IsHeld(key));
            world.Run(0.02 * static_cast<double>(1 + dice() % 5));
        }
        for (const Key key : kKeys) Input::FeedKey(key, false);
        Object::Destroy(enemy->GetObject());
        if (hero->IsDead()) Revive();
        world.Run(6);
        ExpectFitToFight("seed " + std::to_string(seed));
    }
}

TEST_F(Skills, HankThrowsOneGrenadeForEachPress) {
    Hank();
    ZombieController* enemy = Enemy({6, 0.8f});
    world.Run(0.3);
    Press(Key::E, 0.8);
    EXPECT_EQ(Object::FindAllOfType<GrenadeController>().size(), 1u);
    EXPECT_FALSE(Button(0).CanActive());
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
}

TEST_F(Skills, AGrenadeGoesToTheSideOfTheMouseOnceThatAims) {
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

TEST_F(Skills, HanksRocketWaitsForTheRelease) {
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

TEST_F(Skills, HankSeesAsFarAsHisRocketOnlyWhileHeHoldsIt) {
    GameConfigManager::getInstance()->CF_AUTO_SHOT = false; // else he always sees that far
    const float usual = Hank().m_DetectRange;
    Press(Key::R, 0.3);
    ASSERT_GT(hero->m_DetectRange, usual);
    hero->DoDie();
    Revive();
    world.Run(1);
    EXPECT_EQ(hero->m_DetectRange, usual);
}

TEST_F(Skills, AGrenadePutsAHeldLauncherAway) {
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

TEST_F(Skills, HankDrawsHisKnifeWhenEnemiesAreNear) {
    auto& hank = dynamic_cast<HeroHank&>(Hank());
    ZombieController* enemy = Enemy({-1.2f, 0.8f});
    world.Run(0.3);
    Press(Key::Space, 1.5);
    EXPECT_TRUE(hank.m_IsUseKnife);
    EXPECT_EQ(hank.m_TowardDirect, MoveDirect::Left);
    EXPECT_EQ(hank.m_CountBulletShoot, 0);
    EXPECT_FLOAT_EQ(Taken(enemy), 3 * kDPS) << "a swing is as much as a second of shooting";
    enemy->SetPosition({-8, 0.8f});
    Press(Key::Space, 1);
    EXPECT_GT(hank.m_CountBulletShoot, 2);
    EXPECT_EQ(hank.m_CurrentWeapon->m_Rate, kRate);
}

TEST_F(Skills, MiaBlinksThroughEnemiesAndBlindsThem) {
    Mia();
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

TEST_F(Skills, MiasSlashHurtsOnceAndHoldsHerInTheAir) {
    Mia();
    ZombieController* enemy = Enemy({1.2f, 3});
    Press(Key::W, 0.3);
    const float y = hero->Position().y;
    Press(Key::R, 0.3);
    EXPECT_NEAR(hero->Position().y, y, 0.2f);
    world.Run(1);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Skills, APauseOnlyDelaysMiasBlinkAndSlash) {
    Mia();
    Press(Key::E, 0.05);
    Pause(1);
    Pause(1);
    EXPECT_FALSE(Hit(10));
    world.Run(0.3);
    EXPECT_NEAR(hero->Position().x, 35 * 0.15f, 0.8f);

    const ZombieController* enemy = Enemy(hero->Position() + Vec2{1.2f, 0.8f});
    Press(Key::R, 0.04);
    ASSERT_EQ(Taken(enemy), 0);
    Pause(1);
    world.Run(1.5);
    EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
}

TEST_F(Skills, ASkillThatEndsWhileEverybodyWaitsGivesNoControlYet) {
    Mia();
    Press(Key::R);
    hero->DoPause(); // time runs on
    world.Run(2);
    EXPECT_FALSE(hero->m_CanControl);
    hero->DoResume();
    ExpectFitToFight("after the wait");
}

TEST_F(Skills, ARocketAskedForDuringTheCooldownLeavesAtTheRelease) {
    Hank();
    ZombieController* enemy = Enemy({9, 0.8f});
    Press(Key::R, 0.3);
    world.Run(kCooldown - 0.5);
    Press(Key::R, 1);
    world.Run(1.5);
    EXPECT_FLOAT_EQ(Taken(enemy), 2 * kSkillRatio * kDPS);
}

TEST_F(Skills, MiasBulletsDontHurtLikeHerSlashAndGoOnAfterIt) {
    Mia();
    ZombieController* far = Enemy({8, 0.8f});
    Input::FeedKey(Key::Space, true);
    world.Run(0.5);
    Press(Key::R, 1.2);
    EXPECT_TRUE(hero->m_IsShooting);
    EXPECT_LE(Taken(far), kDamage * static_cast<float>(hero->m_CountBulletShoot));
}

TEST_F(Skills, BlinksLevelShortensItsCooldown) {
    Mia().m_HeroDataCurrent->m_ListSkill[0]->m_Level = 10; // a fifth
    hero->m_OnLoadHeroDataFinish();
    Press(Key::E, 0.7 * kCooldown);
    EXPECT_FALSE(Button(0).CanActive());
    world.Run(0.15 * kCooldown);
    EXPECT_TRUE(Button(0).CanActive());
}

TEST_F(Skills, EveryFourthShotOfMiaIsCriticalWhoeverAims) {
    for (const bool isAutomatic : {true, false}) {
        Mia();
        Enemy({7, 0.8f});
        std::vector<bool> crits;
        hero->m_OnAttack.Add(hero, [&] { crits.push_back(hero->m_IsForceCrit); });
        controls->m_ToggleAutoAim->Set(isAutomatic);
        controls->OnTouchShootStart();
        world.Run(1.1);
        ASSERT_GE(crits.size(), 8u);
        for (std::size_t i = 0; i < 8; i++) EXPECT_EQ(crits[i], (i + 1) % 4 == 0) << i << " " << isAutomatic;
    }
}

}
