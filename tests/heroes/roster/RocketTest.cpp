/*
 * Checks Rocket's barrier on button 0 and his dashing fist on button 1. The barrier is measured by
 * what a hit of 100 costs him before, during and after it, and the fist by where he ends up.
 */
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillTable.h"

namespace {

bool HasBarrier(HeroController& hero) { return hero.GetObject()->FindBelow("m_AnimShielder")->IsActive(); }

const SkillRow kRows[] = {
    {.hero = "Rocket", .button = 0, .shows = HasBarrier},
    {.hero = "Rocket", .button = 1, .foeAt = 6, .onEnemy = Field::kSkillRatio, .onRival = SkillField::kArenaRatio},
};
INSTANTIATE_TEST_SUITE_P(Rocket, SkillEffect, testing::ValuesIn(kRows));

class RocketsSkills : public SkillField {
protected:
    RocketsSkills() { PlayAs("Rocket"); }
    float CostOfAHit() {
        const float before = Health();
        Hit(100);
        return before - Health();
    }
};

TEST_F(RocketsSkills, TheBarrierAddsToHisSenseForFiveSecondsAlsoThroughAFall) {
    // Alone he saves 5 of 100 and the barrier saves 50 more. The shares add up to 55, leaving 45;
    // multiplied they would leave 47.5.
    EXPECT_NEAR(CostOfAHit(), 95, 0.01f);
    Use(0);
    EXPECT_NEAR(CostOfAHit(), 45, 0.01f);
    hero->DoRespawn(0.5f, /*isForced*/ false);
    world.Run(4.7);
    EXPECT_NEAR(CostOfAHit(), 45, 0.01f);
    world.Run(1);
    EXPECT_NEAR(CostOfAHit(), 95, 0.01f);
    EXPECT_FALSE(HasBarrier(*hero));
}

TEST_F(RocketsSkills, AFistPressedInTheAirDashesAtTheLandingAndTakesTheCharge) {
    Press(Key::W, 0.3);
    Use(1);
    ASSERT_FALSE(hero->Legs().IsOnGround());
    // He has not moved sideways yet, as the pressed fist waits for the ground.
    EXPECT_EQ(hero->Position().x, 0);
    world.Run(1.5);
    EXPECT_NEAR(hero->Position().x, 8, 0.5f);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
    EXPECT_FALSE(Button(1).CanActive());
}

}
