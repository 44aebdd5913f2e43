#include "bosses/EveryBoss.h"
#include "bosses/pyrobat/BossPyroBat.h"
#include "enemies/shots/ZombieBulletController.h"
#include "ingame/pieces/ReflexPlane.h"

namespace {

constexpr Vec2 kPerch{6, 4.6f};
constexpr float kHalfWidth = 10, kRoof = 8.4f;

void BuildRoost() {
    const std::pair<Vec2, float> sides[] = {
        {{0, 0}, 0}, {{0, kRoof}, 180}, {{-kHalfWidth, 4}, -90}, {{kHalfWidth, 4}, 90}};
    for (const auto& [place, turn] : sides) {
        Object* side =
            Object::Instantiate(*Resources::LoadTemplate("LevelDesign/Environment/Pieces/ReflexPlane"), place);
        side->SetRotation(turn);
        side->GetComponent<ReflexPlane>()->UpdateNormal();
    }
}

}

JOIN_EVERY_BOSS(PyroBat,
                {.place = kPerch, .stage = BuildRoost, .events = {"fire"}, .bones = {"fire_point", "gun_direct"}})

namespace {

using Skill = BossPyroBat::Skill;

class PyroBat : public Arena {
protected:
    PyroBat() { BuildRoost(); }
    bool IsDiving() const { return boss->m_CurSkill == Skill::Dive; }
    int DivesOfNextSeries() {
        int dives = 0;
        for (; Until([&] { return IsDiving(); }, dives == 0 ? 15 : 1); dives++) {
            Until([&] {
                EXPECT_LT(std::abs(boss->Position().x), kHalfWidth);
                EXPECT_LT(std::abs(boss->Position().y - kRoof / 2), kRoof / 2);
                return !IsDiving();
            });
            EXPECT_NEAR(boss->Position().y, kPerch.y, 0.51f);
        }
        return dives;
    }

    BossPyroBat* boss = static_cast<BossPyroBat*>(Spawn(EnemyClass::None, BossClass::PyroBat, kPerch));
};

TEST_F(PyroBat, SpitsAFanOfFiveWithItsPlainDamage) {
    ASSERT_TRUE(Until([&] { return Object::FindOfType<Z_GunnerBullet>() != nullptr; }));
    std::vector<float> angles;
    for (const auto* ball : Object::FindAllOfType<Z_GunnerBullet>())
        angles.push_back((ball->m_MoveDirect * -1).Angle());
    std::ranges::sort(angles);
    ASSERT_EQ(angles.size(), 5u);
    for (std::size_t i = 1; i < angles.size(); i++) EXPECT_NEAR(angles[i] - angles[i - 1], 18, 1.5f);
    ASSERT_TRUE(Until([&] { return Lost() > 0; }, 2));
    EXPECT_NEAR(Lost(), boss->m_ZombieData->m_Dmg, 0.01f);
}

TEST_F(PyroBat, DivesThriceWithinItsRoostAndFiveTimesWhenWounded) {
    EXPECT_EQ(DivesOfNextSeries(), 3);
    Hit(boss, boss->m_ZombieData->m_HP / 2);
    EXPECT_EQ(DivesOfNextSeries(), 5);
}

TEST_F(PyroBat, ADiveHurtsOnceOnItsWayOutAndReboundsAtFullSpeed) {
    ASSERT_TRUE(Until([&] { return IsDiving(); }, 15));
    for (Z_GunnerBullet* ball : Object::FindAllOfType<Z_GunnerBullet>()) ball->ForceDestroy();
    const float before = Lost();
    Run(0.45);
    EXPECT_EQ(boss->m_RigidBody->Velocity(), Vec2());
    ASSERT_TRUE(Until([&] { return boss->m_RigidBody->Velocity().y > 0; }));
    EXPECT_NEAR(boss->m_RigidBody->Velocity().Length(), 18, 0.5f);
    EXPECT_GT(boss->m_DiveDirect.y, 0);
    Run(0.3);
    EXPECT_NEAR(Lost() - before, SkillDamage(boss, "PyroDive"), 0.01f);
}

}
