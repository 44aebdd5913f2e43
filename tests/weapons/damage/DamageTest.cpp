/*
 * Tests how much harm bullets, blasts, rockets and grenades do, and to whom. The helpers give
 * bullets and explosives a damage of 100, so what an enemy has taken reads as a percentage of one
 * hit. Most tests set up a row of targets, let something fly, run the world for a while and
 * compare the damage. Those in the arena use heroes of two teams instead of zombies. Damage adds
 * up on a target, so later checks in a test include the earlier hits.
 */
#include "data/models/EnemyKinds.h"
#include "data/state/GameDataManager.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "heroes/Field.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/controls/AIHeroPvP.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/damage/AreaDamage.h"
#include "weapons/explosives/AutoLockRocket.h"
#include "weapons/explosives/GrenadeController.h"

namespace {

class Damage : public Field {
protected:
    // A hero under control and on a given team. The team is set before StartControl.
    static HeroController* Fighter(PlayTeam team, float x) {
        HeroController* fighter = Make(Model(), x);
        fighter->SetHeroData(Model());
        fighter->m_PlayTeam = team;
        fighter->StartControl();
        return fighter;
    }
    // Comes from the pool, as in the game, so a test can also check that it goes back there. T
    // must be on the template's root object.
    template <class T>
    static T* Explosive(const char* name, Vec2 place) {
        auto* explosive = Pool::Spawn(Template(Text("Weapon/Explosives/") + name), place)->GetComponent<T>();
        explosive->m_Dam = 100;
        return explosive;
    }
    // The bullet stands still until StartMove, which leaves time to change it. Without a prefab
    // for critical bullets, a hit can't give birth to another bullet; the test that wants one sets
    // it again.
    BulletController* Spawn(const WeaponModel& weapon, HeroController* shooter = nullptr) {
        const auto* original = Resources::LoadTemplate<BulletController>(
            "Prefabs/GamePlay/Weapon/GunEffect/repeater/small/bullet_repeater_small");
        BulletController* bullet = BulletController::Spawn(*original, {0, 1}, shooter, &weapon);
        bullet->m_PrefabCritBullet = nullptr;
        bullet->m_Dmg = 100;
        return bullet;
    }
    // The 0 is the bullet's place in its shot, the first one, which matters when a weapon fires a
    // fan.
    BulletController* Shoot(const WeaponModel& weapon, Vec2 target) {
        BulletController* bullet = Spawn(weapon);
        bullet->StartMove(target, 0, 2, true);
        return bullet;
    }
};

TEST_F(Damage, OfABulletOnThreeEnemiesInARow) {
    const struct {
        const char* name;
        std::function<void(WeaponModel&)> set;
        std::array<float, 3> taken;
    } cases[] = {
        {"plain", [](WeaponModel&) {}, {100, 0, 0}},
        {"piercing two", [](WeaponModel& w) { w.m_Pierce = 2; }, {100, 50, 0}},
        {"piercing all", [](WeaponModel& w) { w.m_Pierce = 3; }, {100, 50, 25}},
        {"blast",
         [](WeaponModel& w) {
             w.m_IsAura = true;
             w.m_SubRange = 3;
         },
         {100, 50, 0}},
        {"splitting",
         [](WeaponModel& w) {
             w.m_SplitAtImpact = true;
             w.m_BulletsSub = 2;
             w.m_SubAccurency = 0;
             w.m_SubRange = 9;
         },
         {100, 50, 50}},
        {"short",
         [](WeaponModel& w) {
             w.m_Range = 10;
             w.m_Pierce = 9;
         },
         {100, 50, 0}},
        {"no speed", [](WeaponModel& w) { w.m_BulletSpeed = 0; }, {0, 0, 0}},
    };
    // A bullet loses half its damage with each enemy it goes through: 100, 50, 25. The blast
    // reaches 3 from the first enemy, so it gets the one 2 metres behind but not the one 8 metres
    // behind. The short shot could pierce nine, but its range of 10 ends before the enemy at 11.
    for (const auto& c : cases) {
        WeaponModel weapon;
        c.set(weapon);
        const ZombieController* row[] = {Enemy({3, 1}), Enemy({5, 1}), Enemy({11, 1})};
        Shoot(weapon, {20, 1});
        world.Run(3);
        for (int i = 0; i < 3; i++) {
            EXPECT_FLOAT_EQ(Taken(row[i]), c.taken[i]) << c.name << ", enemy " << i;
            Object::Destroy(row[i]->GetObject());
        }
        world.Frame(0.02);
    }
}

TEST_F(Damage, ABouncingBulletHurtsTheSameEnemyAgainAndLess) {
    WeaponModel weapon;
    // One bounce is allowed, and the pierce of 5 lets the bullet outlive both hits. It passes the
    // enemy at 4, turns at the wall's face at 7.5 and is left of the enemy again after 0.3
    // seconds.
    weapon.m_ReflectGround = 1;
    weapon.m_Pierce = 5;
    weapon.m_SubRange = 20;
    Ground({8, 1}, {1, 6});
    const ZombieController* enemy = Enemy({4, 1});
    const BulletController* bullet = Shoot(weapon, {20, 1});
    world.Run(0.3);
    EXPECT_FLOAT_EQ(Taken(enemy), 100 + 25); // a half after the hit, a half of that after the bounce
    EXPECT_LT(bullet->Position().x, 4);
    EXPECT_TRUE(bullet->IS_ACTIVE);
}

TEST_F(Damage, ABulletEndsAtTheGroundAndAFanSpreads) {
    WeaponModel weapon;
    weapon.m_BulletsPerShot = 5;
    weapon.m_DeltaTimeBullet = 0;
    // The whole angle of the fan in degrees, half to either side, so the first bullet starts at
    // -20 / 2 = -10.
    weapon.m_Accurency = 20;
    const BulletController* straight = Shoot(weapon, {20, 1}); // the first of five
    EXPECT_NEAR(straight->GetObject()->Rotation(), -10, 0.01f);

    weapon.m_BulletsPerShot = 1;
    Ground({8, 1}, {1, 6});
    const ZombieController* behind = Enemy({10, 1});
    const BulletController* bullet = Shoot(weapon, {20, 1});
    world.Run(0.4);
    EXPECT_FALSE(bullet->IS_ACTIVE);
    EXPECT_EQ(Taken(behind), 0);
}

TEST_F(Damage, AFastBulletSparesWhoStandsRightBehindAThinWall) {
    WeaponModel weapon;
    // At 0.02 seconds a step that is 55 * 0.02 = 1.1 metres, while the wall is 0.2 thick. A bullet
    // that looked just at the places where its steps end could jump the wall and hit the enemy
    // behind it.
    weapon.m_BulletSpeed = 55; // more than a metre in each step
    Ground({5.7f, 1}, {0.2f, 6});
    const ZombieController* behind = Enemy({6.6f, 1});
    Shoot(weapon, {20, 1});
    world.Run(0.4);
    EXPECT_EQ(Taken(behind), 0);
}

TEST_F(Damage, ABossBulletPassesOthersAndACriticalOneHurtsMore) {
    // The other one stands in the way and is no boss, so the bullet has to go through it without
    // harm.
    ZombieController *other = Enemy({3, 1}), *boss = Enemy({6, 1});
    boss->m_ZombieData->m_BossClass = BossClass::Mantys;
    BulletController* bullet = Spawn({});
    bullet->IS_KILLBOSS_BULLET = true;
    bullet->m_CritChance = 1;
    bullet->m_CritValue = 2;
    bullet->StartMove({20, 1}, 0, 2, true);
    world.Run(1);
    EXPECT_EQ(Taken(other), 0);
    // The extra of a critical hit varies, so the test takes a range around 150 and not one number.
    EXPECT_GE(Taken(boss), 125);
    EXPECT_LE(Taken(boss), 175);
}

TEST_F(Damage, OfExplosives) {
    Ground({0, 0.1f}, {60, 1});
    const ZombieController *near = Enemy({6, 1}), *beside = Enemy({7.5f, 1}), *far = Enemy({10, 1});

    auto* rocket = Explosive<RocketLauncherController>("RocketLauncher", {0, 1});
    // The blast hurts both enemies fully, without loss over the distance between them; the one at
    // 10 is out of its reach.
    rocket->StartMove({2, 1});
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(near), 100);
    EXPECT_FLOAT_EQ(Taken(beside), 100);
    EXPECT_EQ(Taken(far), 0);

    auto* grenade = Explosive<GrenadeController>("Grenade", {0, 1});
    grenade->Throw(nullptr, *far->GetObject(), 100);
    world.Run(2.4);
    // The rocket has left 100 on each of the two, and the grenade adds 100 to each: 200 + 200. It
    // was thrown at the far enemy but met the near one first.
    EXPECT_EQ(Taken(near) + Taken(beside), 400) << "it explodes when it meets somebody";

    auto* flash = Explosive<FlashBangController>("FlashBang", {5, 1});
    flash->m_BonusBlindTime = 1;
    flash->Throw(nullptr, *near->GetObject(), 10);
    world.Run(0.5);
    // The checks fence in the end of the blindness: it still holds 5.9 seconds after the throw and
    // is over at 6.6.
    EXPECT_TRUE(near->IS_BLINDING);
    EXPECT_TRUE(far->IS_BLINDING);
    world.Run(5.4);
    EXPECT_TRUE(near->IS_BLINDING);
    world.Run(0.7);
    EXPECT_FALSE(near->IS_BLINDING);
}

TEST_F(Damage, InTheArenaHurtsTheOtherTeamOnly) {
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    Ground({0, -0.5f}, {60, 1});
    HeroController* shooter = Fighter(PlayTeam::Team_A, 0);
    HeroController *mate = Fighter(PlayTeam::Team_A, 3), *rival = Fighter(PlayTeam::Team_B, 6),
                   *second = Fighter(PlayTeam::Team_B, 9);
    const auto bot = shooter->GetObject()->AddComponent<AIHeroPvP>();
    shooter->SetAIPvP(bot);
    world.Run(0.5);

    WeaponModel weapon;
    weapon.m_Pierce = 2;
    BulletController* bullet = Spawn(weapon, shooter);
    bullet->StartMove({20, 1}, 0, 2, true);
    // The mate at 3 is passed without using up a pierce or halving the damage, so the rival takes
    // the full 100 and the second one 50. The bot's total is the sum of both.
    world.Run(1);
    EXPECT_EQ(Taken(mate), 0);
    EXPECT_FLOAT_EQ(Taken(rival), 100);
    EXPECT_FLOAT_EQ(Taken(second), 50);
    EXPECT_FLOAT_EQ(bot->m_TotalDamPvP, 150);

    // Covers x from 2 to 8: the mate at 3 and the rival at 6 are inside, the shooter at 0 and the
    // second rival at 9 are not. HitFoes goes by the shooter's team and finds one, or none when
    // there is no shooter; HitHeroes takes both.
    const AreaDamage blast{.centre = {5, 1}, .radius = 3, .damage = 10, .shooter = shooter};
    EXPECT_EQ(blast.HitFoes(), 1);
    EXPECT_EQ(blast.HitHeroes(), 2) << "traps don't choose";
    EXPECT_EQ((AreaDamage{.centre = {5, 1}, .radius = 3, .damage = 10}.HitFoes()), 0) << "nobody's blast";
}

TEST_F(Damage, InTheArenaHanksKnifeIsForRivalsOnly) {
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    Ground({0, -0.5f}, {60, 1});
    HeroController *hank = Fighter(PlayTeam::Team_A, 0), *near = Fighter(PlayTeam::Team_A, 1.1f);
    // The same hero changes sides between the rounds. The round as a mate has to come first: its
    // damage isn't reset, so a zero could not be seen after a stab.
    for (const PlayTeam team : {PlayTeam::Team_A, PlayTeam::Team_B}) {
        near->m_PlayTeam = team;
        world.Run(1);
        hank->Gun().DoStartShoot();
        world.Run(0.5);
        hank->Gun().DoEndShoot();
        EXPECT_FLOAT_EQ(Taken(near), team == PlayTeam::Team_B ? kDPS : 0);
    }
}

TEST_F(Damage, ABulletTurnsToTheNextOne) {
    HeroController* shooter = Fighter(PlayTeam::Team_A, 0);
    ZombieController *first = Enemy({4, 1}), *above = Enemy({4, 6}), *tooFar = Enemy({4, 20});
    // The bullet finds its next target in the list of its shooter's aim, so the enemies must be
    // entered there. The one too far away goes in first, so that the bullet can't pass by simply
    // taking the head of the list.
    for (ZombieController* enemy : {tooFar, first, above}) shooter->Aim().AddEnemyToList(enemy);
    WeaponModel weapon;
    weapon.m_Pierce = 5;
    weapon.m_PierceAutoLock = true;
    Spawn(weapon, shooter)->StartMove({20, 1}, 0, 2, true);
    world.Run(1);
    // The first hit takes 100 and halves the bullet, which then turns 5 metres straight up. The
    // last enemy is 14 metres further and is left alone.
    EXPECT_FLOAT_EQ(Taken(first), 100);
    EXPECT_FLOAT_EQ(Taken(above), 50);
    EXPECT_EQ(Taken(tooFar), 0);
}

TEST_F(Damage, AFlashBangHurtsMoreAfterABounce) {
    Ground({0, -0.5f}, {60, 1});
    const ZombieController* enemy = Enemy({3, 1});
    // Aimed at the ground before the enemy, so that it bounces once on the way. That raises its
    // damage by half, from 100 to 150.
    Explosive<FlashBangController>("FlashBang", {0, 1.5f})->Throw(nullptr, *Thing(GameTag::GROUND, {1.5f, 0}), 100);
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(enemy), 150);
}

TEST_F(Damage, AFlashBangThatMeetsNothingWarnsAndGoesOffByItsFuse) {
    auto* bang = Explosive<FlashBangController>("FlashBang", {0, 0});
    // There is no ground or enemy here, so nothing but the fuse can end it: after 2 seconds it
    // warns, and by 2.6 it has gone off.
    bang->Throw(nullptr, *Thing(GameTag::GROUND, {0, 5}), 100);
    world.Run(2);
    EXPECT_EQ(bang->m_SkeletonAnim->CurrentAnimation(1), "warning");
    EXPECT_TRUE(bang->IS_ALIVE);
    world.Run(0.6);
    EXPECT_FALSE(bang->IS_ALIVE);
}

TEST_F(Damage, ARocketThatIsTakenAwayHurtsNobody) {
    const ZombieController* enemy = Enemy({1.8f, 1});
    auto* rocket = Explosive<RocketLauncherController>("RocketLauncher", {0, 1});
    rocket->StartMove({9, 1});
    world.Run(0.05);
    // Taken away in flight, before it meets the enemy ahead. The long run afterwards would bring
    // out a blast that was merely late.
    rocket->ForceDestroy();
    world.Run(4);
    EXPECT_EQ(Taken(enemy), 0);
    EXPECT_FALSE(rocket->IsLive());
}

TEST_F(Damage, AHomingRocketTurnsAfterItsTarget) {
    const struct {
        const char* rocket;
        Vec2 target;
    } cases[] = {{"AutoLockRocket", {7, 5}}, {"AutoLockRocket", {-6, 2}}, {"PenguinRocket", {6, -3}}};
    // The targets lie above, behind and below, none of them on a straight flight, so a rocket that
    // doesn't turn would miss. It gets 3 more seconds after the hit before it must be back in the
    // pool.
    for (const auto& c : cases) {
        const ZombieController* enemy = Enemy(c.target);
        const Ref rocket = Explosive<AutoLockRocket>(c.rocket, {0, 1});
        rocket->StartLockTarget(enemy->GetObject());
        world.Run(0.45);
        TakePicture(Text("homing-") + c.rocket);
        world.Run(2);
        EXPECT_FLOAT_EQ(Taken(enemy), 100) << c.rocket << " " << c.target.x;
        Object::Destroy(enemy->GetObject());
        world.Run(3);
        EXPECT_TRUE(Pool::IsInBin(rocket->GetObject()));
    }
}

TEST_F(Damage, AHomingRocketWithoutATargetFliesOnForThreeSeconds) {
    auto* rocket = Explosive<AutoLockRocket>("AutoLockRocket", {0, 1});
    Object* target = Thing(GameTag::ZOMBIE, {20, 1});
    rocket->StartLockTarget(target);
    // The target goes right after the lock, so the rocket has a direction but nothing to follow.
    // It was at the rocket's own height, which is why y stays at 1 and the way is 3 seconds times
    // the speed.
    Object::Destroy(target);
    world.Run(2.9);
    EXPECT_TRUE(rocket->IS_ALIVE);
    world.Run(0.2);
    EXPECT_FALSE(rocket->IS_ALIVE);
    EXPECT_NEAR(rocket->Position().x, 3 * rocket->m_WeaponData->m_BulletSpeed, 0.5f);
    EXPECT_NEAR(rocket->Position().y, 1, 0.01f);
}

TEST_F(Damage, ARetreatBlastsOnTheSpotAndOnce) {
    const ZombieController *near = Enemy({2, 1}), *far = Enemy({4, 1});
    auto* blast = Explosive<RetreatController>("Retreat", {0, 1});
    blast->StartBoom();
    // A second blast on top of the first: the enemy must still take 100 and not 200.
    blast->DoBoom();
    world.Run(0.15);
    TakePicture("retreat");
    EXPECT_FLOAT_EQ(Taken(near), 100);
    EXPECT_EQ(Taken(far), 0);
}

TEST_F(Damage, WhatComesOutOfABulletKeepsNothingOfAnEarlierFlight) {
    auto& crit = *Resources::LoadTemplate<BulletController>("Prefabs/GamePlay/Weapon/GunEffect/Assault/CritBullet");
    Ground({0, -0.5f}, {60, 1});
    HeroController *earlier = Fighter(PlayTeam::Team_B, -5), *shooter = Fighter(PlayTeam::Team_A, -2);
    for (const bool splits : {true, false}) {
        SCOPED_TRACE(splits ? "fragments" : "a critical hit");
        // Fills the pool with bullets that carry another hero, speed, critical chance and boss
        // flag. They fly at a height of 9, away from the fighters, and 3 seconds later they are
        // ready to be used again.
        for (int i = 0; i < 10; i++) { // all that the pool has
            BulletController* used = BulletController::Spawn(crit, {0, 9}, earlier);
            used->m_WeaponData->m_BulletSpeed = 1;
            used->m_CritChance = 0.5f;
            used->IS_KILLBOSS_BULLET = true;
            used->StartMove({9, 9}, 0, 0.1f, true);
        }
        world.Run(3);
        WeaponModel weapon;
        weapon.m_BulletSpeed = 20;
        // One kind of child in each round: fragments when the bullet splits, otherwise a single
        // critical bullet.
        weapon.m_SplitAtImpact = splits;
        weapon.m_IsBoomAtImpact = !splits;
        BulletController* bullet = Spawn(weapon, shooter);
        bullet->m_PrefabCritBullet = &crit;
        bullet->m_CritChance = 1;
        bullet->m_CritValue = 2;
        int born = 0;
        // Looks at the children at the moment of the hit, before they can end and go back to the
        // pool. Fragments keep the speed of their own prefab and take over the critical chance of
        // 1; the critical bullet takes the weapon's speed of 20 and has no chance of another
        // critical hit.
        bullet->m_OnBulletHitEnemy = [&](const BulletHit&) {
            for (const BulletController* child : Object::FindAllOfType<BulletController>()) {
                if (child == bullet) continue;
                born++;
                EXPECT_EQ(child->m_Hero.Get(), shooter);
                EXPECT_EQ(child->m_WeaponData->m_BulletSpeed, splits ? crit.m_WeaponData->m_BulletSpeed : 20);
                EXPECT_EQ(child->m_CritChance, splits ? 1 : 0);
                EXPECT_FALSE(child->IS_KILLBOSS_BULLET);
            }
        };
        const ZombieController* enemy = Enemy({3, 1});
        bullet->StartMove({20, 1}, 0, 2, true);
        world.Run(3);
        // Also proves that the callback has run: without a hit, born would stay 0 and the checks
        // inside would pass unseen.
        EXPECT_EQ(born, splits ? weapon.m_BulletsSub : 1);
        Object::Destroy(enemy->GetObject());
    }
}

}
