/*
 * Plays a hero prefab through fights, skills, item effects, pauses and jumps in a simulated world
 * and checks its flags, health, ammunition and position. The fixture builds ground, controls and
 * hero, links them, hands over the model and lets time pass on both sides of StartMission. Tests
 * then act through the controls or the hero, and what they cause becomes visible only as world.Run
 * advances time. ExpectFitToFight is the closing check shared by tests that disturb the hero and
 * want it whole again.
 */
#include <gtest/gtest.h>

#include "enemies/ZombieTargetAttack.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "framework/GameTag.h"
#include "framework/Notices.h"
#include "heroes/HeroControlEventHandler.h"
#include "heroes/HeroController.h"
#include "heroes/InGameManager.h"
#include "support/Dummy.h"

namespace {

constexpr float kHealth = 4000, kDamage = 50;

// A hero on flat ground, with the controls in hand.
class Hero : public ::testing::Test {
protected:
    // World is a member, so it exists before this body creates objects in it. The controls are
    // made before the hero, because SetHeroControl needs them.
    Hero() {
        // A box one unit high centred at -0.5 has its top at y = 0, the height to which the jump
        // test expects the hero to return.
        Ground({0, -0.5f}, {200, 1});
        controls = Object::Create("controls")->AddComponent<HeroControlEventHandler>();
        hero = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Heroes/Assault/Hank/Hank"),
                                   Vec2{0, 0.05f})
                   ->GetComponent<HeroController>();
        hero->IS_INGAME = true;
        hero->SetHeroControl(controls);
        hero->SetHeroData(Model());
        // Tests count bullets, so shots should come only from a start that the test itself gives.
        hero->IS_AUTO_SHOOT = false;
        world.Run(0.3);
        hero->StartMission();
        world.Run(0.1);
    }
    // At 8 shots a second the 10 bullets last about 1.25 s, and the reload takes 1 s more. The
    // waits in the shooting test are built on these numbers.
    static HeroModel Model() {
        HeroModel model;
        model.m_HP = kHealth;
        model.m_Dmg = kDamage;
        model.m_MoveSpeed = 5;
        model.m_JumpCount = 2;
        model.m_Weapon = std::make_shared<WeaponModel>();
        model.m_Weapon->m_Rate = 8;
        model.m_Weapon->m_Bullets = 10;
        model.m_Weapon->m_Reload = 1;
        return model;
    }
    void Ground(Vec2 place, Vec2 size) {
        Object* ground = Object::Create("ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        ground->SetPosition(place);
        ground->AddComponent<BoxCollider>()->m_Size = size;
    }
    ZombieController* Enemy(Vec2 place, float health) {
        Object* object = Object::Create("enemy");
        object->SetTag(GameTag::ZOMBIE);
        object->SetLayer(Layers::Index(GameTag::ZOMBIE));
        object->SetPosition(place);
        auto* collider = object->AddComponent<CircleCollider>();
        collider->m_IsTrigger = true;
        ZombieController* enemy = Dummy::Place(object, health);
        hero->AddEnemyToList(enemy);
        return enemy;
    }
    // Every call generates a new damage instance ID, so two calls are two separate hits. The
    // result is DoHitted's own answer, which tells an accepted hit from a refused one.
    bool Hit(float damage, DamType type = DamType::Bullet) {
        return hero->DoHitted(
            {.m_Dam = damage, .m_DamType = type, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    }
    // Zero counts as right. The short run after the release lets the world see the key go up
    // before the caller reads a position.
    void Hold(float direction, double seconds) {
        const Key key = direction < 0 ? Key::A : Key::D;
        Input::FeedKey(key, true);
        world.Run(seconds);
        Input::FeedKey(key, false);
        world.Run(0.04);
    }
    float Health() const { return hero->m_HeroDataCurrent->m_HP; }
    // Enters the game-wide pause and the hero's own, and leaves them in the same order. The world
    // runs on in between, so a timer that ignored the pause would show.
    void Pause(double seconds) {
        InGameManager::PauseGame();
        hero->DoPause();
        world.Run(seconds);
        InGameManager::GoOn();
        hero->DoResume();
    }
    // Checks the flags, then the behaviour behind them. At speed 5, 0.4 s make about 2 units, so
    // more than 1 leaves room for getting started. The hero must not be immortal here, or the last
    // health check fails; afterwards it stands further right and has lost 10 health.
    void ExpectFitToFight(const char* when) {
        EXPECT_TRUE(hero->m_CanControl && hero->m_CanMove && hero->m_CanShoot && hero->m_CanStartShoot) << when;
        EXPECT_EQ(hero->m_HeroDataCurrent->m_Dmg, kDamage) << when;
        EXPECT_FLOAT_EQ(hero->m_RigidBody->m_GravityScale, hero->m_GravityScale) << when;
        const float x = hero->Position().x;
        Hold(1, 0.4);
        EXPECT_GT(hero->Position().x, x + 1) << when;
        const int bullets = hero->m_CountBulletShoot;
        hero->DoStartShoot();
        world.Run(0.3);
        EXPECT_GT(hero->m_CountBulletShoot, bullets) << when;
        hero->DoEndShoot();
        const float health = Health();
        EXPECT_TRUE(Hit(10)) << when;
        EXPECT_FLOAT_EQ(Health(), health - 10) << when;
    }

    World world;
    HeroControlEventHandler* controls = nullptr;
    HeroController* hero = nullptr;
};

TEST_F(Hero, ShootsReloadsKillsDiesAndComesBack) {
    // 600 health against 50 a bullet: the first magazine takes 500 and leaves the enemy alive, so
    // the kill needs the reload.
    ZombieController* enemy = Enemy({6, 0.8f}, 12 * kDamage);
    world.Run(0.3);
    controls->ActionShootStart();
    world.Run(1.5);
    EXPECT_EQ(hero->m_CountBulletShoot, 10);
    EXPECT_TRUE(hero->m_IsReloading);
    EXPECT_TRUE(enemy->IS_ALIVE);
    world.Run(1.2);
    EXPECT_FALSE(hero->m_IsReloading);
    // Still full some time after the reload was due to end, so firing has not resumed by itself;
    // hence the second start below.
    EXPECT_EQ(hero->m_CurrentWeapon->m_CurBullets, 10);
    controls->ActionShootStart();
    world.Run(1);
    EXPECT_FALSE(enemy->IS_ALIVE);

    bool isTold = false;
    hero->m_OnDie.Add(hero, [&] { isTold = true; });
    EXPECT_TRUE(Hit(kHealth));
    EXPECT_TRUE(isTold && hero->IsDead() && !hero->IS_ALIVE);
    EXPECT_FALSE(Hit(1));
    world.Run(1);
    // Health is restored by hand. The check below that an immortal hero keeps all of kHealth
    // depends on it.
    hero->m_HeroDataCurrent->m_HP = kHealth;
    hero->DoRespawn(0, /*isForced*/ true);
    world.Run(1);
    EXPECT_TRUE(hero->IS_ALIVE && hero->IS_IMMORTAL);
    EXPECT_TRUE(hero->m_AnimImmortalShield && hero->m_AnimImmortalShield->IsLive()) << "it shows that";
    EXPECT_FALSE(hero->m_ZombieTargetAttack->CAN_ATTACK);
    EXPECT_TRUE(Hit(100)) << "the attacker counts it";
    EXPECT_EQ(Health(), kHealth);
    world.Run(5);
    EXPECT_FALSE(hero->IS_IMMORTAL);
    ExpectFitToFight("after a revive");
}

// A skill changes the hero for as long as it lasts; then something comes between.
TEST_F(Hero, IsFitAfterADeathAFallOrAPauseInTheMiddleOfASkill) {
    int undone = 0;
    // Reverts what the start listener below changes, except m_CanMove, m_CanShoot and
    // m_CanControl. Those are left for the hero to restore, and ExpectFitToFight checks them.
    const auto putBack = [&] {
        hero->m_CurrentWeapon->ResetData();
        hero->m_HeroDataCurrent->m_Dmg = kDamage;
        hero->m_RigidBody->SetGravityScale(hero->m_GravityScale);
        hero->m_CanResetPose = hero->m_CanFlipTowardDirect = true;
    };
    hero->m_OnStartSkill.Add(hero, [&](const SkillRef&, const SkillCallback& onStarted) {
        hero->m_CanMove = hero->m_CanShoot = hero->m_CanResetPose = hero->m_CanFlipTowardDirect = false;
        // The magazine is inflated along with the damage, so the later limit of 10 bullets shows
        // whether it was reset.
        hero->m_HeroDataCurrent->m_Dmg = hero->m_CurrentWeapon->m_CurBullets = 1e6f;
        hero->m_RigidBody->SetGravityScale(0);
        onStarted();
        // Set after onStarted, so that nothing the callback does to this flag can overwrite it.
        hero->m_CanControl = false;
    });
    hero->m_OnUndoSkills.Add(hero, [&] {
        undone++;
        putBack();
    });
    const struct {
        const char* name;
        // The least number of undo notices expected; more are accepted. A pause must not need one,
        // so its 0 demands nothing.
        int undone;
        std::function<void()> happens;
    } cases[] = {
        {"death", 1,
         [&] {
             Hit(2 * kHealth);
             world.Run(1);
             hero->m_HeroDataCurrent->m_HP = kHealth;
             hero->DoRespawn(0, /*isForced*/ true);
         }},
        {"fall", 1, [&] { hero->DoRespawn(1.5f, /*isForced*/ false); }},
        {"pause", 0,
         [&] {
             Pause(5);
             putBack(); // the skill's own end, which a pause only delays
         }},
    };
    for (const auto& c : cases) {
        undone = 0;
        hero->DoStartSkill(std::make_shared<HeroSkill>(HeroSkill::NameCode::Blink, 5.0f), {});
        EXPECT_TRUE(hero->IsUsingSkill()) << c.name;
        c.happens();
        // Leaves time for a delayed respawn and the immortality after it to pass; otherwise the
        // closing hit would not lower the health.
        world.Run(7);
        EXPECT_GE(undone, c.undone) << c.name;
        EXPECT_LE(hero->m_CurrentWeapon->m_CurBullets, 10) << c.name;
        ExpectFitToFight(c.name);
        hero->DoEndSkill();
    }
}

TEST_F(Hero, EffectsLastTheirTimeThroughAPauseAndEndWithDeath) {
    Hit(2000);
    hero->ApplyItem(ItemInGame::ItemType::ItemHP);
    hero->ApplyItem(ItemInGame::ItemType::ItemSpeed);
    world.Run(0.6);
    // Falls in the middle of the healing and lasts longer than the effects do, so both would be
    // over if they counted paused time.
    Pause(20);
    EXPECT_FLOAT_EQ(hero->m_SpeedBuff, 0.5f);
    world.Run(2);
    EXPECT_NEAR(Health(), 2000 + 1200, 1);
    hero->ApplyItem(ItemInGame::ItemType::ItemSpeed);
    EXPECT_FLOAT_EQ(hero->m_SpeedBuff, 1);
    // Two speed items add up and end separately. Without the pause the first is now 2.6 + 7.6 =
    // 10.2 s old and gone, the second at 7.6 s still works; 3 s later that has ended too.
    world.Run(7.6);
    EXPECT_FLOAT_EQ(hero->m_SpeedBuff, 0.5f);
    world.Run(3);
    EXPECT_EQ(hero->m_SpeedBuff, 0);

    hero->ApplySpeedBuff("ice", -0.4f, 5);
    hero->ApplySpeedBuff("ice", -0.9f, 5); // only renews it
    EXPECT_FLOAT_EQ(hero->m_SpeedBuff, -0.4f);
    // Started right before the death, so that unfinished healing would raise the health during the
    // next 3 s.
    hero->ApplyItem(ItemInGame::ItemType::ItemHP);
    Hit(10 * kHealth);
    const float health = Health();
    world.Run(3);
    EXPECT_EQ(hero->m_SpeedBuff, 0);
    EXPECT_EQ(Health(), health) << "the dead don't heal";
}

TEST_F(Hero, APauseGivesBackOnlyTheControlThatItTook) {
    Pause(1);
    EXPECT_TRUE(hero->m_CanControl);
    hero->StopControl();
    hero->DoAutoMove(MoveDirect::Right);
    const float x = hero->Position().x;
    Pause(1);
    world.Run(1);
    EXPECT_FALSE(hero->m_CanControl);
    EXPECT_GT(hero->Position().x, x + 3) << "it walks on";

    InGameManager::PauseGame();
    hero->DoPause();
    hero->StartControl(); // decided meanwhile
    // A second pause without a resume in between must not make the single resume below forget that
    // control was given back.
    hero->DoPause();
    InGameManager::GoOn();
    hero->DoResume();
    EXPECT_TRUE(hero->m_CanControl);
    ExpectFitToFight("after the pauses");
}

TEST_F(Hero, JumpsAsHighAsConfiguredAndOnceMoreInTheAir) {
    const auto highest = [&](double seconds) {
        float top = hero->Position().y;
        // Samples the height every 0.02 s, because one long run would show only where the hero
        // ends and not the peak.
        for (double t = 0; t < seconds; t += 0.02) {
            world.Run(0.02, 0.02);
            top = std::max(top, hero->Position().y);
        }
        return top;
    };
    controls->ActionJump();
    EXPECT_NEAR(highest(0.6), 4, 0.3f);
    controls->ActionJump();
    EXPECT_EQ(hero->m_JumpCount, 2);
    // The model allows two jumps, so a third in the air changes nothing. Landing sets the count
    // back to 0.
    controls->ActionJump();
    EXPECT_EQ(hero->m_JumpCount, 2);
    world.Run(1.5);
    EXPECT_EQ(hero->m_JumpCount, 0);
    EXPECT_EQ(hero->m_CurrentState, HeroState::Idle);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Hero, CanBeHurtAgainWhenItsLastShotMissesTheBoss) {
    // 25 health is less than one bullet's 50, so the first shot is expected to finish the boss and
    // starts the slow motion.
    hero->m_Boss = Enemy({6, 0.8f}, kDamage / 2);
    world.Run(0.3);
    hero->m_Boss->SetPosition({6, 30}); // out of the way of the bullet
    // Hits are allowed beforehand, so the refusal below must come from the shot.
    hero->m_CanHitted = true;
    controls->ActionShootStart();
    world.Run(0.2);
    EXPECT_TRUE(InGameManager::IsSlowMotion());
    EXPECT_FALSE(Hit(10));
    controls->ActionShootEnd();
    hero->m_ListEnemies.clear();
    world.Run(7);
    EXPECT_FALSE(InGameManager::IsSlowMotion());
    EXPECT_TRUE(hero->m_Boss->IS_ALIVE);
    EXPECT_TRUE(Hit(10));
}

}
