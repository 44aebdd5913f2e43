/*
 * Fights the Demolisher from 9 and checks how far its skills reach, how much they hurt, and that
 * its flame ends cleanly. The first test puts the hero at a chosen distance as each skill begins;
 * the other two follow the flame by its looped sound and by the health the hero loses.
 */
#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/demolisher/BossDemolisher.h"
#include "framework/sound/SoundManager.h"

JOIN_EVERY_BOSS(Demolisher,
                {.place = {9, 0.05f},
                 .events = {"foot_step_Left", "foot_step_Right", "dam_enable", "pull_saw_back", "dam_disable"}})

namespace {
using Skill = BossDemolisher::Skill;

class Demolisher : public BossFight<BossDemolisher> {
protected:
    Demolisher() : BossFight(BossClass::Demolisher, {9, 0.05f}) {}
};

TEST_F(Demolisher, HurtsWithEachSkillAsItsRowSaysAndNeverAtOnce) {
    const struct {
        Skill skill;
        const char* row;
        // The distance counts along the way the boss faces, so -2 is behind its back. The share is
        // the part of the row's damage that the first hit deals: the flame burns in portions of a
        // half.
        float distance, share = 1;
    } cases[] = {{Skill::DemolisherSaw, "DemolisherSaw", 5.9f},
                 {Skill::WhirlingDeath, "WhirlingDeath", 2},
                 {Skill::WhirlingDeath, "WhirlingDeath", -2},
                 {Skill::FlameThrower, "FlameThrower", 8, 0.5f}};
    for (const auto& c : cases) {
        UntilItBegins(c.skill);
        hero->SetPosition(boss->Position() + Vec2{c.distance * static_cast<float>(boss->TowardDirect()), 0});
        const float before = Lost();
        const double start = Time::Now();
        ASSERT_TRUE(Until([&] { return Lost() > before; }, 4)) << c.distance;
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, c.row) * c.share, 0.1f);
        EXPECT_GE(Time::Now() - start, 0.5);
    }
}

TEST_F(Demolisher, ItsFlameEndsWithItsSoundAndTheSawFollows) {
    // A reference, so that size() below tells the loops playing at that moment, while quiet keeps
    // the earlier count.
    const auto& loops = SoundManager::getInstance()->loopAudioSources;
    const std::size_t quiet = loops.size();
    UntilItBegins(Skill::FlameThrower);
    Run(3);
    EXPECT_EQ(loops.size(), quiet + 1);
    Run(1.6);
    EXPECT_EQ(loops.size(), quiet);
    const float lost = Lost();
    Run(0.6);
    // With the sound gone, 0.6 seconds near the boss must cost nothing more.
    EXPECT_EQ(Lost(), lost);
    EXPECT_EQ(boss->m_CurSkill, Skill::DemolisherSaw);
}

TEST_F(Demolisher, KilledBeforeItsFlameIsLitNeverLightsIt) {
    UntilItBegins(Skill::FlameThrower);
    Run(0.3);
    boss->ForceDie();
    const float lost = Lost();
    Run(3);
    EXPECT_EQ(Lost(), lost);
}
}
