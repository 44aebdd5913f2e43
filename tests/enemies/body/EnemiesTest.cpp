/*
 * Puts enemies through their lives in the Arena: entering, chasing, climbing, being hit or slowed,
 * dying and coming back from the pool. A typical test spawns an enemy, lets the world run until
 * something happens or a time is over, and then compares positions, health or flags. Since bodies
 * are reused, some tests watch what must not carry over from one life to the next. Positions are
 * chosen against the hero, who starts at x = 0, and against the ground's surface at y = 0.
 */
#include "enemies/Arena.h"
#include "enemies/body/ZombieSort.h"
#include "enemies/effects/ZombieBloodHit.h"
#include "engine/figures/Skeleton.h"
#include "engine/templates/Templates.h"

namespace {

using Enemies = Arena;

TEST_F(Enemies, ARunnerComesStrikesAndDies) {
    const int errors = Log::ErrorCount();
    ZombieController* runner = Spawn(EnemyClass::Runner, {8, 0.05f});
    EXPECT_FALSE(Hit(runner, 10)) << "it isn't there yet";
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
    EXPECT_FLOAT_EQ(Lost(), runner->m_ZombieData->m_Dmg);
    // Allows for the cool-down and two more seconds, in which the second blow has to land.
    Run(runner->m_ZombieData->m_CoolDownATK + 2);
    EXPECT_GE(Lost(), 2 * runner->m_ZombieData->m_Dmg) << "the next blow hurts, too";

    int deaths = 0;
    runner->m_OnDie.Add(runner, [&](ZombieController*) { deaths++; });
    const float health = runner->m_ZombieData->m_HP;
    EXPECT_TRUE(Hit(runner, health / 2));
    EXPECT_FLOAT_EQ(runner->GetHPRatio(), 0.5f);
    EXPECT_TRUE(Hit(runner, health));
    Run(2);
    EXPECT_TRUE(Pool::IsInBin(runner->GetObject()));
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(Log::ErrorCount(), errors);
}

// Whether a blow counts and whether it costs health are separate questions. A dead boss, or any
// blow struck while the hero is dead, gives true with no health lost, whereas a hidden, waiting or
// ordinary dead enemy lets the blow pass with false.
TEST_F(Enemies, TakeAHitOrLetItPass) {
    const auto die = [](ZombieController& e) { e.DoDie(0, DamType::Bullet, true); };
    // Sends an enemy that has already appeared through its entrance again, now tied to its zone.
    // Three seconds later it must still be waiting, and so can't be hit.
    const auto wait = [this](ZombieController& e) {
        e.DoAppear({.m_Hero = hero, .IS_AUTO_SPAWN = true, .ACTIVE_WITH_ZONE = true});
        Run(3);
    };
    const struct {
        const char* what;
        BossClass boss;
        std::function<void(ZombieController&)> before;
        bool counts;
        float lost;
    } cases[] = {
        {"alive", BossClass::None, [](auto&) {}, true, 10},
        {"dead", BossClass::None, die, false, 0},
        {"a dead boss swallows it", BossClass::Mantys, die, true, 0},
        {"out of sight", BossClass::None, [](auto& e) { e.CAN_FOCUS = false; }, false, 0},
        {"it waits for its zone", BossClass::None, wait, false, 0},
        {"the hero is dead", BossClass::None, [this](auto&) { hero->IS_ALIVE = false; }, true, 0},
    };
    for (const auto& c : cases) {
        // Ready knows no boss class, so the case spawns the enemy and waits for it itself.
        ZombieController* enemy = Spawn(EnemyClass::Poggy, c.boss, {15, 0.05f});
        ASSERT_TRUE(Until([&] { return enemy->HasAppeared(); })) << c.what;
        c.before(*enemy);
        // Built by hand instead of through Hit, so that the same instance id can be used twice: 10
        // is lost the first time, and the repeat is refused.
        const DamModel dam{.m_Dam = 10, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()};
        EXPECT_EQ(enemy->DoHitted(dam, {}, false), c.counts) << c.what;
        EXPECT_FLOAT_EQ(enemy->m_ZombieData->m_HP - enemy->m_ZombieDataCurrent->m_HP, c.lost) << c.what;
        if (c.lost > 0) EXPECT_FALSE(enemy->DoHitted(dam, {}, false)) << "the same blow again";
        // The last case kills the hero by this flag, so it is set back after each round.
        hero->IS_ALIVE = true;
    }
}

// An attack only lights the fuse; the damage follows within the next second. Killed in between,
// the Ticky takes its blast with it, and the hero loses nothing. Either way it ends up dead and
// reports exactly one death.
TEST_F(Enemies, ATickyBlowsUpUnlessItDiesDuringItsFuse) {
    for (const bool isKilled : {true, false}) {
        const float before = Lost();
        int deaths = 0;
        ZombieController* ticky = Spawn(EnemyClass::Ticky, {5, 0.05f});
        ticky->m_OnDie.Add(hero, [&](ZombieController*) { deaths++; });
        // Compared with the count at this moment and not with zero, so it doesn't matter what the
        // pooled body counted before.
        const int attacks = ticky->CountAttack();
        ASSERT_TRUE(Until([&] { return ticky->CountAttack() > attacks; }));
        if (isKilled) EXPECT_TRUE(Hit(ticky, 1e6f));
        Run(1);
        EXPECT_TRUE(ticky->IsDead());
        EXPECT_FLOAT_EQ(Lost() - before, isKilled ? 0 : ticky->m_ZombieData->m_Dmg);
        Run(2);
        EXPECT_EQ(deaths, 1);
    }
}

TEST_F(Enemies, WhoHeardOfATickysBlastDoesNotHearOfItsNextLife) {
    int deaths = 0;
    ZombieController* ticky = Ready(EnemyClass::Ticky, {5, 0.05f});
    ticky->m_OnDie.Add(hero, [&](ZombieController*) { deaths++; });
    // Once the body is back in the pool, the following loop spawns until that very body is in use
    // again. It then dies a second time, but the listener added in its first life must have heard
    // only of the first death.
    ASSERT_TRUE(Until([&] { return Pool::IsInBin(ticky->GetObject()); }));
    while (Pool::IsInBin(ticky->GetObject())) Spawn(EnemyClass::Ticky, {5, 0.05f});
    ASSERT_TRUE(Until([&] { return ticky->IsDead(); }));
    EXPECT_EQ(deaths, 1);
}

// The hero stands on a platform, then beyond a gap.
TEST_F(Enemies, ChasersFollowUpAndAcrossWhereRunnersStop) {
    // The surface is at 2.5 and spans x from -4 to 4. The chaser has to get up there to strike,
    // while the runner stays on the ground.
    Platform({0, 2.3f}, 8);
    hero->SetPosition({0, 2.55f});
    Run(0.2);
    ZombieController *chaser = Ready(EnemyClass::Chaser, {8, 0.05f}), *runner = Ready(EnemyClass::Runner, {9, 0.05f});
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
    EXPECT_GT(chaser->Position().y, 2);
    EXPECT_LT(runner->Position().y, 0.2f);
    // Beyond the platform's edge and on the ground, so the chaser has to come down again.
    hero->SetPosition({6, 0.05f});
    EXPECT_TRUE(Until([&] { return chaser->Position().y < 0.2f; })) << "it drops through the platform";
    // Both are removed so that only the new pair takes part in the second half.
    Hit(chaser, 1e6f);
    Hit(runner, 1e6f);

    // With their tops at y = 10, the islands span x from 100 to 110 and from 87 to 97, which
    // leaves a gap of 3. The chaser must reach x < 96 on the hero's island, while the runner must
    // stay beyond 100. The height checks make sure that neither has fallen in.
    Ground({105, 9.5f}, {10, 1}); // two islands in the sky
    Ground({92, 9.5f}, {10, 1});
    InGameManager::HAS_CHASM = true;
    hero->SetPosition({92, 10.05f});
    Run(0.2);
    runner = Ready(EnemyClass::Runner, {106, 10.05f});
    chaser = Ready(EnemyClass::Chaser, {107, 10.05f});
    EXPECT_TRUE(Until([&] { return chaser->Position().x < 96; }));
    EXPECT_GT(chaser->Position().y, 9.9f);
    EXPECT_GT(runner->Position().x, 100);
    EXPECT_GT(runner->Position().y, 9.9f);
}

TEST_F(Enemies, GetOverTheStepsThatTheirKindCanClimb) {
    const struct {
        EnemyClass kind;
        float step;
        bool getsOver;
    } cases[] = {{EnemyClass::Runner, 1.3f, true}, {EnemyClass::Poggy, 1.3f, true}, {EnemyClass::Runner, 2, false},
                 {EnemyClass::Chaser, 2.6f, true}, {EnemyClass::Dog, 1.3f, true},   {EnemyClass::Dog, 2.6f, true}};
    InGameManager::HAS_CHASM = true;
    float x = -90;
    for (const auto& c : cases) {
        // Each case gets its own stretch of ground, 25 further on, so earlier steps are out of the
        // way. The first hero position is -65 and the last is 60.
        x += 25;
        hero->SetPosition({x, 0.05f});
        // The step stands between hero and enemy, from x + 7.5 to x + 10.5. Getting over it means
        // being past x + 7 and down on the ground again, not just standing on top.
        Ground({x + 9, c.step / 2}, {3, c.step});
        ZombieController* enemy = Ready(c.kind, {x + 14, 0.05f});
        EXPECT_EQ(Until([&] { return enemy->Position().x < x + 7 && enemy->Position().y < 0.2f; }), c.getsOver)
            << int(c.kind) << " at a step of " << c.step;
        // An enemy left alive would follow the hero to the next stretch.
        Hit(enemy, 1e6f);
    }
}

TEST_F(Enemies, ADogComesDownFromARidgeToTheHeroAtItsFoot) {
    // The ridge spans x from 2 to 10 and is 2.6 high, so the dog starts on top and the hero stands
    // two units from its edge.
    Ground({6, 1.3f}, {8, 2.6f});
    Ready(EnemyClass::Dog, {5, 2.65f});
    EXPECT_TRUE(Until([&] { return Lost() > 0; }));
}

TEST_F(Enemies, WhoWaitsForItsTurnStillWaitsAfterAPause) {
    ZombieController* waiting = Ready(EnemyClass::Runner, {9, 0.05f});
    waiting->DoAppear({.m_Delay = 1, .m_Hero = hero}); // as from the pool, where it has been before
    ZombieController* shown = Spawn(EnemyClass::Runner, {8, 0.05f});
    Run(0.3);
    // Both are paused and resumed within the waiting one's delay of a second. Resuming must not
    // bring it in early, nor may the pause cancel its entrance, which still has to follow.
    for (ZombieController* each : {shown, waiting}) {
        each->DoPause();
        each->DoResume();
    }
    EXPECT_TRUE(shown->HasAppeared());
    EXPECT_FALSE(waiting->HasAppeared() || waiting->m_SkeletonAnim->IsLive());
    EXPECT_TRUE(Until([&] { return waiting->HasAppeared(); }));
}

// Slowdowns are summed, not multiplied: 0.3 and 0.2 leave 0.5 of the speed, not 0.56. Renewing
// "ice" at 0.8 seconds keeps its old strength and moves its end to 1.8. At 1.9 only "mud" is left,
// giving 0.8, and at 2.2 the full speed is back.
TEST_F(Enemies, ChangesOfSpeedAddUpAndPass) {
    ZombieController* runner = Ready(EnemyClass::Runner, {15, 0.05f});
    // Copied first, because the buffs change this very field.
    const float speed = runner->m_ZombieData->m_RunSpeed;
    runner->ApplySpeedBuff("ice", -0.3f, 1);
    runner->ApplySpeedBuff("mud", -0.2f, 2);
    EXPECT_FLOAT_EQ(runner->m_ZombieData->m_RunSpeed, speed * 0.5f);
    Run(0.8);
    runner->ApplySpeedBuff("ice", -0.9f, 1);
    EXPECT_FLOAT_EQ(runner->m_ZombieData->m_RunSpeed, speed * 0.5f) << "it only lasts longer";
    Run(1.1);
    EXPECT_FLOAT_EQ(runner->m_ZombieData->m_RunSpeed, speed * 0.8f);
    Run(0.3);
    EXPECT_FLOAT_EQ(runner->m_ZombieData->m_RunSpeed, speed);
}

TEST_F(Enemies, AreOrderedByHealthOrDistance) {
    const Ref<ZombieController> near = Ready(EnemyClass::Poggy, {30, 0.05f}),
                                weak = Ready(EnemyClass::Poggy, {50, 0.05f});
    // One point of damage is enough to set the two apart by health, while the other one stays
    // closer to the hero.
    Hit(weak.Get(), 1);
    const struct {
        ZombieSortType by;
        bool isDecreasing;
        Ref<ZombieController> first;
    } cases[] = {{ZombieSortType::HP, false, weak},
                 {ZombieSortType::HP, true, near},
                 {ZombieSortType::Distance, false, near},
                 {ZombieSortType::Distance, true, weak}};
    for (const auto& c : cases)
        EXPECT_EQ(std::min({near, weak}, ZombieSort{hero->GetObject(), c.isDecreasing, c.by}), c.first);
}

TEST_F(Enemies, OnlyTheLivingCheer) {
    ZombieController *living = Ready(EnemyClass::Runner, {15, 0.05f}), *dead = Ready(EnemyClass::Runner, {16, 0.05f});
    Hit(dead, 1e6f);
    // Takes the hero away as a target, so that no attack gets in the way of the cheering.
    hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    for (ZombieController* each : {living, dead}) each->DoAnimWin();
    Run(1);
    EXPECT_EQ(living->m_SkeletonAnim->CurrentAnimation(0), "idle_special");
    EXPECT_EQ(living->m_RigidBody->Velocity().x, 0);
    EXPECT_TRUE(dead->IsDead());
}

TEST_F(Enemies, BloodSplashesToItsSide) {
    auto* splash = Object::Create("splash")->AddComponent<ZombieBloodHit>();
    // Set before the world first runs; by the check, the splash has been mirrored through a
    // negative x scale.
    splash->m_Direct = MoveDirect::Left;
    Run(0.1);
    EXPECT_EQ(splash->GetObject()->LocalScale(), (Vec2{-1, 1}));
}

TEST_F(Enemies, WhoseEntranceNeverEndsFightsAllTheSame) {
    ZombieController* runner = Spawn(EnemyClass::Runner, {8, 0.05f});
    Run(0.2);
    // Clearing the tracks removes the entrance animation, so its end can't make the runner ready.
    // It must become ready by itself instead: not yet after 1.9 seconds, but by 2.3.
    runner->m_SkeletonAnim->ClearTracks();
    Run(1.7);
    EXPECT_FALSE(runner->IS_ALIVE);
    Run(0.4);
    EXPECT_TRUE(runner->HasAppeared() && runner->CanHitted());
}

TEST_F(Enemies, WhoNeedsNoFallGoesUpInItsExplosionInstead) {
    Problems problems;
    // Builds a body of its own with an explosion figure and a delay of 0.5 seconds. After the kill
    // the body vanishes first: at 0.4 seconds neither figure shows, and at 0.6 the blast does.
    const Object* original = Templates::Build(
        "object Bomber like=ZombieBody\n"
        "  + Z_Runner m_ZombieData=\"m_Class=Runner\" m_TimeDelayBoomDieFX=0.5\n"
        "  Skeleton m_AnimBoomDie m_Figure=blast m_InitialAnimation=exp hidden\n",
        "Bomber.ui", problems);
    ASSERT_THAT(problems, testing::IsEmpty());
    auto* runner = Pool::Spawn(*original, {15, 0.05f})->GetComponent<ZombieController>();
    // Does by hand what Spawn does, since this template isn't one of the loaded enemy prefabs.
    runner->DoAppear({.m_Hero = hero});
    ASSERT_TRUE(Until([&] { return runner->HasAppeared(); }));
    const Skeleton* blast = runner->GetObject()->FindChild("m_AnimBoomDie")->GetComponent<Skeleton>();
    Hit(runner, 1e6f);
    Run(0.4);
    EXPECT_FALSE(runner->m_SkeletonAnim->IsLive() || blast->IsLive());
    Run(0.2);
    EXPECT_TRUE(blast->IsLive());
}

TEST_F(Enemies, CanBePutBackIntoTheirZoneOrDroppedThroughTheGround) {
    ZombieController* runner = Ready(EnemyClass::Runner, {15, 0.05f});
    // The runner stands outside these borders at about 15, so fixing its position puts it exactly
    // on the nearer border, 10.
    runner->SetBorders(-10, 10);
    runner->UpdateFixPosition();
    EXPECT_EQ(runner->Position().x, 10);
    // Without its collider the ground no longer holds it, and it sinks below the surface.
    runner->DisablePhysicsCollider();
    EXPECT_TRUE(Until([&] { return runner->Position().y < -1; }));
}

}
