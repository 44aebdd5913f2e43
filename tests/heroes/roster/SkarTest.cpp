/*
 * Checks Skar's rage on button 0, his Punish on button 1 and his two guns. The gun tests compare
 * skeleton bones with the direction to the enemy and note which fire point each attack used. The
 * rage tests watch the weapon's rate and magazine, which change for its duration and have to come
 * back as they were. The last test links critical hits to healing.
 */
#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroGun.h"
#include "heroes/skills/SkillTable.h"
#include "weapons/effects/GunEffect.h"

namespace {

bool FiresFaster(HeroController& hero) { return hero.Gun().CurrentWeapon()->m_Rate > Field::kRate; }
bool Punishes(HeroController& hero) { return hero.m_Skills.Running(HeroSkill::NameCode::Punish); }
const SkillRow kRows[] = {
    {.hero = "Skar", .button = 0, .shows = FiresFaster},
    {.hero = "Skar", .button = 1, .shows = Punishes},
};
INSTANTIATE_TEST_SUITE_P(Skar, SkillEffect, testing::ValuesIn(kRows));

class SkarsSkills : public SkillField {
protected:
    WeaponModel& Weapon() const { return *hero->Gun().CurrentWeapon(); }
    Vec2 Bone(const char* name) const { return hero->m_SkeletonAnim->BonePosition(name); }
};

TEST_F(SkarsSkills, HisGunsFireInTurnOneBulletEachAndBothAim) {
    PlayAs("Skar");
    const ZombieController* enemy = Enemy({-4, 6});
    world.Run(0.3);
    const Vec2 toEnemy = enemy->Position() - Bone("fire_point_1");
    // Each gun may be off by up to two degrees, since both are measured against the line from the
    // first fire point.
    EXPECT_NEAR((Bone("gun_direct_1") - Bone("fire_point_1")).Angle(), toEnemy.Angle(), 2);
    EXPECT_NEAR((Bone("gun_direct_2") - Bone("fire_point_2")).Angle(), toEnemy.Angle(), 2);

    std::string guns;
    hero->Gun().m_OnAttack.Add(hero,
                               [&] { guns += hero->GetFireDirect().m_FirePoint == Bone("fire_point_1") ? '1' : '2'; });
    // Held for 2.6 shot intervals, the guns fire four times in all, starting with the second one.
    Press(Key::Space, 2.6 / kRate);
    world.Run(1);
    EXPECT_EQ(guns, "2121");
    EXPECT_FLOAT_EQ(Taken(enemy), 4 * kDamage);
}

TEST_F(SkarsSkills, BothGunsHitWhatTheMousePointsAt) {
    PlayAs("Skar");
    const ZombieController* enemy = Enemy({10, 3});
    controls->m_ToggleAutoAim->Set(false);
    Input::FeedMouse(Camera::Main()->WorldToScreen(enemy->Position()));
    world.Run(0.2);
    hero->Gun().DoStartShoot();
    world.Run(2.6 / kRate);
    hero->Gun().ControlEndShoot();
    world.Run(1);
    EXPECT_FLOAT_EQ(Taken(enemy), 4 * kDamage);
}

TEST_F(SkarsSkills, HisRageNeverRunsDryAndTwoInARowLeaveAFullMagazineOfTheOldSize) {
    PlayAs("Skar");
    // With this much health the enemy outlives seven seconds of fire and he always has a target.
    Enemy({6, 1}, 1e9f);
    // The rage starts on an empty magazine and over a reload, and still has to fire at once.
    Weapon().m_CurBullets = 0;
    world.Run(0.15); // he has begun to reload
    Use(0);
    Press(Key::Space, 3);
    // Three seconds at 1.8 times the rate, give or take two shots, leave no room for a reload in
    // between.
    EXPECT_NEAR(hero->Gun().CountBulletShoot(), 3 * 1.8f * kRate, 2);
    Use(0);
    Press(Key::Space, 4);
    WaitForSkills();
    // The second rage must not take the first one's values for the normal ones, or size and rate
    // would stay changed after it.
    EXPECT_EQ(Weapon().m_Bullets, 100);
    EXPECT_EQ(Weapon().m_CurBullets, 100);
    EXPECT_EQ(Weapon().m_Rate, kRate);
}

TEST_F(SkarsSkills, AReloadThatOutlastsTheRageEnds) {
    PlayAs("Skar");
    Use(0);
    Press(Key::Space, 4.6);
    // The reload begins late in the rage and ends after it, so the change back must not leave him
    // reloading forever.
    hero->Gun().ReloadBullet(/*isForced*/ true);
    ASSERT_TRUE(hero->Gun().IsReloading());
    world.Run(1.5);
    EXPECT_FALSE(hero->Gun().IsReloading());
}

TEST_F(SkarsSkills, HeRunsOnThroughBothSkills) {
    PlayAs("Skar");
    Input::FeedKey(Key::D, true);
    Use(0, 0.5);
    Use(1, 0.5);
    EXPECT_TRUE(FiresFaster(*hero) && Punishes(*hero));
    // Two half seconds make one second of running, so neither skill may slow him down.
    EXPECT_NEAR(hero->Position().x, kSpeed, 0.4f);
    Input::FeedKey(Key::D, false);
}

TEST_F(SkarsSkills, PunishMakesFiveTimesTheCriticalHitsAndThoseHealHim) {
    PlayAs("Skar");
    const ZombieController* enemy = Enemy({6, 1});
    Hit(1000);
    Press(Key::Space, 1);
    world.Run(0.5);
    EXPECT_FLOAT_EQ(Health(), kHealth - 1000) << "plain hits don't";

    // Five times 0.2 is 1, so under Punish each hit is critical and the healing can be worked out
    // from the whole damage.
    hero->m_HeroData->m_CritChance = 0.2f;
    const float plain = Taken(enemy);
    Use(1);
    Press(Key::Space, 2);
    world.Run(0.5);
    EXPECT_GT(Taken(enemy), plain);
    // Damage from before Punish is taken off first; 8 percent of the rest comes back as health.
    EXPECT_NEAR(Health(), kHealth - 1000 + 0.08f * (Taken(enemy) - plain), 0.1f);
}

}
