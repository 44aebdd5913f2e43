/*
 * Follows one runner from its entrance through two blows at the hero to its death and its return
 * to the pool, with no error logged on the way.
 */
#include "enemies/Arena.h"
#include "engine/core/Notifications.h"

namespace {

using Enemies = Arena;

TEST_F(Enemies, ARunnerComesStrikesAndDies) {
    const int errors = Log::ErrorCount();
    ZombieController* runner = Spawn(EnemyClass::Runner, {8, 0.05f});
    EXPECT_FALSE(Hit(runner, 10)) << "it isn't there yet";
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
    EXPECT_FLOAT_EQ(Lost(), runner->m_ZombieData->m_Dmg);
    // The hero stands at x = 0, so the runner's position is also its distance.
    EXPECT_LT(std::abs(runner->Position().x), runner->m_ZombieData->m_Range + 0.1f);
    Run(runner->m_ZombieData->m_CoolDownATK + 2);
    EXPECT_GE(Lost(), 2 * runner->m_ZombieData->m_Dmg) << "the next blow hurts, too";

    int deaths = 0;
    runner->m_OnDie.Add(runner, [&](ZombieController*) { deaths++; });
    const float health = runner->m_ZombieData->m_HP;
    EXPECT_TRUE(Hit(runner, health / 2));
    EXPECT_FLOAT_EQ(runner->GetHPRatio(), 0.5f);
    // Half its health is left, so this blow kills, and the next one is refused.
    EXPECT_TRUE(Hit(runner, health));
    EXPECT_FALSE(Hit(runner, 1));
    EXPECT_TRUE(runner->IsDead());
    Run(2);
    EXPECT_TRUE(Pool::IsInBin(runner->GetObject()));
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(Log::ErrorCount(), errors);
}

}
