/*
 * Drops kegs around the hero to see when they go off and whom they hurt, and lets a burning enemy
 * lose health over time. Both tests advance the world by fixed times and then compare health with
 * the damage set in the data. The kegs come from the pool and return to it between cases.
 */
#include "enemies/Arena.h"
#include "enemies/Z_BurnEffect.h"
#include "enemies/ZombieBomb.h"
#include "ingame/ShootableObjectController.h"

namespace {

using Bombs = Arena;

TEST_F(Bombs, AKegBlowsUpOnceOnTheHeroOrTheGroundOrInTheAirUnlessItWasShotApart) {
    const int errors = Log::ErrorCount();
    const struct {
        const char* where;
        Vec2 place;
        bool isFixed, isShot;
        double after;
        float taken; // of its damage
    } cases[] = {
        {"on the hero", {0, 5}, false, false, 1.5, 1},  {"beside the hero", {1.5f, 5}, false, false, 1.5, 1},
        {"too far away", {6, 5}, false, false, 1.5, 0}, {"when its fuse is over", {1.2f, 2}, true, false, 3.1, 1},
        {"shot apart", {1.2f, 2}, true, true, 3.1, 0},
    };
    const Object* original = Resources::LoadTemplate("Prefabs/GamePlay/Characters/Zombies/ZombieBullet/Keg");
    for (const auto& c : cases) {
        const float before = Lost();
        Keg* keg = Pool::Spawn(*original, c.place)->GetComponent<Keg>();
        keg->DoDrop(c.place);
        // Without gravity the keg hangs in the air, so neither the hero nor the ground sets it off
        // and only the fuse is left.
        if (c.isFixed) keg->m_RigidBody2D->SetGravityScale(0);
        if (c.isShot) EXPECT_TRUE(keg->m_ShootableObj->DoHitted(1e6f));
        Run(c.after);
        EXPECT_FALSE(keg->IS_ALIVE) << c.where;
        EXPECT_FLOAT_EQ(Lost() - before, c.taken * keg->m_ZombieData->m_Dmg) << c.where;
        Run(3.1);
        EXPECT_TRUE(Pool::IsInBin(keg->GetObject())) << c.where;
        // The pooled body may serve the next case, which needs it to fall again.
        keg->m_RigidBody2D->SetGravityScale(2);
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

// At 20 per second a half-second tick takes 10. Three ticks fit into 1.7 seconds, so 30 is lost
// and not 34.
TEST_F(Bombs, ABurnHurtsTwiceASecond) {
    ZombieController* enemy = Ready(EnemyClass::Turret, {15, 0.05f});
    auto* burn = enemy->GetObject()->AddComponent<Z_BurnEffect>();
    burn->m_DPS = 20;
    burn->m_Duration = 1.7f;
    Run(3);
    EXPECT_FLOAT_EQ(enemy->m_ZombieData->m_HP - enemy->m_ZombieDataCurrent->m_HP, 30);
}

}
