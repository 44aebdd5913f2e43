#include "heroes/body/HeroGun.h"
#include "heroes/roster/jacklantern/FieryMinionFire.h"
#include "heroes/roster/jacklantern/PumpkinMayhemGrenade.h"
#include "heroes/skills/SkillTable.h"

namespace {

constexpr float kRatio = Field::kSkillRatio, kArena = SkillField::kArenaRatio;
constexpr float kBurn = 0.15f * 5;
const SkillRow kRows[] = {
    {.hero = "JackLantern", .button = 0, .onEnemy = kRatio + kBurn, .onRival = kArena + kBurn},
    // It bursts in front of the foe, and one of its pieces comes down there at half of that.
    {.hero = "JackLantern", .button = 1, .foeAt = 7, .onEnemy = 1.5f * kRatio, .onRival = 1.5f * kArena},
};
INSTANTIATE_TEST_SUITE_P(JackLantern, SkillEffect, testing::ValuesIn(kRows));

class VezusSkills : public SkillField {
protected:
    VezusSkills() { PlayAs("JackLantern"); }
    void AimByHandAt(Vec2 place) {
        controls->m_ToggleAutoAim->Set(false);
        Input::FeedMouse(Camera::Main()->WorldToScreen(place));
        world.Run(0.1);
    }
};

TEST_F(VezusSkills, ThreeFlamesBurnThreeEnemiesAndPassTheFourth) {
    const ZombieController* hunted[] = {Enemy({3, 0.8f}), Enemy({-4, 0.8f}), Enemy({2, 5})};
    const ZombieController* fourth = Enemy({6, 0.8f});
    Use(0);
    world.Run(9);
    for (const ZombieController* enemy : hunted) EXPECT_FLOAT_EQ(Taken(enemy), (kRatio + kBurn) * kDPS);
    EXPECT_EQ(Taken(fourth), 0);
}

TEST_F(VezusSkills, AFlameWhoseTargetIsGoneFliesOnAndGoesOut) {
    ZombieController* enemy = Enemy({8, 0.8f});
    Use(0);
    world.Run(1.2);
    enemy->m_Life++;
    world.Run(3);
    EXPECT_EQ(Object::FindAllOfType<FieryMinionFire>().size(), 3u);
    world.Run(2);
    EXPECT_FALSE(Object::FindOfType<FieryMinionFire>());
    EXPECT_EQ(Taken(enemy), 0);
}

TEST_F(VezusSkills, ThePumpkinGoesToTheSideOfTheMouseAndBurstsIntoFour) {
    const ZombieController *aimedAtBefore = Enemy({5, 0.8f}), *pointedAt = Enemy({-6, 0.8f});
    world.Run(0.3);
    AimByHandAt({-4, 1});
    Use(1);
    world.Run(0.8);
    EXPECT_EQ(Object::FindAllOfType<PumpkinMayhemGrenadeFrag>().size(), 4u);
    world.Run(3);
    EXPECT_EQ(Taken(aimedAtBefore), 0);
    EXPECT_GT(Taken(pointedAt), 0);
    EXPECT_FALSE(Object::FindOfType<SkillGrenade>());
}

TEST_F(VezusSkills, EveryThirdShotBringsASearingBulletWhoeverAims) {
    const ZombieController* enemy = Enemy({6, 1.3f});
    world.Run(0.3);
    for (const bool isByHand : {false, true}) {
        if (isByHand) AimByHandAt({6, 1.3f});
        Input::FeedMouse(Input::MousePosition(), 0, /*isDown*/ isByHand);
        isByHand ? world.Run(1) : Press(Key::Space, 1);
        Input::FeedMouse(Input::MousePosition(), 0, /*isDown*/ false);
        world.Run(0.7);
        const int shots = hero->Gun().CountBulletShoot(), searing = shots / 3;
        ASSERT_GT(shots, isByHand ? 12 : 6);
        EXPECT_FLOAT_EQ(Taken(enemy), static_cast<float>(shots) * kDamage + static_cast<float>(searing) * 0.06f * kDPS);
    }
}

}
