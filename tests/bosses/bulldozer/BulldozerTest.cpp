/*
 * Fights the Bulldozer from its place at -10 and checks the damage and delay of its skills, the
 * timing of its charge and its roll off the field in death. Each test first waits for the wanted
 * skill to begin and then measures from that moment.
 */
#include "bosses/bulldozer/Bulldozer.h"

#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/shots/BulldozerRocket.h"

JOIN_EVERY_BOSS(Bulldozer, {.place = {-10, 0.05f},
                            .events = {"rocket_1", "rocket_2", "rocket_3", "rocket_4", "reset_dame_box", "footstep_L",
                                       "footstep_R", "laser_start", "laser_loop", "laser_end"}})

namespace {
using Skill = Bulldozer::Skill;

class BulldozerFight : public BossFight<Bulldozer> {
protected:
    BulldozerFight() : BossFight(BossClass::Bulldozer, {-10, 0.05f}) {}
};

TEST_F(BulldozerFight, HurtsWithEachSkillAsItsRowSaysAndNeverAtOnce) {
    for (const auto& [skill, row] : {std::pair{Skill::DozerBlast, "DozerBlast"},
                                     {Skill::DozerRocket, "DozerRocket"},
                                     {Skill::DozerCrush, "DozerCrush"}}) {
        UntilItBegins(skill);
        // Rockets still flying from an earlier skill would otherwise count as this skill's damage.
        TakeAwayAll<BulldozerRocket>();
        hero->SetPosition({-6, 0.05f});
        const float before = Lost();
        const double start = Time::Now();
        ASSERT_TRUE(Until([&] { return Lost() > before; }));
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, row), 0.1f);
        EXPECT_GE(Time::Now() - start, 0.5);
    }
}

TEST_F(BulldozerFight, ChargesThereAndBackAndTwiceWhenWounded) {
    // The first crush is one charge of 10.5 seconds; the hit at the end of the pass makes the next
    // one two charges, 21.5 seconds.
    for (const double seconds : {10.5, 21.5}) {
        UntilItBegins(Skill::DozerCrush);
        const double start = Time::Now();
        Run(6);
        // Six seconds in, it stands at the far end, 15.5 units from its start, whether it will
        // charge once or twice.
        EXPECT_NEAR(boss->Position().x, 5.5f, 0.05f);
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == Skill::None; }, 30));
        EXPECT_NEAR(Time::Now() - start, seconds, 0.15);
        EXPECT_NEAR(boss->Position().x, -10, 0.05f);
        Hit(boss, boss->m_ZombieDataCurrent->m_HP * 0.6f);
    }
}

TEST_F(BulldozerFight, RollsAwayWhenItIsDead) {
    UntilItBegins(Skill::DozerCrush);
    Run(3);
    boss->ForceDie();
    Run(8.2);
    EXPECT_LT(boss->Position().x, -40);
    EXPECT_FALSE(boss->IsLive());
}
}
