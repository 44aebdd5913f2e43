/*
 * Tests how burns tick, stack and end early. Each burn deals 100 a second for 5 seconds, and
 * Burning counts the effects that are still there.
 */
#include "weapons/status/StatusEffect.h"

#include "heroes/Field.h"

namespace {

class Burns : public Field {
protected:
    Burns() { Play(Model()); }
    void Burn(const Target& foe) {
        const Object& look = Template("Characters/Heroes/Assault/Rediro/RolltheDiceIgnite");
        EffectIgnite::Put(look.GetComponent<EffectIgnite>(), hero, foe, /*dps*/ 100, /*duration*/ 5);
    }
    static std::size_t Burning() { return Object::FindAllOfType<EffectIgnite>().size(); }
};

TEST_F(Burns, TickTwiceASecondAndStack) {
    ZombieController* enemy = Enemy({5, 0.8f});
    Burn(enemy);
    world.Run(0.45);
    EXPECT_EQ(Taken(enemy), 0);
    world.Run(0.1);
    // One tick covers half a second: 100 * 0.5 = 50.
    EXPECT_EQ(Taken(enemy), 50);
    Burn(enemy);
    world.Run(6);
    // Both burns run their full time, 500 each, so the second neither replaces nor renews the
    // first.
    EXPECT_EQ(Taken(enemy), 1000);
    EXPECT_EQ(Burning(), 0u);
}

TEST_F(Burns, DoNotPassToAnEnemyThatThePoolHasReused) {
    ZombieController* enemy = Enemy({5, 0.8f});
    Burn(enemy);
    world.Run(1.2);
    // Raising the life is enough to look like a reuse. The ticks at 0.5 and 1 second had already
    // taken 100.
    enemy->m_Life++;
    world.Run(0.05);
    EXPECT_EQ(Burning(), 0u);
    EXPECT_EQ(Taken(enemy), 100);
}

TEST_F(Burns, GoOutOnAMateAndOnWhoeverCannotBeHit) {
    hero->SetAIPvP(NewBot());
    HeroController* mate = Fighter(PlayTeam::Team_A, 3);
    ZombieController* enemy = Enemy({5, 0.8f});
    Burn(mate);
    Burn(enemy);
    enemy->CAN_FOCUS = false;
    world.Run(0.6);
    EXPECT_EQ(Burning(), 0u);
    EXPECT_EQ(Taken(mate) + Taken(enemy), 0);
}

}
