/*
 * Checks Zozuzi's blinding skill on button 0 and above all her chakram on button 1, which flies
 * from enemy to enemy, bursts at its stops and returns to her back. Throw() gives her time to find
 * a target, uses the skill and waits. The tests then read the damage, look for a ChakramController
 * in the world and ask IsOnHerBack(), which goes by the animation on track 13.
 */
#include "engine/figures/Skeleton.h"
#include "heroes/roster/zozuzi/ChakramController.h"
#include "heroes/skills/SkillTable.h"

namespace {

constexpr float kRatio = Field::kSkillRatio, kArena = SkillField::kArenaRatio;
const SkillRow kRows[] = {
    {.hero = "Zozuzi",
     .button = 0,
     .foeAt = 3,
     .onEnemy = kRatio,
     .onRival = kArena,
     .marks = [](const CharacterBase& foe) { return foe.IS_BLINDING; }},
    {.hero = "Zozuzi", .button = 1, .onEnemy = kRatio, .onRival = kArena},
};
INSTANTIATE_TEST_SUITE_P(Zozuzi, SkillEffect, testing::ValuesIn(kRows));

class ZozuzisChakram : public SkillField {
protected:
    static constexpr float kCut = kSkillRatio * kDPS;

    ZozuzisChakram() { PlayAs("Zozuzi"); }
    void Throw(double andWait = 6) {
        // Newly placed enemies need a moment before she can aim at them.
        world.Run(0.3);
        Use(1);
        world.Run(andWait);
    }
    bool IsOnHerBack() const { return hero->m_SkeletonAnim->CurrentAnimation(13) != "chakram_off"; }
};

TEST_F(ZozuzisChakram, StopsThreeTimesAndComesBack) {
    const ZombieController* stops[] = {Enemy({4, 0.8f}), Enemy({8, 2}), Enemy({7, 5})};
    const ZombieController* fourth = Enemy({11, 6});
    Throw(0.5);
    EXPECT_FALSE(IsOnHerBack());
    world.Run(5);
    for (const ZombieController* enemy : stops) EXPECT_FLOAT_EQ(Taken(enemy), kCut);
    // With three stops used up, the chakram turns back although a fourth enemy is near.
    EXPECT_EQ(Taken(fourth), 0);
    EXPECT_TRUE(IsOnHerBack());
    EXPECT_FALSE(Object::FindOfType<ChakramController>());
}

TEST_F(ZozuzisChakram, ItsBurstGrazesTheNeighboursAndHitsTheBlindTwiceAsHard) {
    ZombieController *target = Enemy({5, 0.8f}), *neighbour = Enemy({6.4f, 0.8f});
    neighbour->DoBlindStart(5);
    // Waiting here would let the chakram fly on to the neighbour. The small steps below stop right
    // after the burst, while its damage is still the only one.
    Throw(0);
    while (Taken(neighbour) == 0 && Time::Now() < 5) world.Run(0.02);
    EXPECT_FLOAT_EQ(Taken(target), kCut);
    // A burst gives a quarter of a cut and blindness doubles it, so the neighbour takes half a
    // cut.
    EXPECT_FLOAT_EQ(Taken(neighbour), 2 * 0.25f * kCut);
}

TEST_F(ZozuzisChakram, JumpsOnlyWithinItsRangeOnceABurstHasHurt) {
    Enemy({4, 0.8f});
    // With a health of 1 it dies from the burst, so the next jump has to look for someone else.
    Enemy({5.2f, 0.8f}, 1); // the burst's victim
    const ZombieController* beyond = Enemy({13, 0.8f});
    Throw();
    // From the stop at 4 this enemy is 9 away, which is too far once a burst has hurt somebody.
    EXPECT_EQ(Taken(beyond), 0);
}

TEST_F(ZozuzisChakram, GoesWhereTheMousePointsThenLooksFarAround) {
    const ZombieController* enemy = Enemy({9, 0.8f});
    world.Run(0.3);
    controls->m_ToggleAutoAim->Set(false);
    Input::FeedMouse(Camera::Main()->WorldToScreen({-4, 3}));
    Throw(0.95);
    EXPECT_LT(Vec2::Distance(Object::FindOfType<ChakramController>()->Position(), {-4, 3}), 0.6f);
    world.Run(4);
    // From (-4, 3) the enemy is about 13 away. It is found all the same, because nobody was hurt
    // at the place the mouse chose.
    EXPECT_FLOAT_EQ(Taken(enemy), kCut);
}

TEST_F(ZozuzisChakram, CatchesUpWithHerWhileSheRunsAndJumps) {
    Throw(0);
    Input::FeedKey(Key::A, true);
    // Nine rounds of half a second keep her moving for 4.5 seconds, so the chakram has to chase
    // her and can't fly to where she was.
    for (int i = 0; i < 9; i++) {
        Press(Key::W, 0.2);
        world.Run(0.3);
    }
    Input::FeedKey(Key::A, false);
    EXPECT_TRUE(IsOnHerBack());
}

TEST_F(ZozuzisChakram, IsOnHerBackAgainAfterARevive) {
    Throw(0.7);
    hero->DoDie();
    // Her death takes the flying chakram away at once, so the revival has to put it back on her
    // without any return flight.
    EXPECT_FALSE(Object::FindOfType<ChakramController>());
    world.Run(1);
    Revive();
    world.Run(0.5);
    EXPECT_TRUE(IsOnHerBack());
    EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(12), "chakram_idle");
}

TEST_F(ZozuzisChakram, GoesWithHerObject) {
    Throw(0.7);
    // She is removed without dying first, so the chakram can't rely on her death to be cleared
    // away.
    Object::Destroy(hero->GetObject());
    Object::Destroy(controls->GetObject());
    world.Run(0.1);
    EXPECT_FALSE(Object::FindOfType<ChakramController>());
}

}
