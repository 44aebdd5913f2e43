/*
 * Tests what the bullets of particular weapons do, with the weapons' real rows from the database.
 * Hold gives the hero a copy of a row, FireOnce lets one shot go, and the tests then count the
 * bullets in the air or the damage taken. The last test needs none of this: it steps the Homing
 * calculation by itself.
 */
#include "data/OpenDatabase.h"
#include "data/facade/Items.h"
#include "data/state/GameDataManager.h"
#include "heroes/Field.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/hud/AimTargetController.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/bullets/Homing.h"

namespace {

// Reads the weapons of a new game, before the field makes a world of its own.
class StarterWeapons {
protected:
    // The database is open just for this constructor. The models are shared, so the map keeps them
    // after it has closed.
    StarterWeapons() {
        const OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
        for (const auto& weapon : DBHelper::GetAllConfigWeaponModels()) weapons[weapon->m_NameCode] = weapon;
    }
    std::map<std::string, Shared<WeaponModel>> weapons;
};

// The order of the bases matters: they are built from left to right, so the weapons are read
// before Field is set up.
class BulletVariants : protected StarterWeapons, public Field {
protected:
    static constexpr float kHeight = 1;

    // Changes a clone, so that the row in the map stays as it was for the next Hold. No spread
    // makes the shots repeatable, and a critical chance of 0 or 1 leaves nothing to luck. A name
    // that isn't in the map makes at() throw.
    void Hold(const char* weapon, float critChance = 0) {
        HeroModel model = Model();
        model.m_Weapon = weapons.at(weapon)->Clone();
        model.m_Weapon->m_Accurency = 0;
        model.m_Crit = 1.5f;
        model.m_CritChance = critChance;
        Play(model);
    }
    // The trigger is let go at once, yet a weapon with several bullets per shot must still fire
    // them all within 0.14 seconds. The difference of the counts is used because the hero may have
    // fired before.
    void FireOnce() {
        world.Run(0.3);
        const int before = hero->Gun().CountBulletShoot();
        hero->Gun().DoStartShoot();
        hero->Gun().ControlEndShoot();
        world.Run(0.14);
        EXPECT_EQ(hero->Gun().CountBulletShoot() - before, hero->Gun().CurrentWeapon()->m_BulletsPerShot);
    }
    // Leaves out bullets that are found but no longer live, such as those that have already hit.
    static std::vector<BulletController*> Flying() {
        auto all = Object::FindAllOfType<BulletController>();
        std::erase_if(all, [](const BulletController* bullet) { return !bullet->IsLive(); });
        return all;
    }
};

TEST_F(BulletVariants, OneShotOfTheirWeapons) {
    constexpr Vec2 kNear{6, kHeight}, kFar{8, kHeight}, kAside{6, 4}, kBehind{-3, 3.5f};
    const struct {
        const char* weapon;
        float critChance;
        std::vector<std::pair<Vec2, float>> enemies; // the first is aimed at; what each takes, in bullets
    } cases[] = {
        {"Fireflies", 0, {{kNear, 3}, {kFar, 0}}},
        {"Homecoming", 0, {{kNear, 1}, {kFar, 0}}},
        {"BadPenny", 0, {{kNear, 1 + 1.5f}, {kFar, 1}}},
        {"BadPenny", 0, {{kNear, 1}}}, // nothing turns it, and it ends at its range
        {"StormNeedle", 0, {{kNear, 1}, {kFar, 0.4f}, {kAside, 0.4f}, {{12, kHeight}, 0}}},
        {"LiveWire", 0, {{{3, kHeight}, 1}, {kBehind, 0}}},
        {"LiveWire", 1, {{{3, kHeight}, 1}, {kBehind, 1}, {{9, 5}, 0}}},
        {"KingandQueen", 1, {{kNear, 2 * 2}, {{6.2f, 2.2f}, 2}, {kFar, 0}}},
        {"ThunderPipe", 0, {{kNear, 6}, {kFar, 6 * 0.12f}}},
    };
    // Damage is divided by kDamage, so the table doesn't depend on the hero's strength.
    // ThunderPipe's six bullets give the far enemy 6 * 0.12 = 0.72 of one. StormNeedle's lightning
    // jumps to enemies 2 and 3 metres from the one hit, but not to the one 6 metres away. The
    // enemies of a case are destroyed so that they can't stop the next shot.
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.weapon << ", critical chance " << c.critChance);
        Hold(c.weapon, c.critChance);
        std::vector<ZombieController*> enemies;
        for (const auto& [place, unused] : c.enemies) enemies.push_back(Enemy(place));
        FireOnce();
        world.Run(2);
        EXPECT_TRUE(Flying().empty());
        for (std::size_t i = 0; i < enemies.size(); i++) {
            EXPECT_NEAR(Taken(enemies[i]) / kDamage, c.enemies[i].second, 0.001f) << "enemy " << i;
            Object::Destroy(enemies[i]->GetObject());
        }
    }
}

TEST_F(BulletVariants, ACriticalShotOfTheIronChoirIsDoubled) {
    Hold("IronChoir", 1);
    FireOnce();
    // Counted right after FireOnce, while the bullets are still in the air.
    EXPECT_EQ(Flying().size(), 2u);
}

TEST_F(BulletVariants, LightningAndExplosionsHurtRivalsAndSpareMates) {
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    for (const auto& [weapon, bullets] : {std::pair{"StormNeedle", 0.4f}, {"KingandQueen", 2.0f}}) {
        Hold(weapon, 1);
        hero->SetAIPvP(NewBot());
        // The mate stands in front of the rival aimed at, and the second rival 0.8 behind. Only
        // the side effect is measured, on the second rival: 0.4 of a bullet for lightning, 2 for
        // the explosion. New fighters come for each weapon, because damage adds up.
        const HeroController* fighters[] = {Fighter(PlayTeam::Team_A, 4.6f), Fighter(PlayTeam::Team_B, 5),
                                            Fighter(PlayTeam::Team_B, 5.8f)};
        hero->Aim().AimAt(fighters[1]->m_HitBox->GetObject());
        hero->Gun().DoStartShoot();
        hero->Gun().ControlEndShoot();
        world.Run(2);
        EXPECT_EQ(Taken(fighters[0]), 0) << weapon;
        EXPECT_NEAR(Taken(fighters[2]), bullets * kDamage, 0.01f) << weapon;
        for (const HeroController* fighter : fighters) Object::Destroy(fighter->GetObject());
    }
}

TEST_F(BulletVariants, CurveBulletsFlyTwentyAtMostAndThroughWalls) {
    Hold("Fireflies");
    Ground({4, 1}, {1, 30});
    FireOnce();
    float farthest = 0;
    // Looks every 0.02 seconds, because a bullet that has ended is no longer in Flying. The
    // distance is the x in the world, not the way from the muzzle.
    for (int step = 0; step < 100; step++) {
        world.Run(0.02);
        for (const BulletController* bullet : Flying()) farthest = std::max(farthest, bullet->Position().x);
    }
    EXPECT_NEAR(farthest, 20.7f, 0.3f);
}

TEST_F(BulletVariants, ABoomerangComesBackFromAWallToWhereItsHeroHasGone) {
    Hold("Homecoming");
    Ground({15, 1}, {1, 6});
    FireOnce();
    // The hero walks left while the boomerang is out, so it has to come back to a place other than
    // the one it left. The wall's face is at 14.5.
    Press(Key::A, 0.8);
    ASSERT_EQ(Flying().size(), 1u);
    EXPECT_LT(Flying()[0]->m_MoveDirect.x, 0);
    world.Run(0.7);
    EXPECT_TRUE(Flying().empty());
}

TEST_F(BulletVariants, AReturningBoomerangGoesWithItsHero) {
    Hold("Homecoming");
    Ground({15, 1}, {1, 6});
    FireOnce();
    world.Run(0.6);
    // By now the boomerang is on its way back, and without a hero it has nowhere to go: it must
    // vanish within 0.06 seconds.
    Object::Destroy(hero->GetObject());
    world.Run(0.06);
    EXPECT_TRUE(Flying().empty());
}

TEST(Homing, ArrivesAtAnySpeedAlsoWhenItsGoalMoves) {
    for (const float speed : {12.0f, 40.0f, 200.0f}) {
        Homing homing(0.25f, 0.3f);
        Vec2 at, goal{9, 0};
        homing.AimAt(goal);
        int steps = 0;
        // The goal climbs 0.12 with each step, and the homing is told where it is now. An empty
        // step means arrival; a count of 100 means that it kept missing, as a fast one might by
        // leaping over its goal.
        for (; steps < 100; steps++, goal.y += 0.12f) {
            const auto step = homing.Step(goal - at, speed);
            if (!step) break;
            at += *step;
        }
        EXPECT_LT(steps, 100) << speed;
    }
}

}
