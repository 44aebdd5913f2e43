/*
 * Plays the Heart's chamber on a small map, as this boss fights through its surroundings: a beam,
 * a sinking ground and waves of turrets. Build makes the map and finds these pieces; Begin also
 * walks the hero into the locked scene and waits for the attack to start. The tests then follow
 * the timetable from that moment and wound the Heart to chosen shares of its health.
 */
#include "bosses/EveryBoss.h"
#include "bosses/heart/BossTheHeart.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/tween/AutoRotate.h"
#include "ingame/SmallMap.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/traps/BeamTrap.h"

JOIN_EVERY_BOSS(TheHeart, {.hasEntrance = false, .hurtsWhoStandsThere = false})

namespace {

class TheHeart : public SmallMap {
protected:
    void Build() {
        // The movable ground, four wide around 26, fills the chasm from 24 to 28, between the
        // hero's floor and the Heart's.
        Play(R"(ground -24 0 24
                chasm 24 0 28
                piece ground 26 0 wide 4
                ground 28 0 60
                trap Laser 22 0 on 2 off 2
                zone MoveRight 0 0
                zone LockScene 20 0 last endless
                  camera width 24
                  entrance 16 20
                  waiting 1 TheHeart 30 0
                  wave
                    2 Turret 10 0)");
        boss = Object::FindOfType<BossTheHeart>();
        beam = Object::FindOfType<BeamTrap>();
        ground = Object::FindOfType<MovableGround>();
        // Lets the hero outlast the turrets and the beam in the long runs below.
        hero->m_HeroData->m_HP = hero->m_HeroDataCurrent->m_HP = 1e6f;
    }
    void Begin() {
        Build();
        Put({18, 0.05f});
        ASSERT_TRUE(Until([&] { return boss->START_ATTACK; }, 15));
    }
    void WoundTo(float share) {
        // What is left above the wanted share: with 71 of 100 left, a share of 0.69 takes 2. Later
        // calls must therefore ask for smaller shares.
        const float damage = boss->m_ZombieDataCurrent->m_HP - boss->m_ZombieData->m_HP * share;
        boss->DoHitted({.m_Dam = damage, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()}, {}, false);
    }
    // Without the Heart itself, which is first in the list; the guards follow from 1.
    std::size_t Spawned() const { return scene->m_LastZoneController->m_ListZombies.size() - 1; }

    BossTheHeart* boss = nullptr;
    BeamTrap* beam = nullptr;
    MovableGround* ground = nullptr;
};

TEST_F(TheHeart, ItsChamberFightsFromTheEndOfTheBannerUntilItsDeath) {
    Build();
    EXPECT_FALSE(boss->CanHitted());
    EXPECT_EQ(beam->m_Dam, boss->m_ZombieData->m_Dmg);
    Put({18, 0.05f});
    ASSERT_TRUE(Until([&] { return boss->START_ATTACK; }, 15));
    EXPECT_EQ(Spawned(), 0u);
    Run(9.5);
    EXPECT_EQ(Spawned(), 2u);
    EXPECT_EQ(ground->Position().y, 0);

    for (const std::size_t guard : {1, 2}) scene->m_LastZoneController->m_ListZombies[guard]->ForceDie();
    // Were the fight started a second time, more than one further pair of turrets would have come
    // by the check below.
    boss->OnBossIntroFinish(); // starts nothing anew
    Run(4);
    EXPECT_EQ(Spawned(), 4u);
    EXPECT_LT(ground->Position().y, -1);
    EXPECT_FALSE(scene->IS_ENDED_GAME);

    WoundTo(0);
    const Vec2 place = ground->Position();
    Run(2);
    // The ground was sinking, and must stop where it was when the Heart died.
    EXPECT_EQ(ground->Position(), place);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

TEST_F(TheHeart, NoBeamLightsAfterItsDeath) {
    for (const double afterGoingOut : {1.0, 2.5, 3.5}) { // dark, warming up, burning
        // A new map for each pass, since the Heart is dead after the one before.
        Begin();
        const auto burns = [&] { return beam->m_Collider->IsEnabled(); };
        ASSERT_TRUE(Until(burns));
        // Waits for the beam to go out, so that the pause before the death counts from a known
        // point of its cycle.
        ASSERT_TRUE(Until([&] { return !burns(); }));
        Run(afterGoingOut);
        WoundTo(0);
        EXPECT_FALSE(Until(burns, 5)) << afterGoingOut;
    }
}

TEST_F(TheHeart, ShowsItsWoundsAndRacesWhenItFails) {
    Begin();
    // Shares just above and just below 0.7 and 0.4, where the look changes.
    const std::pair<float, const char*> looks[] = {{0.71f, ""}, {0.69f, "idle2"}, {0.41f, "idle2"}, {0.39f, "idle3"}};
    for (const auto& [share, look] : looks) {
        WoundTo(share);
        EXPECT_EQ(std::string(boss->m_SkeletonAnim->CurrentAnimation(3)), look) << share;
    }
    // Each wait starts after the half second measured before it, so the measurements begin at 13,
    // 15, 19.5 and 35.5 seconds.
    const std::pair<double, float> turns[] = {
        {13, 30}, {1.5, 120}, {4, 30}, {15.5, 120}}; // seconds on, degrees a second
    for (const auto& [later, rate] : turns) {
        Run(later);
        const float before = boss->m_RotationMachine->Rotation();
        Run(0.5);
        // Half a second at 30 degrees a second is 15 degrees, at 120 it is 60. DeltaAngle keeps
        // this right when the angle passes a full turn.
        EXPECT_NEAR(DeltaAngle(before, boss->m_RotationMachine->Rotation()), rate / 2, 3) << later;
    }
}

}
