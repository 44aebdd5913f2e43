/*
 * Checks Riza's split shot on button 0, her Hawkeye on button 1 and how her weapon treats special
 * and piercing bullets. Hawkeye first puts a HawkeyeAimTarget on those in sight and then sends a
 * HawkeyeBulletController at them, so its tests count live objects of both types between short
 * runs of time. Other scenes turn to aiming by mouse, enemies inside her barrel, reuse by the pool
 * and her death.
 */
#include "enemies/camera/GameCameraController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/roster/riza/HawkeyeAimTarget.h"
#include "heroes/skills/SkillTable.h"
#include "weapons/bullets/FollowBulletController.h"

namespace {

constexpr float kRatio = Field::kSkillRatio, kArena = SkillField::kArenaRatio;
const SkillRow kRows[] = {
    {.hero = "Riza", .button = 0, .foeAt = 7, .onEnemy = kRatio, .onRival = kArena},
    {.hero = "Riza", .button = 1, .foeAt = 7, .onEnemy = kRatio, .onRival = kArena},
};
INSTANTIATE_TEST_SUITE_P(Riza, SkillEffect, testing::ValuesIn(kRows));

class RizasSkills : public SkillField {
protected:
    static constexpr float kShot = kSkillRatio * kDPS;

    template <class T>
    static std::size_t Count() {
        // Only live objects count, so one that is found but no longer live does not spoil the
        // number.
        return std::ranges::count_if(Object::FindAllOfType<T>(), &T::IsLive);
    }
};

TEST_F(RizasSkills, ASplitShotGoesWhereTheMousePointsAndItsFragmentsHitThoseBehind) {
    PlayAs("Riza");
    const ZombieController *aimedAtBefore = Enemy({4, 1}), *pointedAt = Enemy({-5, 1}), *behind = Enemy({-9, 1});
    world.Run(0.3);
    // Until now the nearer enemy at 4 was the natural aim; with auto aim off the mouse has to win.
    controls->m_ToggleAutoAim->Set(false);
    Input::FeedMouse(Camera::Main()->WorldToScreen({-5, 1}));
    world.Run(0.1);
    Use(0);
    world.Run(2);
    EXPECT_EQ(Taken(aimedAtBefore), 0);
    EXPECT_FLOAT_EQ(Taken(pointedAt), kShot);
    // Two fragments reach the one behind, each with 0.3 of the shot, which makes 0.6 of kShot.
    EXPECT_NEAR(Taken(behind), kShot * 0.3f * 2, 0.01f);
}

TEST_F(RizasSkills, ALongBarrelHitsWhoeverStandsCloserThanItsMuzzle) {
    PlayAs("Riza");
    // At 0.03 from her the enemy stands behind the muzzle, where a bullet that only starts at the
    // barrel's end would miss it.
    const ZombieController* enemy = Enemy(hero->Position() + Vec2{0.03f, 0.8f});
    world.Run(0.3);
    Press(Key::Space, 1);
    world.Run(1);
    const float shots = Taken(enemy);
    EXPECT_GE(shots, 0.8f * static_cast<float>(hero->Gun().CountBulletShoot()) * kDamage);
    Use(0);
    world.Run(2);
    EXPECT_FLOAT_EQ(Taken(enemy), shots + kShot);
}

TEST_F(RizasSkills, HawkeyeShootsEachOneInSightOnceThroughWallsAndOthers) {
    PlayAs("Riza");
    // The camera decides who is in sight: around (3, 3) it shows the three enemies but not the one
    // at 25.
    InGameManager::getInstance()->m_Cam =
        Object::Instantiate(Template("GameCamera"), Vec2{3, 3})->GetComponentInChildren<GameCameraController>();
    // The wall stands between her and the enemy at 8, who must be hit all the same.
    Ground({5, 1}, {0.5f, 8});
    const ZombieController* inSight[] = {Enemy({3, 1}), Enemy({8, 1}), Enemy({-3, 4})};
    const ZombieController* offScreen = Enemy({25, 1});
    Use(1);
    EXPECT_EQ(Count<HawkeyeAimTarget>(), 3u);
    Press(Key::Space, 1);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 0) << "her weapon is busy";
    world.Run(2);
    for (const ZombieController* enemy : inSight) EXPECT_FLOAT_EQ(Taken(enemy), kShot);
    EXPECT_EQ(Taken(offScreen), 0);
    EXPECT_EQ(Count<HawkeyeAimTarget>(), 0u);
}

TEST_F(RizasSkills, HawkeyeSparesWhoWasReusedAfterTheMarkOrTheShot) {
    PlayAs("Riza");
    ZombieController *first = Enemy({9, 1}), *second = Enemy({10, 1});
    Use(1);
    // A higher m_Life means the same object now lives as another enemy. The second one changes
    // after being marked, so no shot may leave for it; the first changes below, when its shot is
    // already flying, so that shot must do nothing.
    second->m_Life++;
    // Small steps stop right after the first bullet appears, before it can arrive; the limit of
    // 100 steps, two seconds, keeps a failure from looping forever.
    for (int step = 0; step < 100 && Count<HawkeyeBulletController>() == 0; step++) world.Run(0.02);
    ASSERT_EQ(Count<HawkeyeBulletController>(), 1u);
    first->m_Life++;
    WaitForSkills();
    EXPECT_EQ(Taken(first) + Taken(second), 0);
    EXPECT_EQ(Count<HawkeyeBulletController>(), 0u);
}

TEST_F(RizasSkills, WithNobodyInSightHawkeyeFiresOneShotAhead) {
    PlayAs("Riza");
    Use(1);
    world.Run(1);
    EXPECT_EQ(Count<HawkeyeBulletController>(), 1u);
    world.Run(1);
    EXPECT_EQ(Count<HawkeyeBulletController>(), 0u);
}

TEST_F(RizasSkills, HerDeathTakesTheMarkersAway) {
    PlayAs("Riza");
    const ZombieController* enemy = Enemy({6, 1});
    // After 0.3 seconds no shot has landed yet, so her death has to call off both the markers and
    // the damage.
    Use(1, 0.3);
    hero->DoDie();
    world.Run(0.6);
    EXPECT_EQ(Count<HawkeyeAimTarget>(), 0u);
    EXPECT_EQ(Taken(enemy), 0);
}

TEST_F(RizasSkills, SheAndDraculaDoubleSpecialBulletsAndWhatAPiercingOneKeeps) {
    // Hank is the measure with a factor of 1; the other two double what he gets.
    for (const auto& [name, factor] : {std::pair{"Hank", 1.0f}, {"Riza", 2.0f}, {"Dracula", 2.0f}}) {
        HeroModel model = Starter(name);
        model.m_Weapon->m_Rate = 2;
        model.m_Weapon->m_Pierce = 2;
        model.m_Weapon->m_CountSpecialBullet = 2;
        Play(model);
        const ZombieController *first = Enemy({5, 1}), *second = Enemy({10, 1});
        world.Run(0.3);
        Press(Key::Space, 0.04);
        world.Run(1);
        // Past the first enemy a bullet keeps half its damage times the factor, so with a factor
        // of 2 nothing is lost.
        EXPECT_FLOAT_EQ(Taken(second), kDamage * 0.5f * factor) << name;
        Press(Key::Space, 0.04);
        world.Run(1);
        // The first shot is a plain one and the second a special one: 1 + 1 = 2 times kDamage for
        // Hank, 1 + 2 = 3 for the others.
        EXPECT_FLOAT_EQ(Taken(first), kDamage + kDamage * factor) << name;
        for (const ZombieController* enemy : {first, second}) Object::Destroy(enemy->GetObject());
    }
}

}
