/*
 * Checks Garm's three skills: calling dogs, slamming and breathing fire. The fixture spawns him at
 * 6, waits until he has appeared and keeps his dogs from coming out, so that the hero's losses
 * come from Garm alone; the test of the second call lets them out again. Most tests wait for a
 * skill with Await, place the hero, and measure one blow with NextBlow.
 */
#include "bosses/EveryBoss.h"
#include "bosses/garm/BossGarm.h"
#include "bosses/garm/GarmFireBullet.h"

JOIN_EVERY_BOSS(Garm, {.events = {"dame"}, .bones = {"fire_mouth_1", "fire_mouth_2", "gun_direct1", "gun_direct2"}})

namespace {

using Skill = BossGarm::Skill;

class Garm : public Arena {
protected:
    // His dogs stay in the ground: they count as his pack, and hurt nobody.
    Garm() {
        // The boss is a member with an initializer, so he is already spawned when this body runs.
        EXPECT_TRUE(Until([&] { return boss->HasAppeared(); }));
        InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    }
    void Await(Skill skill) {
        // Leaves a skill already under way first, so that the second wait always meets a fresh
        // start.
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill != skill; }, 20));
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == skill; }, 200));
    }
    void PutHero(float aside) { hero->SetPosition({boss->Position().x + aside, 0.05f}); }
    float NextBlow() {
        const float before = Lost();
        // When no blow comes within three seconds the result is 0, which fails the comparison with
        // the row's damage.
        Until([&] { return Lost() > before; }, 3);
        return Lost() - before;
    }
    static std::vector<GarmFireBullet*> Gobs() { return Object::FindAllOfType<GarmFireBullet>(); }

    BossGarm* boss = static_cast<BossGarm*>(Spawn(EnemyClass::None, BossClass::Garm, {6, 0.05f}));
};

TEST_F(Garm, CallsHisPackToTheFarEdgeUntilItIsFull) {
    EXPECT_EQ(boss->m_CurSkill, Skill::CallOfThePack);
    ASSERT_TRUE(Until([&] { return !boss->m_ListDogs.empty(); }));
    EXPECT_NEAR(boss->m_ListDogs[0]->Position().x, 6 + 8, 0.01f);
    Run(0.5);
    EXPECT_EQ(std::ranges::count_if(boss->m_ListFireFX, [](auto& flame) { return flame->IsPlaying(); }), 3);

    Hit(boss, boss->m_ZombieData->m_HP / 2);
    Await(Skill::CallOfThePack);
    // One dog from the first call and two from this one make three, and two minutes bring no more.
    Run(120);
    EXPECT_EQ(boss->m_ListDogs.size(), 3u) << "the limit counts only before a call, which now brings two";
}

TEST_F(Garm, CallsAgainWhenHisLastDogIsDead) {
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = true;
    for (int i = 0; i < 4; i++) {
        const auto areOut = [&] {
            return !boss->m_ListDogs.empty() &&
                   std::ranges::all_of(boss->m_ListDogs, [](auto& d) { return d->IS_ALIVE; });
        };
        // Waits until the call itself is over too, so that the skill counted next is a new one.
        ASSERT_TRUE(Until([&] { return areOut() && boss->m_CurSkill != Skill::CallOfThePack; }));
        // Goes over a copy, since the deaths may change the list itself.
        for (const Ref<Z_Dog>& dog : std::vector(boss->m_ListDogs)) dog->ForceDie();
        const int started = boss->m_SkillsStarted;
        ASSERT_TRUE(Until([&] { return boss->m_SkillsStarted > started; }, 20));
        EXPECT_EQ(boss->m_CurSkill, Skill::CallOfThePack);
    }
}

TEST_F(Garm, BitesWhoIsNearAndLandsOnWhoIsFar) {
    for (const float way : {1.0f, 2.8f, 11.0f}) {
        Await(Skill::Slam);
        // Puts the hero on the side towards 6, so that the leaps do not carry Garm farther and
        // farther off: from 9, a way of 11 places the hero at -2.
        PutHero(boss->Position().x > 6 ? -way : way);
        const double start = Time::Now();
        EXPECT_NEAR(NextBlow(), SkillDamage(boss, "Slam"), 0.01f) << way;
        EXPECT_GT(Time::Now() - start, 0.5) << way;
    }
}

TEST_F(Garm, HisFireLandsSixApartAndBurns) {
    // Four gobs in the first phase; the hit at the end of the pass brings on the second, with six.
    for (const std::size_t count : {4u, 6u}) {
        Await(Skill::FireBreath);
        hero->SetPosition({-90, 0.05f});
        // Gobs of an earlier breath would spoil the count.
        for (GarmFireBullet* old : Gobs()) old->ForceDestroy();
        ASSERT_TRUE(Until([&] { return boss->m_SkeletonAnim->CurrentAnimation(0) == "fire_breath_end"; }));
        auto gobs = Gobs();
        ASSERT_EQ(gobs.size(), count);
        // By time of flight, so that the first to land comes first and neighbours in the list are
        // neighbours on the ground.
        std::ranges::sort(gobs, {}, &GarmFireBullet::m_TimeFly);
        hero->SetPosition({gobs[0]->m_TargetPos.x, 0.05f});
        EXPECT_NEAR(NextBlow(), SkillDamage(boss, "FireBreath"), 0.01f);
        // Away again, so that the others fall to the ground and not on him.
        hero->SetPosition({-90, 0.05f});
        for (std::size_t i = 1; i < count; i++) {
            ASSERT_TRUE(Until([&] { return !gobs[i]->IS_ALIVE; }));
            EXPECT_NEAR(gobs[i]->Position().x, gobs[i]->m_TargetPos.x, gobs[i]->m_DamRadius / 2);
            EXPECT_NEAR(std::abs(gobs[i]->m_TargetPos.x - gobs[i - 1]->m_TargetPos.x), 6, 1);
        }
        if (boss->m_CurPhase == 1) Hit(boss, boss->m_ZombieData->m_HP / 2);
    }
}

TEST_F(Garm, SnapsAtWhoStandsBelowHisHeadsAfterEachBreath) {
    Await(Skill::FireBreath);
    PutHero(boss->TowardDirect() == MoveDirect::Right ? 1.2f : -1.2f);
    for (int breath = 0; breath < 2; breath++) {
        ASSERT_TRUE(Until([&] { return boss->m_SkeletonAnim->CurrentAnimation(0) == "fire_breath_end"; }));
        EXPECT_NEAR(NextBlow(), SkillDamage(boss, "FireBreath"), 0.01f) << breath;
        // Without this wait the second pass would find the same breath still ending.
        ASSERT_TRUE(Until([&] { return boss->m_SkeletonAnim->CurrentAnimation(0) != "fire_breath_end"; }));
    }
}

TEST_F(Garm, FireThatTouchesNothingGoesBackToItsPool) {
    GarmFireBullet* gob = Pool::Spawn(boss->m_PrefBullet, Vec2{300, 0});
    boss->ForceDie();
    gob->ThrowToPos({306, 0}, {1, 0});
    // A gob that meets nothing lasts eight seconds: there at 7.9, gone at 8.1.
    Run(7.9);
    EXPECT_TRUE(gob->IsLive());
    Run(0.2);
    EXPECT_FALSE(gob->IsLive());
}

}
