/*
 * Waits for the sheriff's skills in a running fight and measures what they do to the hero and
 * where he moves. The fixture puts the fight at a fixed place; a test lets UntilItBegins bring the
 * wanted skill, places the hero for it, and steps the world with Until or Run. Results are read as
 * the growth of Lost() or as positions, so a test must take its starting value after the skill has
 * begun.
 */
#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/sheriff/BossSheriff.h"
#include "bosses/shots/WarningBomb.h"

JOIN_EVERY_BOSS(Sheriff, {.events = {"fire_1", "fire_2"}, .bones = {"fire_point", "gun_direct", "root"}})

namespace {
using Skill = BossSheriff::Skill;

class Sheriff : public BossFight<BossSheriff> {
protected:
    Sheriff() : BossFight(BossClass::Sheriff, {1, 0.05f}) {}
};

TEST_F(Sheriff, HurtsWithEachSkillAsItsRowSays) {
    for (const auto& [skill, row] : {std::pair{Skill::WoodPicking, "WoodPicking"},
                                     {Skill::Rulo6, "Rulo6"},
                                     {Skill::FireInTheEgg, "FireInTheEgg"}}) {
        UntilItBegins(skill);
        if (skill == Skill::FireInTheEgg) {
            // This skill hurts where its signs lie, so the hero has to be put on one; he can't be
            // before the first sign exists.
            ASSERT_TRUE(Until([] { return Object::FindOfType<WarningBomb>() != nullptr; }));
            hero->SetPosition(Object::FindOfType<WarningBomb>()->Position());
        }
        // Lost() keeps growing over the three rounds, so each round compares with its own start.
        const float before = Lost();
        ASSERT_TRUE(Until([&] { return Lost() > before; }));
        EXPECT_EQ(boss->m_CurSkill, skill);
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, row), 0.1f);
    }
}

TEST_F(Sheriff, FiresSevenVolleysOfWhichOneBulletEachFliesAtTheMarker) {
    UntilItBegins(Skill::Rulo6);
    Platform({0, 4}, 3); // above all that flies straight ahead
    hero->SetPosition({0, 4.3f});
    const float before = Lost();
    Until([&] { return boss->m_CurSkill != Skill::Rulo6; }, 20);
    EXPECT_NEAR(Lost() - before, 7 * SkillDamage(boss, "Rulo6"), 0.5f);
}

TEST_F(Sheriff, LeapsFromEdgeToEdgeAndHisEggsBurstOnTheirSigns) {
    UntilItBegins(Skill::FireInTheEgg);
    std::vector<float> signs;
    int leaps = 0;
    for (bool wasInAir = false; boss->m_CurSkill == Skill::FireInTheEgg; Run(0.02)) {
        // Every sign's x is kept for the whole skill, repeats included, so an egg still finds its
        // place after its sign is gone.
        for (const WarningBomb* sign : Object::FindAllOfType<WarningBomb>()) signs.push_back(sign->Position().x);
        for (const ZombieBomb* egg : Object::FindAllOfType<ZombieBomb>())
            EXPECT_TRUE(std::ranges::any_of(signs, [&](float x) { return std::abs(x - egg->Position().x) < 0.01f; }));
        // Passes only on the step in which he lands: exchange returns the old state, which must be
        // true, while the new one must be false.
        if (!std::exchange(wasInAir, !boss->IsOnGround()) || wasInAir) continue;
        leaps++;
        // Measured from where he first stood, so that landing at -10 counts like landing at +10.
        EXPECT_NEAR(std::abs(boss->Position().x - boss->m_Arena.m_FirstPos.x), 10, 0.6f);
    }
    EXPECT_FALSE(signs.empty());
    EXPECT_TRUE(leaps == 2 || leaps == 3) << leaps;
}

TEST_F(Sheriff, WalksUpToAFarHeroBetweenTwoSkills) {
    UntilItBegins(Skill::Rulo6);
    hero->SetPosition(boss->Position() - Vec2{20, 0});
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill == Skill::None; }, 20));
    const float rested = boss->Position().x;
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill != Skill::None; }));
    const float walked = boss->Position().x;
    // The hero stands 20 to the left, so walking towards him must lower x.
    EXPECT_LT(walked, rested - 0.5f);
    // The walk has to end with the new skill: 0.4 seconds later he may have drifted by 0.1 at
    // most.
    Run(0.4);
    EXPECT_NEAR(boss->Position().x, walked, 0.1f);
}

TEST_F(Sheriff, KilledInTheAirFalls) {
    ASSERT_TRUE(Until([&] { return boss->Position().y > 5; }, 200));
    boss->ForceDie();
    Run(2);
    EXPECT_LT(boss->Position().y, 0.2f);
}

}
