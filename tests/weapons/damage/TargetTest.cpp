/*
 * Tests that a Target stands for one life of a fighter: once that life has ended, the kept handle
 * stays false, even when the pool hands out the same object again or the hero is revived. Further
 * tests cover whom a blow may hurt, what is counted for a bot, and the order of foes on the
 * screen. The fixture adds a second hero to Arena, and a way to bring a dead turret back at once.
 */
#include "enemies/Arena.h"
#include "enemies/camera/GameCameraController.h"
#include "heroes/controls/AIHeroPvP.h"
#include "weapons/damage/Target.h"
#include "weapons/explosives/AutoLockRocket.h"

namespace {

class ATarget : public Arena {
protected:
    // The new hero gets the data of the test's own hero, and its shooting is off, so that only the
    // blows of the test change anyone's health. Data and team are set before the 0.3 seconds run,
    // and control starts after them.
    HeroController* Fighter(PlayTeam team, float x) const {
        auto* other =
            Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Heroes/Assault/Hank/Hank"),
                                Vec2{x, 0.05f})
                ->GetComponent<HeroController>();
        other->IS_INGAME = true;
        other->SetHeroData(*hero->m_HeroData);
        other->IS_AUTO_SHOOT = false;
        other->m_PlayTeam = team;
        Run(0.3);
        other->StartControl();
        return other;
    }
    // What the pool and the next wave do to a dead turret, all at once.
    void Reuse(ZombieController* enemy, Vec2 place) {
        Pool::Return(enemy->GetObject());
        // The pool has to hand back the very same object, or the tests would compare two enemies.
        // A failed ASSERT leaves only this method, not the test that called it.
        ASSERT_EQ(Spawn(EnemyClass::Turret, place), enemy);
        enemy->Appear();
        enemy->TriggerAnimAppearFinish();
    }
};

TEST_F(ATarget, ThatHasDiedStaysGoneWhenThePoolReusesIt) {
    ZombieController* enemy = Ready(EnemyClass::Turret, {6, 0.05f});
    const Target kept = Target::Of(enemy->m_HitBox.Get());
    ASSERT_EQ(kept.Enemy(), enemy);
    EXPECT_TRUE(kept.HitBySkill(hero, 1e9f, {}));
    EXPECT_FALSE(kept);

    Reuse(enemy, {-6, 0.05f});
    // A new Target of the same pointer can be hit, so the refusals below come from the old handle
    // and not from the enemy.
    ASSERT_TRUE(Target(enemy).CanHitted());
    EXPECT_FALSE(kept);
    EXPECT_FALSE(kept.HitBySkill(hero, 10, {}));
    EXPECT_EQ(enemy->GetHPRatio(), 1);
    // The old handle still tells where its life ended, at x 6, though the object now stands at x
    // -6.
    EXPECT_NEAR(kept.Middle().x, 6, 0.1f);
}

TEST_F(ATarget, ThatHasDiedStaysGoneWhenTheHeroIsRevived) {
    const Target kept = hero;
    hero->DoDie();
    hero->DoRespawn(0, /*isForced*/ true);
    Run(0.5);
    EXPECT_TRUE(Target(hero));
    EXPECT_FALSE(kept);
}

TEST_F(ATarget, ThatHasDiedLeadsNoHomingRocketToItsNextLife) {
    ZombieController* enemy = Ready(EnemyClass::Turret, {20, 0.05f});
    auto* rocket = Pool::Spawn(*Resources::LoadTemplate("Prefabs/GamePlay/Weapon/Explosives/AutoLockRocket"), {3, 1})
                       ->GetComponent<AutoLockRocket>();
    rocket->StartLockTarget(enemy->m_HitBox.Get());
    enemy->ForceDie();
    // The next life appears high above the rocket, so a rocket that still followed it would soon
    // leave y 1.
    Reuse(enemy, {3, 30});
    Run(0.5);
    EXPECT_NEAR(rocket->Position().y, 1, 0.1f);
}

TEST_F(ATarget, OfTheOtherTeamIsHurtAndCountsForTheBot) {
    HeroController *mate = Fighter(PlayTeam::Team_A, 2), *rival = Fighter(PlayTeam::Team_B, 4);
    auto* bot = hero->GetObject()->AddComponent<AIHeroPvP>();
    hero->SetAIPvP(bot);
    EXPECT_EQ(Targets::Foes(hero, {}, 10), std::vector<Target>{rival});
    EXPECT_FALSE(Target(mate).HitBySkill(hero, 10, {}));
    EXPECT_FALSE(Target(rival).HitBySkill(nullptr, 10, {})) << "its shooter is gone";
    EXPECT_TRUE(Target(rival).HitBySkill(hero, 10, {}));
    EXPECT_TRUE(Target(rival).HitBySkill(hero, 10, {})) << "each is a new blow";
    // Two blows of 10 landed, and the one without a shooter took nothing.
    EXPECT_EQ(rival->m_HeroDataCurrent->m_HP, kHeroHealth - 20);
    EXPECT_EQ(bot->m_TotalDamPvP, 20);

    hero->DoDie();
    EXPECT_TRUE(Targets::Foes(hero, {}, 10).empty()) << "the shots of the dead pass";
    EXPECT_TRUE(Target(rival).HitBySkill(hero, 10, {})) << "a burn goes on";
}

TEST_F(ATarget, OnTheScreenComesBeforeFartherOnes) {
    InGameManager::getInstance()->m_Cam = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"))
                                              ->GetComponent<GameCameraController>();
    ZombieController *far = Ready(EnemyClass::Turret, {6, 0.05f}), *near = Ready(EnemyClass::Turret, {-3, 0.05f});
    Ready(EnemyClass::Turret, {40, 0.05f});
    // The turret at -3 comes first although it was made second, and the one at 40 is left out.
    EXPECT_EQ(Targets::FoesOnScreen(*hero), (std::vector<Target>{near, far}));
}

}
