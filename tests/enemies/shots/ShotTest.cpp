#include "bosses/captain/BladeWave.h"
#include "enemies/Arena.h"

namespace {

class Shots : public Arena {
protected:
    template <class T = Z_GunnerBullet>
    T* Fire(const char* path, Vec2 from, Vec2 target, bool endsAtGround) {
        const ZombieModel shooter{.m_Dmg = 40};
        auto* shot = Pool::Spawn(*Resources::LoadTemplate(path), from)->GetComponent<T>();
        shot->SetData(shooter, {.m_BulletSpeed = 10, .m_CollideWithGround = endsAtGround});
        shot->StartMove(target);
        return shot;
    }
    static constexpr char kBullet[] = "Prefabs/GamePlay/Characters/Zombies/ZombieBullet/Z_GunnerBullet";
    static constexpr char kWave[] = "Prefabs/GamePlay/Characters/Boss/BladeWave";
};

TEST_F(Shots, EndOnTheHeroOrTheGroundAndPassWhoEvadesThem) {
    Ground({-8, 1}, {1, 4});
    const struct {
        const char* what;
        bool isEvaded;
        float taken, endsAt;
    } cases[] = {{"hits", false, 40, 0}, {"is evaded, ends at the wall", true, 0, -7.5f}};
    for (const auto& c : cases) {
        const float before = Lost();
        hero->CAN_HITTED = !c.isEvaded;
        const Z_GunnerBullet* shot = Fire(kBullet, {6, 0.9f}, {0, 0.9f}, true);
        EXPECT_TRUE(Until([&] { return !shot->IS_ALIVE; })) << c.what;
        EXPECT_FLOAT_EQ(Lost() - before, c.taken) << c.what;
        EXPECT_NEAR(shot->Position().x, c.endsAt, 0.7f) << c.what;
        Run(3.1);
        EXPECT_TRUE(Pool::IsInBin(shot->GetObject())) << c.what;
    }
}

TEST_F(Shots, ADartKeepsItsWayAndEndsAfterAHundredUnits) {
    for (const bool stepsAside : {false, true}) {
        const float before = Lost();
        auto* dart = SpawnShot("DartBullet", {0, 8})->GetComponent<ZombieBulletController>();
        dart->SetData({.m_BulletSpeed = 20, .m_Dam = 30});
        dart->StartMove(hero->GetObject());
        if (stepsAside) hero->SetPosition({5, 0.05f});
        Run(4.9);
        EXPECT_EQ(dart->IS_ALIVE, stepsAside);
        Run(0.2);
        EXPECT_FALSE(dart->IS_ALIVE);
        EXPECT_FLOAT_EQ(Lost() - before, stepsAside ? 0 : 30);
    }
}

TEST_F(Shots, AWaveSlidesOnThroughTheHero) {
    const BladeWave* wave = Fire<BladeWave>(kWave, {6, 0.7f}, {-30, 0.7f}, false);
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
    Run(1);
    EXPECT_FLOAT_EQ(Lost(), 40);
    EXPECT_LT(wave->Position().x, -5);
    EXPECT_EQ(wave->GetObject()->Rotation(), 0);
    EXPECT_LT(wave->m_SkeletonHolder->LocalScale().x, 0) << "it looks where it goes";
    Run(2.1);
    EXPECT_TRUE(Pool::IsInBin(wave->GetObject()));
}

TEST_F(Shots, WhatIsTakenAwayInFlightHurtsNobody) {
    auto* dart = SpawnShot("DartBullet", {4, 0.9f})->GetComponent<ZombieBulletController>();
    dart->StartMove(MoveDirect::Left);
    ZombieBomb* keg = Drop("Keg", {0, 6});
    Run(0.2);
    EXPECT_LT(dart->Position().x, 4);
    dart->ForceDestroy();
    keg->ForceDestroy();
    Run(4);
    EXPECT_EQ(Lost(), 0);
    EXPECT_TRUE(Pool::IsInBin(dart->GetObject()) && Pool::IsInBin(keg->GetObject()));
}

}
