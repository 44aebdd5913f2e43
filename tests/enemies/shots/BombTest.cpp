#include "data/state/GameDataManager.h"
#include "enemies/Arena.h"
#include "enemies/effects/Z_BurnEffect.h"
#include "enemies/shots/ZombieBomb.h"
#include "weapons/damage/ShootableObjectController.h"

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
    for (const auto& c : cases) {
        const float before = Lost();
        auto* keg = static_cast<Keg*>(Drop("Keg", c.place));
        if (c.isFixed) keg->m_RigidBody2D->SetGravityScale(0);
        if (c.isShot) EXPECT_TRUE(keg->m_ShootableObj->DoHitted(1e6f));
        Run(c.after);
        EXPECT_FALSE(keg->IS_ALIVE) << c.where;
        EXPECT_FLOAT_EQ(Lost() - before, c.taken * keg->m_ZombieData->m_Dmg) << c.where;
        EXPECT_FALSE(keg->m_ShootableObj->DoHitted(1)) << "nothing is left to shoot at, " << c.where;
        Run(3.1);
        EXPECT_TRUE(Pool::IsInBin(keg->GetObject())) << c.where;
        keg->m_RigidBody2D->SetGravityScale(2);
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Bombs, WhatFallsFromAboveHurtsOnceAndComesBackForMore) {
    const int errors = Log::ErrorCount();
    GameDataManager::getInstance()->m_EnemyDMGScaleStats = 2;
    const struct {
        const char* name;
        bool takesShape;
        float damage;
    } cases[] = {{"Z_SnowBomb", false, 140}, {"Z_MagmaStone", true, 200}, {"Z_IceBomb", true, 300}};
    for (int use = 0; use < 2; use++)
        for (const auto& c : cases) {
            const float before = Lost();
            const ZombieBomb* bomb = Drop(c.name, {0, 5});
            Run(0.3);
            const auto isShown = [&](const char* part) { return bomb->GetObject()->FindBelow(part)->IsActive(); };
            EXPECT_FALSE(isShown("m_ParticleBoomFX") || isShown("m_AnimBoom")) << c.name << " has yet to blow up";
            EXPECT_EQ(isShown("m_SmokeEffect"), !c.takesShape) << c.name << " has no trail yet";
            Run(0.6);
            EXPECT_EQ(bomb->Position().y == 5, c.takesShape) << c.name;
            Run(1);
            EXPECT_FLOAT_EQ(Lost() - before, c.damage) << c.name;
            Run(3.1);
            EXPECT_TRUE(Pool::IsInBin(bomb->GetObject())) << c.name;
        }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Bombs, ABurnHurtsTwiceASecond) {
    ZombieController* enemy = Ready(EnemyClass::Turret, {15, 0.05f});
    auto* burn = enemy->GetObject()->AddComponent<Z_BurnEffect>();
    burn->m_DPS = 20;
    burn->m_Duration = 1.7f;
    Run(3);
    EXPECT_FLOAT_EQ(enemy->m_ZombieData->m_HP - enemy->m_ZombieDataCurrent->m_HP, 30);
}

TEST_F(Bombs, ABurnDoesNotFollowItsVictimOutOfThePool) {
    ZombieController* enemy = Ready(EnemyClass::Turret, {15, 0.05f});
    auto* burn = enemy->GetObject()->AddComponent<Z_BurnEffect>();
    burn->m_DPS = 20;
    burn->m_Duration = 20;
    Run(1);
    enemy->ForceDie();
    Run(2);
    ASSERT_EQ(Ready(EnemyClass::Turret, {15, 0.05f}), enemy);
    Run(2);
    EXPECT_EQ(enemy->GetHPRatio(), 1);
}

}
