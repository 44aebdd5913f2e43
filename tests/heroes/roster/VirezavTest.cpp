/*
 * Checks Virezav through the dragon that fights beside him. Button 0 makes it spit a flower that
 * bursts into petals, and button 1 makes it breathe on those in front; between skills it shoots by
 * itself. The tests find the dragon as an object in the world and watch how it keeps its place,
 * whom it hurts and whose death and revival it answers to.
 */
#include "engine/figures/Skeleton.h"
#include "heroes/pets/PetBulletController.h"
#include "heroes/roster/virezav/VirezavDragon.h"
#include "heroes/skills/SkillTable.h"

namespace {

// In the twelve seconds that a row watches, the dragon also shoots by itself; one shot more or less is no matter.
constexpr float kShot = 0.15f * 1.02f;
constexpr float kOnRoundEnemy = 5, kOnSlimRival = 4; // the flower, and those of its petals that touch the foe
const SkillRow kRows[] = {
    {.hero = "Virezav",
     .button = 0,
     .onEnemy = kOnRoundEnemy * Field::kSkillRatio + 12 * kShot,
     .onRival = kOnSlimRival * SkillField::kArenaRatio + 12 * kShot,
     .tolerance = 1.1f * kShot},
    {.hero = "Virezav",
     .button = 1,
     .onEnemy = 3 * Field::kSkillRatio + 7 * kShot,
     .onRival = 3 * SkillField::kArenaRatio + 7 * kShot,
     .tolerance = 1.1f * kShot},
};
// The breath is worth twelve quarters of the ratio, hence the 3. Its row counts on seven shots
// instead of twelve, as the dragon does not shoot while it breathes.
INSTANTIATE_TEST_SUITE_P(Virezav, SkillEffect, testing::ValuesIn(kRows));

class VirezavsDragon : public SkillField {
protected:
    VirezavsDragon() { PlayAs("Virezav"); }
    static VirezavDragon& Dragon() { return *Object::FindOfType<VirezavDragon>(); }
};

TEST_F(VirezavsDragon, ShootsOnceASecondAlsoWhileThePlayerPointsElsewhere) {
    controls->m_ToggleAutoAim->Set(false);
    Input::FeedMouse(Camera::Main()->WorldToScreen({-4, 1}));
    world.Run(0.3);
    const ZombieController* enemy = Enemy({6, 0.8f});
    world.Run(3.2);
    // In 3.2 seconds it gets three shots off, whatever the mouse points at.
    EXPECT_NEAR(Taken(enemy), 3 * kShot * kDPS, 0.1f);
}

TEST_F(VirezavsDragon, AFlowerThatMeetsNobodyBurstsIntoARingOfSix) {
    Use(0);
    world.Run(1.75);
    std::vector<float> angles;
    // Adding 360.2 before the remainder is taken keeps angles positive and lets one just below
    // zero round to 0: -0.1 becomes 360.1, then 0.1. At -60 the result is 300.
    for (const auto* petal : Object::FindAllOfType<PetBulletController>())
        angles.push_back(std::round(std::fmod(petal->GetObject()->LocalRotation() + 360.2f, 360.0f)));
    EXPECT_THAT(angles, testing::UnorderedElementsAre(0, 60, 120, 180, 240, 300));
}

TEST_F(VirezavsDragon, BreathesTwelveTimesOnAllBeforeIt) {
    Enemy({3, 0.8f}, 1e6f); // takes its shots
    const ZombieController *before = Enemy({6, 0.8f}), *behind = Enemy({-5, 0.8f});
    world.Run(0.3);
    Use(1);
    world.Run(0.7);
    // At 0.7 seconds the breath has not hurt anyone yet, so the full count of twelve falls into
    // the run that follows.
    EXPECT_EQ(Taken(before), 0);
    world.Run(3.5);
    EXPECT_FLOAT_EQ(Taken(before), 12 * kSkillRatio * kDPS / 4);
    EXPECT_EQ(Taken(behind), 0);
}

TEST_F(VirezavsDragon, HeedsOnlyItsOwnHerosDeathAndRevive) {
    hero->SetAIPvP(NewBot());
    HeroController& other = *Fighter(PlayTeam::Team_B, -8);
    Use(1);
    world.Run(1);
    // Another hero's revival must not interrupt the breath.
    other.DoRespawn(0, /*isForced*/ true);
    EXPECT_TRUE(Dragon().IsChilling());

    hero->DoDie();
    EXPECT_FALSE(Dragon().IsChilling());
    // The same notice comes again while its own hero is dead, and this time must not wake the
    // dragon.
    other.DoRespawn(0, /*isForced*/ true);
    const ZombieController* enemy = Enemy({6, 0.8f});
    world.Run(2);
    EXPECT_EQ(Dragon().GetComponentInChildren<Skeleton>()->CurrentAnimation(0), "die");
    EXPECT_EQ(Taken(enemy), 0);

    Revive();
    world.Run(2);
    EXPECT_GT(Taken(enemy), 0);
}

TEST_F(VirezavsDragon, KeepsClearOfCeilingsAndWallsAndGoesWithItsHero) {
    world.Run(1);
    // In the open it hovers 1.4 behind him and 2.3 above the ground.
    EXPECT_LT(Vec2::Distance(Dragon().Position(), {-1.4f, 2.3f}), 0.1f);
    Ground({0, 3.1f}, {10, 1});
    Ground({-1.5f, 1}, {1, 4});
    world.Run(1);
    // With a ceiling above and a wall behind, it settles lower and closer to him.
    EXPECT_LT(Vec2::Distance(Dragon().Position(), {-0.5f, 1.6f}), 0.1f);
    PlayAs("Hank");
    EXPECT_FALSE(Object::FindOfType<VirezavDragon>());
}

TEST_F(VirezavsDragon, VirezavWinsWithoutADance) {
    hero->AnimWin();
    EXPECT_EQ(hero->m_CurrentState, HeroState::Win);
    EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(0), "w1_idle");
}

}
