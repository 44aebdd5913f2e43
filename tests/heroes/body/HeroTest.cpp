/*
 * Plays a hero on a field through its public parts, Gun, Legs, Aim and Health, and checks what a
 * player would notice: shots fired, damage done, where it ends up and which animation runs. The
 * Hero fixture starts each test with a magazine of 10; a test that needs another weapon calls Play
 * or PlayWith again and works with the hero made then. Input arrives through keys, the mouse or
 * the controls, and takes effect as world.Run advances time. Several tests loop over cases on the
 * same field, so they replace the hero or remove the enemy between rounds.
 */
#include "data/facade/Items.h"
#include "data/store/DBService.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/figures/Skeleton.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/Field.h"
#include "heroes/body/FXHeroTrail.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/PlatformController.h"
#include "support/ToldEvents.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/damage/ShootableObjectController.h"
#include "weapons/effects/GunEffect.h"

namespace {

class Hero : public Field {
protected:
    Hero() {
        PlayWith([](WeaponModel& weapon) { weapon.m_Bullets = 10; });
    }
    // The model is const, but its weapon is reached through a pointer, so change can still alter
    // it before Play gets it. Enemies must be added after this call, so that the new hero knows
    // them.
    void PlayWith(const std::function<void(WeaponModel&)>& change) {
        const HeroModel model = Model();
        change(*model.m_Weapon);
        Play(model);
    }
};

TEST_F(Hero, ShootsReloadsKillsDiesAndComesBack) {
    // Ten bullets of kDamage leave this enemy with two bullets' worth of health, so it can die
    // only after the reload.
    ZombieController* enemy = Enemy({6, 0.8f}, 12 * kDamage);
    world.Run(0.3);
    controls->ActionShootStart();
    world.Run(1.5);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 10);
    EXPECT_TRUE(hero->Gun().IsReloading());
    EXPECT_TRUE(enemy->IS_ALIVE);
    world.Run(1.2);
    EXPECT_FALSE(hero->Gun().IsReloading());
    // The magazine is still full here, so the reload did not go on firing by itself and the
    // trigger has to be pulled again.
    EXPECT_EQ(hero->Gun().CurrentWeapon()->m_CurBullets, 10);
    controls->ActionShootStart();
    world.Run(1);
    EXPECT_FALSE(enemy->IS_ALIVE);

    bool isTold = false;
    hero->m_OnDie.Add(hero, [&] { isTold = true; });
    EXPECT_TRUE(Hit(kHealth));
    EXPECT_TRUE(isTold && hero->IsDead() && !hero->IS_ALIVE);
    EXPECT_FALSE(Hit(1));
    world.Run(1);
    Revive();
    world.Run(1);
    EXPECT_TRUE(hero->IS_ALIVE && hero->Health().IsImmortal());
    EXPECT_TRUE(Object::Find("HeroImmortalShield")) << "it shows that";
    // While the hero is immortal, enemies are not offered it as a target.
    EXPECT_FALSE(hero->m_ZombieTargetAttack->CAN_ATTACK);
    EXPECT_TRUE(Hit(100)) << "the attacker counts it";
    EXPECT_EQ(Health(), kHealth);
    world.Run(5);
    EXPECT_FALSE(hero->Health().IsImmortal());
    ExpectFitToFight("after a revive");
}

TEST_F(Hero, EffectsLastTheirTimeThroughAPauseAndEndWithDeath) {
    Hit(2000);
    hero->ApplyItem(ItemInGame::ItemType::ItemHP);
    hero->ApplyItem(ItemInGame::ItemType::ItemSpeed);
    world.Run(0.6);
    // Twenty seconds would outlast both items if paused time counted. Only 0.6 s of theirs have
    // passed.
    Pause(20);
    EXPECT_FLOAT_EQ(hero->Legs().SpeedBuff(), 0.5f);
    world.Run(2);
    EXPECT_NEAR(Health(), 2000 + 1200, 1);
    hero->ApplyItem(ItemInGame::ItemType::ItemSpeed);
    EXPECT_FLOAT_EQ(hero->Legs().SpeedBuff(), 1);
    // The first speed item has now run 10.2 s and ended, the second 7.6 s and still gives its 0.5.
    // Three more seconds end that one as well.
    world.Run(7.6);
    EXPECT_FLOAT_EQ(hero->Legs().SpeedBuff(), 0.5f);
    world.Run(3);
    EXPECT_EQ(hero->Legs().SpeedBuff(), 0);

    hero->Legs().ApplySpeedBuff("ice", -0.4f, 5);
    hero->Legs().ApplySpeedBuff("ice", -0.9f, 5); // only renews it
    EXPECT_FLOAT_EQ(hero->Legs().SpeedBuff(), -0.4f);
    // Taken just before the fatal hit, so that healing which outlived the hero would show in the
    // next 3 s.
    hero->ApplyItem(ItemInGame::ItemType::ItemHP);
    Hit(10 * kHealth);
    const float health = Health();
    world.Run(3);
    EXPECT_EQ(hero->Legs().SpeedBuff(), 0);
    EXPECT_EQ(Health(), health) << "the dead don't heal";
}

TEST_F(Hero, APauseGivesBackOnlyTheControlThatItTook) {
    Pause(1);
    EXPECT_TRUE(hero->CanControl());
    hero->StopControl();
    hero->Legs().DoAutoMove(MoveDirect::Right);
    const float x = hero->Position().x;
    Pause(1);
    world.Run(1);
    EXPECT_FALSE(hero->CanControl());
    // Walking by itself needs no player control, so it must go on after the pause while control
    // stays off.
    EXPECT_GT(hero->Position().x, x + 3) << "it walks on";

    InGameManager::PauseGame();
    hero->DoPause();
    // Control returns during the pause, and another DoPause follows. The resume must respect this
    // decision and not bring back the state from before the pause.
    hero->StartControl(); // decided meanwhile
    hero->DoPause();
    InGameManager::GoOn();
    hero->DoResume();
    EXPECT_TRUE(hero->CanControl());
    ExpectFitToFight("after the pauses");
}

TEST_F(Hero, JumpsAsHighAsConfiguredAndOnceMoreInTheAir) {
    const auto highest = [&](double seconds) {
        float top = hero->Position().y;
        for (double t = 0; t < seconds; t += 0.02) {
            // Steps of 0.02 s, so that the peak between start and end of the run is caught.
            world.Run(0.02, 0.02);
            top = std::max(top, hero->Position().y);
        }
        return top;
    };
    controls->ActionJump();
    EXPECT_NEAR(highest(0.6), 4, 0.3f);
    controls->ActionJump();
    EXPECT_EQ(hero->Legs().JumpCount(), 2);
    // Both jumps are spent, so the count stays at 2 until the landing clears it.
    controls->ActionJump();
    EXPECT_EQ(hero->Legs().JumpCount(), 2);
    world.Run(1.5);
    EXPECT_EQ(hero->Legs().JumpCount(), 0);
    EXPECT_EQ(hero->m_CurrentState, HeroState::Idle);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Hero, TellsWhatItDoes) {
    std::vector<std::string> news;
    // The parameter pack lets one listener fit events of any signature. The name is captured by
    // value, because the listener outlives this call.
    const auto hear = [&](auto& event, const char* what) {
        event.Add(hero, [&news, what](const auto&...) { news.push_back(what); });
    };
    hear(hero->Legs().m_OnJump, "jumps");
    hear(hero->Legs().m_OnDoubleJump, "in the air");
    hear(hero->Gun().m_OnStartShoot, "fires");
    hear(hero->m_OnEndSkill, "has its buttons back");
    hear(hero->m_OnDie, "dies");
    hear(hero->m_OnHeroDie, "is mourned");
    float left = 0;
    hero->Gun().m_OnUpdateCurrentWeaponStats.Add(hero, [&](const WeaponModel& gun) { left = gun.m_CurBullets; });

    int stops = 0;
    hero->Legs().m_OnMoveEnd.Add(hero, [&] { stops++; });
    Press(Key::D, 0.3);
    // The end of the move is told only in the frames after the key is released.
    EXPECT_EQ(stops, 0);
    world.Run(0.1);
    EXPECT_GT(stops, 0);
    controls->ActionJump();
    world.Run(0.3);
    controls->ActionJump();
    world.Run(1.5);
    controls->ActionShootStart();
    world.Run(0.3);
    EXPECT_GT(left, 0);
    EXPECT_EQ(left, hero->Gun().CurrentWeapon()->m_CurBullets);
    controls->ActionShootEnd();
    world.Run(0.5);
    Press(Key::E); // a grenade, which a step cuts short
    Press(Key::D, 0.1);
    world.Run(1);
    hero->DoDie();
    // The order counts. A jump in the air is told twice, first as a jump and then as one in the
    // air. Firing is told once for the whole burst, and the cut-short grenade gives the buttons
    // back before the hero dies.
    EXPECT_THAT(news, testing::ElementsAre("jumps", "jumps", "in the air", "fires", "has its buttons back", "dies",
                                           "is mourned"));
}

TEST_F(Hero, ItsGearLengthensTheMagazine) {
    HeroModel model = Model();
    model.m_Weapon->m_Bullets = 30;
    // The gear's 36 replaces the weapon's own 30, at the start and again after a reload.
    model.m_MaxBullet = 36;
    Play(model);
    EXPECT_EQ(hero->Gun().CurrentWeapon()->m_CurBullets, 36);
    controls->ActionShootStart();
    world.Run(0.5);
    controls->ActionShootEnd();
    // Forced, because the half second of firing has not emptied the magazine.
    hero->Gun().ReloadBullet(/*isForced*/ true);
    world.Run(1.5);
    EXPECT_EQ(hero->Gun().CurrentWeapon()->m_CurBullets, 36);
}

TEST_F(Hero, CanBeHurtAgainWhenItsLastShotMissesTheBoss) {
    // Half a bullet's damage is enough to finish this boss, so the first shot already starts the
    // slow motion.
    hero->m_Boss = Enemy({6, 0.8f}, kDamage / 2);
    world.Run(0.3);
    hero->m_Boss->SetPosition({6, 30}); // out of the way of the bullet
    hero->Health().SetCanHitted(true);
    controls->ActionShootStart();
    world.Run(0.2);
    EXPECT_TRUE(InGameManager::IsSlowMotion());
    EXPECT_FALSE(Hit(10));
    controls->ActionShootEnd();
    // Takes the boss off the list of targets, so that the hero does not fire at it once more
    // during the wait.
    hero->Aim().RemoveEnemyFromList(hero->m_Boss.Get());
    world.Run(7);
    EXPECT_FALSE(InGameManager::IsSlowMotion());
    EXPECT_TRUE(hero->m_Boss->IS_ALIVE);
    EXPECT_TRUE(Hit(10));
}

TEST_F(Hero, RaisesDustAtJumpsAndLandings) {
    // Collects the animations of the trails that are playing right now; a trail with nothing on
    // track 0 is left out.
    const auto playing = [] {
        std::vector<Text> names;
        for (FXHeroTrail* trail : Object::FindAllOfType<FXHeroTrail>())
            if (trail->m_SkeletonAnim->Current(0)) names.push_back(trail->m_SkeletonAnim->CurrentAnimation(0));
        return names;
    };
    Press(Key::W, 0.1);
    EXPECT_THAT(playing(), testing::ElementsAre("jump"));
    TakePicture("hero-jumps");
    // Timed to the landing: by now the dust of the fall has begun.
    world.Run(0.85);
    EXPECT_THAT(playing(), testing::Contains("fall"));
    TakePicture("hero-lands");
    world.Run(3.1);
    EXPECT_THAT(playing(), testing::IsEmpty());
}

TEST_F(Hero, DropsFromACrouchThroughPlatformsOnly) {
    Object* platform = Thing(GameTag::PLATFORM, {0, 2});
    auto* collider = platform->AddComponent<BoxCollider>();
    collider->m_Size = {4, 0.4f};
    collider->m_IsOneWay = true;
    platform->AddComponent<PlatformController>()->m_PlatformType = PlatformType::CanJumpDown;
    const struct {
        const char* name;
        bool crouches;
        float endsAt;
    } jumps[] = {{"up", false, 2.2f}, {"through", true, 0}, {"solid ground", true, 0}, {"up again", false, 2.2f}};
    for (const auto& jump : jumps) {
        // Also releases the key when the case does not crouch, which ends the crouch of the case
        // before.
        Input::FeedKey(Key::S, jump.crouches);
        world.Run(0.1);
        EXPECT_EQ(hero->m_CurrentState == HeroState::Crouch, jump.crouches) << jump.name;
        Press(Key::W, 1.2);
        EXPECT_NEAR(hero->Position().y, jump.endsAt, 0.1f) << jump.name;
    }
}

TEST_F(Hero, SteersAwayFromAWallInTheAir) {
    // The wall covers x from 1 to 3 and is 10 high, so the hero runs into it and cannot jump over
    // it.
    Ground({2, 5}, {2, 10});
    Press(Key::D, 0.5);
    Press(Key::W, 0.2);
    Press(Key::A, 0.4);
    EXPECT_FALSE(hero->Legs().IsOnGround());
    // Further left than the start, so the wall has not held the hero back in the air.
    EXPECT_LT(hero->Position().x, -0.5f);
}

TEST_F(Hero, AHeldTriggerFiresAgainAsSoonAsItCan) {
    // Each case keeps the gun from firing at the moment the trigger is pulled. The key then stays
    // down, and shots must begin without a second pull.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"pulled during a throw", [&] { Press(Key::E); }},
        {"after a fall", [&] { hero->DoRespawn(0.2f, /*isForced*/ false); }},
        {"at an enemy who comes later",
         [&] {
             hero->Aim().ListEnemies()[0]->SetPosition({100, 0.8f});
         }},
        {"paused with an empty magazine",
         [&] {
             hero->Gun().CurrentWeapon()->m_CurBullets = 0;
             hero->Gun().ReloadBullet(/*isForced*/ false);
             Pause(0.1);
         }},
    };
    Play(Model());
    // Far more health than the test can take off, so the one enemy lasts through all cases.
    ZombieController* enemy = Enemy({8, 0.8f}, 1e9f);
    for (const auto& [name, hinder] : cases) {
        hinder();
        Input::FeedKey(Key::Space, true);
        world.Run(0.8);
        // Brings back the enemy whom one case sends away; in the others it is already here.
        enemy->SetPosition({8, 0.8f});
        const int before = hero->Gun().CountBulletShoot();
        world.Run(1);
        EXPECT_GT(hero->Gun().CountBulletShoot(), before + 2) << name;
        Input::FeedKey(Key::Space, false);
        world.Run(0.3);
    }
}

TEST_F(Hero, FiresAsFastAndAsStraightAtEveryFrameRate) {
    for (const double rate : {12, 20, 60, 240})
        for (const Vec2 at : {Vec2{10, 1}, Vec2{0.3f, 7}}) {
            Play(Model());
            // With the aim on the mouse, the spread and timing of the shots are tested and not the
            // choice of a target.
            controls->m_ToggleAutoAim->Set(false);
            ZombieController* enemy = Enemy(at);
            // A small target, so that bullets off the line miss and lower the sum.
            enemy->GetComponent<CircleCollider>()->m_Radius = 0.2f;
            const Vec2 mouse = Camera::Main()->WorldToScreen(at);
            Input::FeedMouse(mouse);
            world.Run(0.2);
            Input::FeedMouse(mouse, 0, true);
            world.Run(5, 1 / rate);
            Input::FeedMouse(mouse, 0, false);
            // Lets bullets still in flight arrive before the damage is added up.
            world.Run(1);
            // The tolerance is one and a half bullets in five seconds, so a loss that grows with
            // the frame time would show at 12 frames a second.
            EXPECT_NEAR(Taken(enemy), 5 * kDPS, 1.5f * kDamage) << rate << " frames a second, at " << at.x;
            Object::Destroy(enemy->GetObject());
        }
}

TEST_F(Hero, RunsAndJumpsOnFromACrate) {
    // The crate's top is at y = 1 and it spans x from 1.5 to 4.5.
    Ground({3, 0.5f}, {3, 1}, GameTag::PHYSICS_OBJECT);
    Press(Key::W);
    Press(Key::D, 0.6);
    Press(Key::W, 1.5); // its last jump
    ASSERT_NEAR(hero->Position().y, 1, 0.1f);
    Press(Key::W, 0.3);
    // Getting above 3 from the crate needs a new jump, so landing on a crate must give the jumps
    // back as the ground does.
    EXPECT_GT(hero->Position().y, 3);
    world.Run(1);
    Press(Key::D, 1.2);
    EXPECT_GT(hero->Position().x, 6);
}

TEST_F(Hero, KilledInAJumpLiesWhereItComesDown) {
    Press(Key::W);
    Press(Key::D, 0.3);
    Hit(kHealth);
    // Time to come down. From then on the body must not slide any further.
    world.Run(1);
    const float x = hero->Position().x;
    world.Run(2);
    EXPECT_NEAR(hero->Position().x, x, 0.01f);
}

TEST_F(Hero, AWinnerStopsWhenToldAndDancesAlsoAfterAJump) {
    Input::FeedKey(Key::D, true);
    world.Run(0.2);
    hero->DoWin();
    // The key is released only after the win, so it is DoWin that has to stop the run.
    Input::FeedKey(Key::D, false);
    const float x = hero->Position().x;
    world.Run(0.7);
    EXPECT_NEAR(hero->Position().x, x, 0.2f);
    // A winner may still jump, but has to be dancing again after landing.
    Press(Key::W, 2);
    EXPECT_EQ(hero->m_CurrentState, HeroState::Win);
    EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(0), "w1_dance");
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Hero, AWinnerDancesOnWhateverItBeganBefore) {
    const struct {
        const char* name;
        bool isHeavy;
        Key key;
    } cases[] = {{"a grenade", false, Key::E}, {"a rocket", false, Key::R}, {"a heavy weapon", true, Key::Space}};
    for (const auto& c : cases) {
        // Starts each case with a new hero, because the one before has already won.
        PlayWith([&](WeaponModel& weapon) { weapon.m_IsNeedPrepare = c.isHeavy; });
        hero->DoWin();
        world.Run(0.8);
        // Pressed well after the win, and then given 2 s, so that a throw or a wind-up that took
        // over the animation would still show.
        Press(c.key, 0.1);
        world.Run(2);
        EXPECT_EQ(hero->m_CurrentState, HeroState::Win) << c.name;
        EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(0), "w1_dance") << c.name;
    }
}

TEST_F(Hero, AWinnerStaysImmortalWhenItsShieldWouldEnd) {
    hero->Health().DoImmortal(0);
    world.Run(2.2);
    hero->DoWin();
    Press(Key::D, 0.6);
    // Enough to kill. The immortality given above has a time limit, and its end must not take away
    // the winner's.
    Hit(kHealth);
    EXPECT_FALSE(hero->IsDead());
}

TEST_F(Hero, SinksUnarmedBelowAParachuteUntilItJumps) {
    hero->SetPosition({0, 12});
    world.Run(0.04);
    hero->Legs().DoFlyParachuteStart();
    Press(Key::Space, 1);
    // Less than 3 units lost in a second, and no shot although the trigger was held.
    EXPECT_GT(hero->Position().y, 9);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 0);
    EXPECT_FALSE(hero->m_ZombieTargetAttack->CAN_ATTACK);
    // Jumping ends the flight and makes the hero a target again.
    Press(Key::W);
    EXPECT_TRUE(hero->m_ZombieTargetAttack->CAN_ATTACK);
    ExpectFitToFight("after the flight");
}

TEST_F(Hero, AsleepItDoesNothingUntilAHitWakesIt) {
    hero->DoSleepStart(60);
    // Walking, firing and throwing are all tried. The full charge below shows that the grenade was
    // not even spent.
    for (const Key key : {Key::D, Key::Space, Key::E}) Press(key, 0.3);
    EXPECT_NEAR(hero->Position().x, 0, 0.01f);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 0);
    EXPECT_EQ(Button(0).m_CurCharge, 1);
    Hit(1);
    world.Run(1.4);
    EXPECT_TRUE(hero->IS_SLEEPING);
    ExpectFitToFight("awake");
}

TEST_F(Hero, FiresAsItsWeaponSays) {
    const struct {
        const char* name;
        std::function<void(WeaponModel&)> set;
        int bullets; // in a second
    } cases[] = {
        {"four a second", [](WeaponModel& w) { w.m_Rate = 4; }, 4},
        {"no rate", [](WeaponModel& w) { w.m_Rate = 0; }, 1},
        {"volleys", [](WeaponModel& w) { w.m_Rate = 2, w.m_BulletsPerShot = 5; }, 10},
        {"winding up", [](WeaponModel& w) { w.m_Rate = 4, w.m_IsNeedPrepare = true, w.m_TimePrepare = 0.5f; }, 2},
    };
    for (const auto& c : cases) {
        PlayWith(c.set);
        Enemy({7, 1});
        world.Run(0.3);
        // Just short of a second, so that the shot due at 1 s is not counted.
        Press(Key::Space, 0.95);
        EXPECT_EQ(hero->Gun().CountBulletShoot(), c.bullets) << c.name;
        world.Run(2);
        EXPECT_FALSE(hero->Gun().IsShooting()) << c.name;
    }
}

TEST_F(Hero, AHeavyWeaponWindsUpAgainAfterASlipOfTheFinger) {
    PlayWith([](WeaponModel& w) { w.m_Rate = 2, w.m_IsNeedPrepare = true, w.m_TimePrepare = 0.5f; });
    Enemy({7, 1});
    world.Run(0.3);
    Press(Key::Space, 0.1);
    world.Run(0.1);
    // Winding up anew puts the first shot at 0.5 s and the next at 1 s, after the release. If the
    // slip had counted, the first would come at about 0.3 s and a second could follow by 0.8 s.
    Press(Key::Space, 0.8);
    EXPECT_EQ(hero->Gun().CountBulletShoot(), 1);
}

TEST_F(Hero, EveryThirdBulletIsASpecialOneWithItsOwnSettings) {
    PlayWith([](WeaponModel& weapon) {
        weapon.m_CountSpecialBullet = 3;
        weapon.m_BulletsPerShot = 6;
        // Without a delay all six bullets of the shot exist together and can be examined at once.
        weapon.m_DeltaTimeBullet = 0;
    });
    Press(Key::Space, 0.1);
    std::vector<int> special;
    for (const BulletController* bullet : Object::FindAllOfType<BulletController>()) {
        // A sure critical hit and the aura have to go together: a special bullet carries both, and
        // the others, which share the shot, neither.
        EXPECT_EQ(bullet->m_CritChance == 1, bullet->m_WeaponData->m_IsAura);
        if (bullet->m_WeaponData->m_IsAura) special.push_back(bullet->m_BulletIndex);
    }
    // Indices count from 0, so the third and sixth bullets are 2 and 5.
    EXPECT_THAT(special, testing::UnorderedElementsAre(2, 5));
}

TEST_F(Hero, HurtsWithEveryWeaponOfTheTables) {
    // The result is not used; the call has the database service in place before the configs are
    // read.
    DBService::getInstance();
    const auto configs = DBHelper::GetWeaponConfigs();
    // An empty table would let the loop below pass without testing a single weapon.
    ASSERT_GT(configs.size(), 0u);
    GamePrefabManager& prefabs = *GamePrefabManager::getInstance();
    for (const auto& config : configs) {
        PlayWith([&](WeaponModel& weapon) { weapon = *DBHelper::GetWeaponFromDBConfig(config); });
        const ZombieController* enemy = Enemy({6, 1}, 1e6f);
        world.Run(0.3);
        Press(Key::Space, 1);
        // More than one kDamage has to be gone after a second of firing. The enemy's million keeps
        // it alive, so that its health can still be read.
        EXPECT_LT(enemy->m_ZombieDataCurrent->m_HP, 1e6f - kDamage) << config->name_code;
        const WeaponModel& weapon = *hero->Gun().CurrentWeapon();
        EXPECT_TRUE(prefabs.GetPrefabBulletFire(weapon) && prefabs.GetPrefabBulletDam(weapon)) << config->name_code;
        EXPECT_TRUE(SoundConfig::GetSoundWeapon(weapon)) << config->name_code;
        Object::Destroy(enemy->GetObject());
    }
}

TEST_F(Hero, AimsAtTheNearestInSightOrTheWeakest) {
    Ground({2, 1}, {0.5f, 4});
    // The hidden one is nearest, at 3, but the wall at x = 2 stands between. Of the two in sight
    // one is closer and the other has only 1 health, so each way of sorting has a different
    // answer.
    ZombieController *hidden = Enemy({3, 1}), *near = Enemy({-5, 1}), *weak = Enemy({-8, 1}, 1);
    world.Run(0.3);
    EXPECT_EQ(hero->Aim().CurAimTarget(), near->m_HitBox);
    EXPECT_EQ(hero->Legs().TowardDirect(), MoveDirect::Left);
    hero->Aim().SwitchZombieSortType();
    world.Run(0.3);
    EXPECT_EQ(hero->Aim().CurAimTarget(), weak->m_HitBox);
    // With nobody in sight left, an enemy behind the wall is better than no target.
    for (ZombieController* gone : {near, weak}) gone->SetActive(false);
    world.Run(0.3);
    EXPECT_EQ(hero->Aim().CurAimTarget(), hidden->m_HitBox) << "for want of another";
}

TEST_F(Hero, TurnsFromWhatItHasBrokenToTheNextEnemy) {
    auto* wall = Thing(GameTag::SHOOTABLE_OBJ, {5, 1})->AddComponent<ShootableObjectController>();
    wall->GetObject()->AddComponent<BoxCollider>();
    // One hit breaks it, and the hero must then stop firing at the remains.
    wall->m_HP = 1;
    InGameManager::getInstance()->m_Hero = hero;
    hero->Aim().SetShootableObjects({wall});
    hero->IS_AUTO_SHOOT = true;
    world.Run(1);
    ASSERT_LE(wall->m_HP, 0);
    EXPECT_FALSE(hero->Gun().IsShooting());
    // On the other side from the wall, so it is hurt only if the hero turns round.
    const ZombieController* enemy = Enemy({-5, 1});
    world.Run(1);
    EXPECT_GT(Taken(enemy), 0);
}

TEST_F(Hero, AimedByTheMouseItFiresOnlyWhileItsButtonIsDown) {
    // On purpose: with the aim on the mouse, the setting must not fire by itself.
    hero->IS_AUTO_SHOOT = true;
    controls->m_ToggleAutoAim->Set(false);
    const ZombieController* enemy = Enemy({-3, 4});
    const Vec2 there = Camera::Main()->WorldToScreen(enemy->Position());
    Input::FeedMouse(there);
    world.Run(0.2);
    Input::FeedMouse(there, 0, true);
    world.Run(0.3);
    Input::FeedMouse(there, 0, false);
    world.Run(0.5);
    const int bullets = hero->Gun().CountBulletShoot();
    EXPECT_GE(Taken(enemy), 3 * kDamage);
    world.Run(4); // it reloads by itself
    Pause(1);
    world.Run(1);
    EXPECT_EQ(hero->Gun().CurrentWeapon()->m_CurBullets, 10);
    // Neither the reload nor the pause may start the gun again once the button is up.
    EXPECT_EQ(hero->Gun().CountBulletShoot(), bullets);
}

TEST_F(Hero, WithoutHealthOrCooldownsHasAnEmptyBarAndReadySkills) {
    HeroModel model = Model();
    // Both zeros could end up as divisors: health in the filling of the bar, the cooldown in the
    // progress of the button.
    model.m_HP = model.m_ListSkill[0]->m_CoolDown = 0;
    Play(model).Health().SetHPChange(10, /*showsNumber*/ true);
    EXPECT_EQ(hero->GetObject()->FindBelow("m_BloodBar")->GetComponent<BloodBar>()->m_Value, 0);
    Press(Key::E, 0.1);
    EXPECT_TRUE(hero->IsUsingSkill());
    // Without a cooldown the charge is back at once, even while the skill is running.
    EXPECT_EQ(Button(0).m_CurCharge, 1);
}

TEST_F(Hero, TheSwitchMakesItFireByItselfAndIsRemembered) {
    const ZombieController* enemy = Enemy({6, 1});
    for (const bool isOn : {true, false}) {
        controls->OnClickShootMode();
        world.Run(0.5);
        EXPECT_EQ(hero->Gun().IsShooting(), isOn);
        EXPECT_EQ(controls->GetObject()->FindBelow("m_AutoShootAnim")->IsActive(), isOn);
        // The default of -1 tells a setting that was never saved from one saved as off.
        EXPECT_EQ(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, -1), isOn);
    }
    EXPECT_GT(Taken(enemy), 0);
    // The loop ends with the setting saved as off, so it is turned on again and later heroes do
    // not start with it off.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_AUTO_SHOOT, 1);
}

TEST_F(Hero, TheSwitchTurnsOnWhatLooksOffWhileThePlayerAims) {
    for (const bool wasChosen : {true, false}) {
        hero->IS_AUTO_SHOOT = wasChosen;
        controls->m_ToggleAutoAim->Set(false);
        controls->OnClickShootMode();
        // With the aim on the mouse the switch looks off whatever was chosen before, so a click
        // must turn both settings on and not flip the hidden one.
        EXPECT_TRUE(hero->IS_AUTO_SHOOT) << wasChosen;
        EXPECT_TRUE(controls->m_ToggleAutoAim->IsOn()) << wasChosen;
        EXPECT_TRUE(controls->GetObject()->FindBelow("m_AutoShootAnim")->IsActive()) << wasChosen;
    }
}

TEST_F(Hero, StopsFiringByItselfWhenThePlayerTakesOverTheAim) {
    // A large magazine, so that a reload cannot be the reason why the firing stops.
    PlayWith([](WeaponModel& weapon) { weapon.m_Bullets = 100; });
    Enemy({6, 1});
    hero->IS_AUTO_SHOOT = true;
    world.Run(0.5);
    ASSERT_TRUE(hero->Gun().IsShooting());
    controls->m_ToggleAutoAim->Set(false);
    world.Run(0.3);
    EXPECT_FALSE(hero->Gun().IsShooting());
}

TEST_F(Hero, KnowsEachEnemyOnceAndWhoIsInRange) {
    ZombieController* near = Enemy({hero->Aim().DetectRange() - 1, 1});
    Enemy({hero->Aim().DetectRange() + 1, 1});
    // Adding an enemy who is already known must not list it twice. The other stands one unit
    // beyond the range and must be missing.
    hero->Aim().AddEnemyToList(near);
    EXPECT_THAT(hero->Aim().GetListZombieInRange(), testing::ElementsAre(Ref(near)));
}

TEST_F(Hero, AHandicapTakesMoreAndTheAnalyticsHearOfItsDeath) {
    InGameManager::getInstance()->FAKE_DAM_ENEMY = 0.5f;
    Hit(100);
    // The factor is added to the damage: 100 * (1 + 0.5) = 150.
    EXPECT_FLOAT_EQ(Taken(hero), 150);
    const ToldEvents earlier;
    Hit(kHealth);
    EXPECT_THAT(ToldEvents().ParametersOf("Md"), testing::HasSubstr("pos_x"));
}

TEST_F(Hero, PushedBackItGoesAtHalfItsSpeed) {
    hero->StopControl();
    hero->Legs().Face(MoveDirect::Right);
    hero->Legs().StartMoveBack(0.8f);
    world.Run(2);
    // It faces right, so back means to the left: 0.8 s at half of kSpeed. The rest of the 2 s
    // shows that the push ends.
    EXPECT_NEAR(hero->Position().x, -0.8f * kSpeed / 2, 0.15f);
}

TEST_F(Hero, OnShowItStaysInPlaceAndDances) {
    HeroController* shown = Make(Model(), 5);
    // Outside a game the hero must not fall, so it stays at height 3 with nothing below it.
    shown->IS_INGAME = false;
    shown->SetPosition({5, 3});
    shown->SetHeroData(Model());
    shown->DoAppearAndDance();
    world.Run(3);
    EXPECT_EQ(shown->Position(), Vec2(5, 3));
    EXPECT_EQ(shown->m_SkeletonAnim->CurrentAnimation(kBodyTrack), "w1_dance");
    shown->DoTakeWeapon();
    EXPECT_TRUE(shown->m_SkeletonAnim->HasAnimation(shown->m_SkeletonAnim->CurrentAnimation(kWeaponTrack)));
    shown->Gun().DoStartShoot();
    world.Run(0.5);
    EXPECT_TRUE(Object::FindAllOfType<BulletController>().empty()) << "it loads none";
}

TEST_F(Hero, TakingTheControlsKeepsTheirKindOfInput) {
    controls->SetInputType(InputType::Xbox_GamePad);
    // Connecting the controls a second time must not set the kind of input back.
    hero->SetHeroControl(controls);
    world.Run(0.1);
    EXPECT_EQ(controls->m_InputType, InputType::Xbox_GamePad);
}

}
