/*
 * Checks the EvilMech's rhythm of machine gun and rockets against difficulty and phase, and then
 * where bullets and rockets strike. Each test calls Enter itself, since the difficulty has to be
 * set before the boss is spawned. MomentsOf turns animation events into times, from which volleys
 * and rounds are counted and spaced.
 */
#include <gmock/gmock.h>

#include "bosses/EveryBoss.h"
#include "bosses/evilmech/BossEvilMech.h"
#include "bosses/shots/EvilMechRocket.h"
#include "data/state/GameDataManager.h"
#include "enemies/effects/WarningSingle.h"
#include "engine/values/EnumName.h"

JOIN_EVERY_BOSS(EvilMech, {.place = {12, 0.05f},
                           .events = {"fire", "foot_step", "rocket_fire_1", "rocket_fire_2", "rocket_fire_3",
                                      "rocket_fire_4", "rocket_fire_5", "rocket_fire_6"},
                           .bones = {"fire_point_1", "fire_point_2", "rocket_fire_1", "rocket_fire_2", "rocket_fire_3",
                                     "rocket_fire_4", "rocket_fire_5", "rocket_fire_6"}})

namespace {
using testing::FloatNear, testing::Pointwise;

class EvilMech : public Arena {
protected:
    using Skill = BossEvilMech::Skill;

    void Enter() { boss = static_cast<BossEvilMech*>(Spawn(EnemyClass::None, BossClass::EvilMech, {20, 0.05f})); }
    void Await(Skill skill) {
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == skill; }, 30));
    }
    // When an event comes during the next such skill, counted from its start.
    std::vector<double> MomentsOf(const Text& wanted, Skill skill) {
        std::vector<double> moments;
        Await(skill);
        // The hero serves as the key under which the listener is kept and later forgotten. It must
        // be forgotten before the return, because it writes to a local vector.
        boss->m_SkeletonAnim->OnEvent(hero, [&, start = Time::Now()](const TrackEntry&, const Text& event) {
            if (event == wanted) moments.push_back(Time::Now() - start);
        });
        Until([&] { return boss->m_CurSkill != skill; }, 30);
        boss->m_SkeletonAnim->Forget(hero);
        return moments;
    }

    BossEvilMech* boss = nullptr;
};

TEST_F(EvilMech, OpensAndRepeatsAsDifficultyAndPhaseSay) {
    const struct {
        MissionDifficulty difficulty;
        int phase;
        Skill opening;
        std::size_t volleys;
        double every;
        // A range, since on Hard the second phase may bring three rounds or four; elsewhere the
        // number is fixed.
        std::size_t fewestRounds, mostRounds;
    } cases[] = {{MissionDifficulty::Normal, 1, Skill::MachineGun, 4, 2, 1, 1},
                 {MissionDifficulty::Normal, 2, Skill::MachineGun, 2, 2, 1, 1},
                 {MissionDifficulty::Hard, 1, Skill::RocketDown, 2, 1, 2, 2},
                 {MissionDifficulty::Hard, 2, Skill::RocketDown, 2, 1, 3, 4}};
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(EnumName(c.difficulty)) + std::to_string(c.phase));
        GameDataManager::getInstance()->m_Difficulty = c.difficulty;
        Enter();
        ASSERT_TRUE(Until([&] { return boss->HasAppeared(); }));
        // Half of its full health is taken before the first skill, so that even the opening is one
        // of the second phase.
        if (c.phase == 2) Hit(boss, boss->m_ZombieData->m_HP / 2);
        Run(0.6);
        EXPECT_EQ(boss->m_CurSkill, c.opening);
        // The gun is listened to first and the rockets after it. On Hard the opening rockets
        // therefore pass uncounted, and the rounds are those of the next RocketDown. The sixth
        // rocket's event stands for a whole round.
        const auto volleys = MomentsOf("fire", Skill::MachineGun),
                   rounds = MomentsOf("rocket_fire_6", Skill::RocketDown);
        // Must stop here on a wrong count, as the next line reads the first two volleys.
        ASSERT_EQ(volleys.size(), c.volleys);
        EXPECT_NEAR(volleys[1] - volleys[0], c.every, 0.05);
        EXPECT_TRUE(rounds.size() >= c.fewestRounds && rounds.size() <= c.mostRounds) << rounds.size();
        if (rounds.size() > 1) EXPECT_NEAR(rounds[1] - rounds[0], 2.5, 0.05);
        boss->ForceDie();
    }
}

TEST_F(EvilMech, AVolleyIsSixBulletsThatPassUnderAJump) {
    Enter();
    ASSERT_TRUE(Until([&] { return Lost() > 0; }, 15));
    // Enough for the other five bullets to arrive, but not for the next volley, which on Normal
    // comes after two seconds.
    Run(0.5);
    EXPECT_NEAR(Lost(), 6 * SkillDamage(boss, "MachineGun"), 0.1f);
    Platform({0, 1.6f}, 4);
    hero->SetPosition({0, 1.9f});
    // Long enough for two more volleys at that pace; standing at 1.9, the hero must lose nothing
    // to them.
    Run(4.5);
    EXPECT_NEAR(Lost(), 6 * SkillDamage(boss, "MachineGun"), 0.1f);
}

TEST_F(EvilMech, RocketsLandOnTheirSignsInThreePatterns) {
    // Indexed by m_RocketThrowStyle and written from right to left, the order into which the
    // places found are sorted below.
    const std::vector<float> patterns[] = {{5, 3, 1, -1, -3, -5}, {16, 14, 12, 2, 0, -2}, {16, 14, 6, 4, -4, -6}};
    Enter();
    // The boss picks the pattern, so the test watches skill after skill until all three have been
    // seen; the clock ends it at 600 seconds if one never comes.
    for (std::set<int> seen; seen.size() < std::size(patterns);) {
        ASSERT_LT(Time::Now(), 600);
        Await(Skill::RocketDown);
        Await(Skill::None);
        const int pattern = static_cast<int>(boss->m_RocketThrowStyle);
        SCOPED_TRACE(pattern);
        seen.insert(pattern);
        std::vector<float> signs, craters;
        // The signs are read 0.4 seconds after the skill and the rockets 1.5 seconds later, when
        // they have burst but can still be found where they struck.
        Run(0.4);
        for (const WarningSingle* sign : Object::FindAllOfType<WarningSingle>()) signs.push_back(sign->Position().x);
        Run(1.5);
        for (const EvilMechRocket* rocket : Object::FindAllOfType<EvilMechRocket>()) {
            craters.push_back(rocket->Position().x);
            EXPECT_FALSE(rocket->IS_ALIVE);
            EXPECT_EQ(rocket->m_ZombieData->m_Dmg, SkillDamage(boss, "RocketDown"));
        }
        for (auto* places : {&signs, &craters}) std::ranges::sort(*places, std::greater());
        EXPECT_THAT(signs, Pointwise(FloatNear(0.01f), patterns[pattern]));
        EXPECT_THAT(craters, Pointwise(FloatNear(1.4f), patterns[pattern])); // one may meet the hero's head first
    }
}

}
