/*
 * Checks the damage of Ymir's skills, which grounds his earthquakes sink, and where his missiles
 * land. The grounds are bare movable objects laid in a row, and a quake is judged by the target
 * they were given, not by where they are. Wound takes him below half his health, after which he
 * sinks two grounds where two fit.
 */
#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/shots/EvilMechRocket.h"
#include "bosses/ymir/BossYmir.h"
#include "ingame/pieces/MovableGround.h"

namespace {
using Skill = BossYmir::Skill;

// Without colliders: the hero stays on the floor of the test.
std::vector<MovableGround*> LayGrounds(int count) {
    std::vector<MovableGround*> grounds;
    for (int i = 0; i < count; i++) {
        Object* ground = Object::Create("moving ground");
        // Five grounds lie at -11, -5.5, 0, 5.5 and 11; with three the row ends at 0.
        ground->SetPosition({5.5f * static_cast<float>(i - 2), 0});
        grounds.push_back(ground->AddComponent<MovableGround>());
    }
    return grounds;
}
}

JOIN_EVERY_BOSS(Ymir, {.place = {4, 0},
                       .stage = [] { LayGrounds(5); },
                       .events = {"Earthquake", "ChasingBullet", "GroundingMissile", "IceShard"},
                       .bones = {"fire_point", "Aim_target"}})

namespace {
class Ymir : public BossFight<BossYmir> {
protected:
    Ymir() : BossFight(BossClass::Ymir, {0, 0}) {}
    void Wound() {
        // He is hit only once he has appeared. The blow leaves him 40 percent of his health.
        ASSERT_TRUE(Until([&] { return boss->HasAppeared(); }));
        Hit(boss, boss->m_ZombieData->m_HP * 0.6f);
    }
    std::vector<int> SunkByNextQuake(const std::vector<MovableGround*>& grounds) {
        UntilItBegins(Skill::Earthquake);
        Run(2);
        std::vector<int> sunk;
        // Going through the grounds from left to right makes the result ascending, which the
        // comparisons of sunk[0] and sunk[1] rely on.
        for (int i = 0; i < std::ssize(grounds); i++)
            if (grounds[i]->m_TargetMove.y == -6) sunk.push_back(i);
        return sunk;
    }
};

TEST_F(Ymir, HurtsWithEachSkillAsHisRowSays) { // without grounds he aims at the hero, and sheds shards over himself
    for (const auto& [skill, row] : {std::pair{Skill::ChasingBullet, "ChasingBullet"},
                                     {Skill::GroundingMissile, "GroundingMissile"},
                                     {Skill::IceShard, "IceShard"}}) {
        UntilItBegins(skill);
        // Shots of an earlier skill may still be under way and would be counted as this one's
        // damage. They are removed before the loss is noted.
        TakeAwayAll<EvilMechRocket>();
        TakeAwayAll<ZombieBomb>();
        const float before = Lost();
        ASSERT_TRUE(Until([&] { return Lost() > before; }));
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, row), 0.1f);
    }
}

TEST_F(Ymir, SinksOneGroundThenTwoThatAreApartButNeverTheLast) {
    const auto grounds = LayGrounds(5);
    EXPECT_EQ(SunkByNextQuake(grounds).size(), 1u);
    Wound();
    // Repeated, since one quake shows only one choice of grounds.
    for (int quake = 0; quake < 8; quake++) {
        const std::vector<int> sunk = SunkByNextQuake(grounds);
        ASSERT_EQ(sunk.size(), 2u);
        // A difference of 2 leaves a ground standing between them. As the list ascends, sunk[1]
        // below 4 also proves that the rightmost ground stays.
        EXPECT_GE(sunk[1] - sunk[0], 2);
        EXPECT_LT(sunk[1], 4);
        hero->DoRespawn(0, /*isForced*/ false);
        Run(0.05);
        // Grounds are 5.5 apart, so a hero put on the neighbour of a sunk one passes and one put
        // on the sunk one itself fails.
        for (const int i : sunk) EXPECT_GT(std::abs(hero->Position().x - grounds[i]->Position().x), 5);
        EXPECT_GT(hero->Position().y, -3.1f);
        hero->SetPosition({0, 0.05f});
    }
}

TEST_F(Ymir, SinksOnlyOneGroundWhereNoSecondFits) {
    const auto grounds = LayGrounds(3);
    Wound();
    // Ground 2 is the last and stays, and 0 and 1 are neighbours, so no pair is left.
    EXPECT_EQ(SunkByNextQuake(grounds).size(), 1u);
}

TEST_F(Ymir, HisMissilesComeDownOnTheirSigns) {
    hero->SetPosition({-12, 0.05f});
    UntilItBegins(Skill::GroundingMissile);
    // Once a missile exists its goal is chosen, so moving the hero to 20 must not draw it away
    // from -12.
    ASSERT_TRUE(Until([] { return Object::FindOfType<EvilMechRocket>() != nullptr; }));
    const auto* missile = Object::FindOfType<EvilMechRocket>();
    hero->SetPosition({20, 0.05f});
    ASSERT_TRUE(Until([&] { return !missile->IS_ALIVE; }));
    EXPECT_NEAR(missile->Position().x, -12, 0.5f);
}
}
