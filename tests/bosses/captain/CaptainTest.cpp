/*
 * Checks the three skills of the captain, who stands at 10 with the hero to his left. The skills
 * are waited for, not forced, hence limits as long as 200 seconds. For the barrage and the kegs,
 * BombsOf gathers what a skill throws while it lasts, and the tests then look at count, place,
 * speed and damage; the wave is followed on its own way instead.
 */
#include "bosses/EveryBoss.h"
#include "bosses/captain/BladeWave.h"
#include "bosses/captain/CannonWarning.h"
#include "bosses/captain/PiratesCaptain.h"

JOIN_EVERY_BOSS(PiratesCaptain,
                {.place = {10, 0.05f}, .events = {"cannon_barrage", "explosive_keg", "Power_of_the_tide"}})

namespace {

class Captain : public Arena {
protected:
    using Skill = PiratesCaptain::Skill;
    struct Bomb {
        Vec2 from, velocity;
        float damage;
    };

    void Await(Skill skill) {
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == skill; }, 200));
    }
    // As each was first seen, until the skill is over.
    std::vector<Bomb> BombsOf(Skill skill) {
        std::map<int, Bomb> seen;
        Await(skill);
        // A fresh id marks the start of the skill: bombs with a greater one were made after it, so
        // those left over from before are passed over.
        const int earlier = InGameManager::getInstance()->GenDamInstanceID();
        // try_emplace keeps the first entry for an id, so a bomb polled many times is counted
        // once, with the velocity it had within about 0.02 seconds of its start, before gravity
        // has changed it much.
        for (; boss->m_CurSkill == skill; Run(0.02))
            for (const ZombieBomb* bomb : Object::FindAllOfType<ZombieBomb>())
                if (bomb->m_DamInstanceID > earlier)
                    seen.try_emplace(bomb->m_DamInstanceID, bomb->m_TargetPos, bomb->m_RigidBody2D->Velocity(),
                                     bomb->m_ZombieData->m_Dmg);
        std::vector<Bomb> bombs;
        for (const auto& [id, bomb] : seen) bombs.push_back(bomb);
        return bombs;
    }

    PiratesCaptain* boss =
        static_cast<PiratesCaptain*>(Spawn(EnemyClass::None, BossClass::PiratesCaptain, {10, 0.05f}));
};

TEST_F(Captain, WaitsWhileTheHeroCannotBeAttacked) {
    hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    Run(10);
    // Ten seconds are far more than he needs, as he starts his first skill within 1.1 seconds once
    // the hero can be attacked.
    EXPECT_EQ(boss->m_SkillsStarted, 0);
    hero->m_ZombieTargetAttack->CAN_ATTACK = true;
    Run(1.1);
    EXPECT_EQ(boss->m_SkillsStarted, 1);
}

TEST_F(Captain, DropsFortyBallsAroundTheHero) {
    const auto balls = BombsOf(Skill::CannonBarrage);
    EXPECT_EQ(balls.size(), 40u);
    for (const Bomb& ball : balls) {
        EXPECT_TRUE(ball.from.x > -6.01f && ball.from.x < 5.01f) << ball.from.x;
        EXPECT_EQ(ball.damage, SkillDamage(boss, "CannonBarrage"));
    }
    // BombsOf returns as the barrage ends, so the warning has a tenth of a second to go.
    Run(0.1);
    EXPECT_FALSE(boss->m_CannonWarning->IsLive());
}

TEST_F(Captain, HisWarningStaysWhereTheHeroWasAndGoesWithHisDeath) {
    ASSERT_TRUE(Until([&] { return boss->m_CannonWarning->IsLive(); }, 200));
    hero->SetPosition({-8, 0.05f});
    Run(2);
    // The hero has been at -8 for two seconds, yet the sign keeps to 0, where he stood when it
    // appeared.
    EXPECT_NEAR(boss->m_CannonWarning->Position().x, 0, 0.01f);
    boss->ForceDie();
    Run(1.1);
    EXPECT_FALSE(boss->m_CannonWarning->IsLive());
}

TEST_F(Captain, HurlsTenKegsToTheLeft) {
    const auto kegs = BombsOf(Skill::ExplosiveKeg);
    EXPECT_EQ(kegs.size(), 10u);
    for (const Bomb& keg : kegs) {
        EXPECT_NEAR(keg.from.x, 15, 0.01f);
        EXPECT_NEAR(keg.velocity.x, -15, 0.01f);
        EXPECT_LE(keg.velocity.y, 10);
        EXPECT_EQ(keg.damage, SkillDamage(boss, "ExplosiveKeg"));
    }
}

TEST_F(Captain, HisWaveRunsAlongTheGroundAndOnThroughTheHero) {
    ASSERT_TRUE(Until([&] { return Object::FindOfType<BladeWave>() != nullptr; }, 200));
    const BladeWave* wave = Object::FindOfType<BladeWave>();
    const float before = Lost();
    // At -3 the wave is well past the hero at 0, so a second hit on the way through would show as
    // twice the damage.
    ASSERT_TRUE(Until([&] { return wave->Position().x < -3; }, 2));
    EXPECT_NEAR(Lost() - before, SkillDamage(boss, "PowerOfTheTide"), 0.1f);
    EXPECT_NEAR(wave->Position().y, 0, 0.1f);
}

}
