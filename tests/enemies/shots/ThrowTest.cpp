#include "enemies/Arena.h"
#include "enemies/effects/BrainEffectController.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/figures/Skeleton.h"

namespace {

class Throws : public Arena {
protected:
    static Z_ThrowerBullet* Bomb(Vec2 place) {
        return SpawnShot("Z_ThrowerBullet", place)->GetComponent<Z_ThrowerBullet>();
    }
    static Z_ThrowerBullet* Thrown() {
        EXPECT_TRUE(Until([] { return Object::FindOfType<Z_ThrowerBullet>() != nullptr; }));
        return Object::FindOfType<Z_ThrowerBullet>();
    }
};

TEST_F(Throws, TheSpeedIsThatOfTheArcWithinItsBounds) {
    const struct {
        Vec2 direction, way;
        float speed;
    } cases[] = {
        {{1, 1}, {6, 0}, 5.42f}, {{-1, 1}, {-6, 0}, 5.42f}, {{1, 1}, {0.5f, 0}, 3},
        {{1, 1}, {90, 0}, 10},   {{1, 1}, {3, 5}, 4}, // above the line
        {{1, 0}, {6, 0}, 4},                          // on it
    };
    for (const auto& c : cases) {
        Z_ThrowerBullet* bomb = Bomb({20, 5});
        bomb->m_RigidBody2D->SetGravityScale(1);
        bomb->m_MinSpeed = 3;
        bomb->m_MaxSpeed = 10;
        bomb->ThrowToPos(bomb->Position() + c.way, c.direction);
        EXPECT_LT(Vec2::Distance(bomb->m_RigidBody2D->Velocity(), c.direction * c.speed), 0.01f) << c.way.x;
    }
}

TEST_F(Throws, AThrowersBombComesDownWhereTheHeroStood) {
    Platform({-40, 2.2f}, 2);
    Platform({40, 2.2f}, 2);
    const struct {
        Vec2 thrower, hero;
    } cases[] = {{{3, 0}, {0, 0}},     {{-3, 0}, {0, 0}},       {{6, 0}, {0, 0}},     {{9.9f, 0}, {0, 0}},
                 {{-9.9f, 0}, {0, 0}}, {{-33, 0}, {-40, 2.4f}}, {{40, 2.4f}, {32, 0}}};
    for (const auto& c : cases) {
        hero->SetPosition(c.hero + Vec2{0, 0.05f});
        ZombieController* thrower = Spawn(EnemyClass::Thrower, c.thrower + Vec2{0, 0.05f});
        const Z_ThrowerBullet* bomb = Thrown();
        thrower->ForceDie();
        hero->SetPosition({80, 0.05f});
        ASSERT_TRUE(Until([&] { return !bomb->IS_ALIVE; }, 2));
        EXPECT_LT(Vec2::Distance(bomb->Position(), c.hero), 0.6f) << "from " << c.thrower.x;
        Run(3.1);
        EXPECT_TRUE(Pool::IsInBin(bomb->GetObject()));
    }
    EXPECT_EQ(Lost(), 0);
}

TEST_F(Throws, ABombRisesThroughAPlatformAndBurstsOnItsWayDown) {
    Platform({20, 2}, 10);
    Z_ThrowerBullet* bomb = Bomb({17, 1});
    bomb->ThrowToPos({21, 1}, {1, 3});
    ASSERT_TRUE(Until([&] { return !bomb->IS_ALIVE; }));
    EXPECT_GT(bomb->Position().x, 20);
    EXPECT_GT(bomb->Position().y, 2);
}

TEST_F(Throws, ABouncersBombBouncesBlinksAndThenBurstsOnce) {
    ZombieController* bouncer = Spawn(EnemyClass::Bouncer, {8, 0.05f});
    const Z_ThrowerBullet* bomb = Thrown();
    bouncer->ForceDie();
    hero->SetPosition({30, 0.05f});
    ASSERT_TRUE(Until([&] { return bomb->Position().y < 0.5f; }, 2));
    EXPECT_TRUE(Until([&] { return bomb->Position().y > 1; }, 0.5));
    ASSERT_TRUE(Until([&] { return bomb->m_AnimFly->CurrentAnimation(0) == "warning"; }, 2));
    Run(1);
    EXPECT_TRUE(bomb->IS_ALIVE);
    EXPECT_NEAR(bomb->Position().x, -3, 3) << "it stays in sight";
    hero->SetPosition({bomb->Position().x + 1.2f, 0.05f});
    Run(3);
    EXPECT_FLOAT_EQ(Lost(), bouncer->m_ZombieData->m_Dmg);
}

TEST_F(Throws, AReusedBombDropsFromRest) {
    Z_ThrowerBullet* bomb = Bomb({20, 5});
    bomb->ThrowToPos({30, 0}, {1, 1});
    Run(0.2);
    bomb->ForceDestroy();
    ASSERT_EQ(Bomb({20, 5}), bomb);
    bomb->Drop();
    ASSERT_TRUE(Until([&] { return !bomb->IS_ALIVE; }, 2));
    EXPECT_FLOAT_EQ(bomb->Position().x, 20);
}

TEST_F(Throws, ABrainChunkLandsFadesAndLeavesItsNextLifeAlone) {
    const auto* original =
        Resources::LoadTemplate<BrainEffectController>("Prefabs/GamePlay/Characters/Zombies/Effect/BrainEffect");
    for (int life = 0; life < 8; life++) {
        const BrainEffectController* chunk = BrainEffectController::Spawn(*original, {0, 2}, 1);
        EXPECT_GE(chunk->m_RigidBody->Velocity().y, 0);
        ASSERT_TRUE(Until([&] { return chunk->IS_LANDED; }, 3));
        Run(1.9);
        EXPECT_TRUE(chunk->m_StateLanding->IsLive() && !chunk->m_StateFlying->IsLive());
        EXPECT_EQ(chunk->m_StateLanding->m_Color.a, 1);
        Run(2);
        EXPECT_FALSE(Pool::IsInBin(chunk->GetObject()));
        Run(2.2);
        EXPECT_TRUE(Pool::IsInBin(chunk->GetObject()));
    }
    EXPECT_EQ(Lost(), 0);
}

}
