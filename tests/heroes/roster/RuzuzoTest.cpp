/*
 * Checks Ruzuzo's fan of knives on button 0, his leap on button 1 and the healing that a kill
 * brings him. The knives are judged by the sorted angles of the active ones, the leap by how far
 * he gets at 1.5 times his speed, and the healing by posting the kill notice directly.
 */
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillTable.h"
#include "weapons/bullets/SkillBullets.h"

namespace {

constexpr float kRatio = Field::kSkillRatio, kArena = SkillField::kArenaRatio;
const SkillRow kRows[] = {
    {.hero = "Ruzuzo", .button = 0, .foeAt = 5, .onEnemy = 2 * kRatio, .onRival = 2 * kArena},
    {.hero = "Ruzuzo", .button = 1, .foeAt = 1.5f, .onEnemy = kRatio, .onRival = kArena},
};
INSTANTIATE_TEST_SUITE_P(Ruzuzo, SkillEffect, testing::ValuesIn(kRows));

class RuzuzosSkills : public SkillField {
protected:
    static std::vector<float> AnglesOfKnives() {
        std::vector<float> angles;
        for (const TrickKnifeController* knife : Object::FindAllOfType<TrickKnifeController>())
            if (knife->IS_ACTIVE) angles.push_back(knife->m_MoveDirect.Angle());
        // Sorting makes the result independent of the order in which the knives are found.
        std::ranges::sort(angles);
        return angles;
    }
};

TEST_F(RuzuzosSkills, EachEvolutionAddsAKnifeToTheFan) {
    PlayAs("Ruzuzo").m_HeroDataCurrent->m_Evolve = 2;
    hero->SetPosition({0, 12}); // none of them meets the ground
    Use(0, 0.5);
    // Two knives plus one for each of two evolutions make four, 7.5 degrees apart and centred on
    // straight ahead.
    EXPECT_THAT(AnglesOfKnives(), testing::Pointwise(testing::FloatNear(0.01f), {-11.25f, -3.75f, 3.75f, 11.25f}));
}

TEST_F(RuzuzosSkills, NoKnifeLeavesAfterHisDeath) {
    PlayAs("Ruzuzo").m_HeroDataCurrent->m_Evolve = 5;
    // At 0.23 seconds the throw is under way, so his death has to cut off the knives still to
    // come.
    Use(0, 0.23);
    const std::size_t thrown = AnglesOfKnives().size();
    ASSERT_GT(thrown, 0u);
    hero->DoDie();
    world.Run(0.3);
    EXPECT_LE(AnglesOfKnives().size(), thrown);
}

TEST_F(RuzuzosSkills, HeLeapsBackFromAStandAndOnwardsFromARun) {
    PlayAs("Ruzuzo");
    Use(1, 0.3);
    EXPECT_GT(hero->Position().y, 2);
    world.Run(kCooldown);
    // From a stand the leap lasts about half a second and goes backwards, hence the minus sign.
    EXPECT_NEAR(hero->Position().x, -0.5f * 1.5f * kSpeed, 0.4f);
    Input::FeedKey(Key::D, true);
    world.Run(0.2);
    const float from = hero->Position().x;
    Use(1, 0.4);
    // This is read after 0.4 seconds, still within the leap, so the distance is 0.4 seconds'
    // worth.
    EXPECT_NEAR(hero->Position().x - from, 0.4f * 1.5f * kSpeed, 0.4f);
    Input::FeedKey(Key::D, false);
    world.Run(1);
    EXPECT_EQ(hero->Legs().Velocity().x, 0) << "the key was let go during the leap";
}

TEST_F(RuzuzosSkills, EveryKillHealsHimWhileHeLives) {
    const auto kill = [&] { Notifications::Post(NotificationKey::OnBulletKillEnemy, EnemyKill{Enemy({30, 1}), {}}); };
    PlayAs("Ruzuzo");
    Hit(1000);
    kill();
    EXPECT_FLOAT_EQ(Health(), kHealth - 1000 + 0.01f * kHealth);
    // Taking exactly the health he has left kills him, and the next kill must not lift him above
    // zero.
    Hit(Health());
    kill();
    EXPECT_EQ(Health(), 0);
}

}
