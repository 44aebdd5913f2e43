#include "heroes/roster/bob/HeroBob.h"
#include "heroes/skills/SkillTable.h"

namespace {

bool Sleeps(const CharacterBase& foe) { return foe.IS_SLEEPING; }

constexpr float kBlows = 2, kFullMeter = 2;
const SkillRow kRows[] = {
    {.hero = "Bob", .button = 0, .foeAt = 4, .marks = Sleeps},
    {.hero = "Bob",
     .button = 1,
     .foeAt = 2,
     .onEnemy = kBlows * kFullMeter * Field::kSkillRatio,
     .onRival = kBlows * kFullMeter * SkillField::kArenaRatio},
};
INSTANTIATE_TEST_SUITE_P(Bob, SkillEffect, testing::ValuesIn(kRows));

class BobsSkills : public SkillField {
protected:
    static constexpr float kMeter = 0.15f * kHealth;

    BobsSkills() { PlayAs("Bob"); }
    float Meter() const { return hero->GetComponent<HeroBob>()->StackShare(); }
};

TEST_F(BobsSkills, AFullMeterLengthensTheSleepOfThoseInReach) {
    const ZombieController *near = Enemy({4, 0.8f}), *far = Enemy({7, 0.8f});
    Use(0);
    world.Run(5.5);
    EXPECT_TRUE(near->IS_SLEEPING);
    EXPECT_FALSE(far->IS_SLEEPING);
    world.Run(4);
    Use(0); // the meter is nearly empty now
    world.Run(4.5);
    EXPECT_TRUE(near->IS_SLEEPING);
    world.Run(1);
    EXPECT_FALSE(near->IS_SLEEPING);
}

TEST_F(BobsSkills, HitsDuringTheLullabyNeitherHurtNorFillTheMeter) {
    Use(0);
    EXPECT_TRUE(Hit(300));
    EXPECT_EQ(Health(), kHealth);
    EXPECT_EQ(Meter(), 0);
    WaitForSkills();
    const float before = Meter();
    Hit(0.3f * kMeter);
    EXPECT_NEAR(Meter(), before + 0.3f, 0.001f);
    Hit(kMeter);
    EXPECT_EQ(Meter(), 1);
}

TEST_F(BobsSkills, ASmashSpendsTheMeterAndGoesWhereHeIsSteered) {
    Use(1);
    world.Run(kCooldown + 0.2);
    const ZombieController *ahead = Enemy({1.5f, 0.8f}), *behind = Enemy({-2.5f, 0.8f});
    world.Run(0.3);
    const float added = Meter();
    ASSERT_LT(added, 0.05f);
    Input::FeedKey(Key::A, true);
    world.Run(0.06);
    Use(1);
    Input::FeedKey(Key::A, false);
    WaitForSkills();
    EXPECT_EQ(Taken(ahead), 0);
    EXPECT_NEAR(Taken(behind), kBlows * (1 + added) * kSkillRatio * kDPS, 25);
}

TEST_F(BobsSkills, TheMeterGoesOnFillingAfterARevive) {
    Use(1);
    hero->DoDie();
    world.Run(3);
    EXPECT_EQ(Meter(), 0);
    Revive();
    world.Run(10.5);
    EXPECT_NEAR(Meter(), 0.1f, 0.001f);
}

}
