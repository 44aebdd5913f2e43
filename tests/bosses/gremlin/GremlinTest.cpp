/*
 * Checks the flying Gremlin's homing shots, thrown gifts and dropped gifts, and then a homing shot
 * without any boss. The fixture's UntilItBegins clears the air and sets the Gremlin back in place
 * as a skill starts, so that every measurement begins from the same state. Where a test needs
 * shots or gifts to stay in flight or reach the ground, it moves the hero far away.
 */
#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/gremlin/BossGremlin.h"
#include "bosses/kit/HomingBullet.h"
#include "enemies/shots/Z_ThrowerBullet.h"

JOIN_EVERY_BOSS(Gremlin, {.place = {6, 3},
                          .events = {"skill_chasing_bullet_boom", "skill_throw_gift_boom1", "skill_drop_gift_boom",
                                     "toot", "giggle", "whistle"}})

namespace {
using Skill = BossGremlin::Skill;

class Gremlin : public BossFight<BossGremlin> {
protected:
    Gremlin() : BossFight(BossClass::Gremlin, {8, 3}) {}

    // With nothing left in the air from the skills before.
    void UntilItBegins(Skill skill, float x = 8) {
        // Named with its class, because the method here hides the base's and would otherwise call
        // itself without end.
        BossFight::UntilItBegins(skill);
        TakeAwayAll<GremlinBullet>();
        TakeAwayAll<Z_ThrowerBullet>();
        // For DropGift it flies over the hero by itself, so it is left where it is.
        if (skill != Skill::DropGift) boss->SetPosition({x, 3});
    }
};

TEST_F(Gremlin, HurtsWithEachSkillAsItsRowSays) {
    for (const auto& [skill, row] :
         {std::pair{Skill::ChasingBullet, "ChasingBullet"}, {Skill::ThrowGift, "ThrowGift"}}) {
        UntilItBegins(skill);
        const float before = Lost();
        ASSERT_TRUE(Until([&] { return Lost() > before; }));
        EXPECT_NEAR(Lost() - before, SkillDamage(boss, row), 0.1f);
    }
    UntilItBegins(Skill::DropGift);
    hero->SetPosition({boss->Position().x - 12, 0.05f});
    ASSERT_TRUE(Until([&] { return std::abs(boss->Position().x - hero->Position().x) < 0.01f; }));
    // Read only once the Gremlin is above the hero, so nothing lost during its flight is counted.
    const float before = Lost();
    ASSERT_TRUE(Until([&] { return Lost() > before; }));
    // Leaves time for the second gift: two of them hit almost together.
    Run(0.2);
    EXPECT_NEAR(Lost() - before, 2 * SkillDamage(boss, "DropGift"), 0.1f);
}

TEST_F(Gremlin, ThrowsItsGiftsOntoTheirSignsNearAndFar) {
    for (const float x : {3.6f, -9.0f, 17.0f}) {
        hero->SetPosition({0, 0.05f});
        UntilItBegins(Skill::ThrowGift, x);
        ASSERT_TRUE(Until([] { return Object::FindOfType<Z_ThrowerBullet>() != nullptr; }));
        // The gifts are already on their way to where he stood. Gone from there, he cannot stop
        // the middle one above the ground.
        hero->SetPosition({-40, 0.05f});
        const auto gifts = Object::FindAllOfType<Z_ThrowerBullet>();
        ASSERT_TRUE(Until([&] { return std::ranges::none_of(gifts, &Z_ThrowerBullet::IS_ALIVE); }));
        std::vector<float> places;
        for (const Z_ThrowerBullet* gift : gifts) places.push_back(gift->Position().x);
        std::ranges::sort(places);
        ASSERT_EQ(places.size(), 3u);
        // Gives -3, 0 and 3: one gift on the hero's old place and one on each side.
        for (int i = 0; i < 3; i++) EXPECT_NEAR(places[i], 3 * (i - 1), 0.5f) << x;
    }
}

TEST_F(Gremlin, SendsOneMoreHomingShotBelowHalfOfItsHealth) {
    // At this distance no shot reaches him before the skill ends, so all of them can still be
    // counted.
    hero->SetPosition({-60, 0.05f});
    for (const std::size_t shots : {2u, 3u}) {
        UntilItBegins(Skill::ChasingBullet);
        Until([&] { return boss->m_CurSkill != Skill::ChasingBullet; });
        EXPECT_EQ(Object::FindAllOfType<GremlinBullet>().size(), shots);
        Hit(boss, boss->m_ZombieDataCurrent->m_HP * 0.6f);
    }
}

TEST_F(Gremlin, GoesOnWhenItFindsNobodyToDropGiftsOn) {
    // With its target switched off the Gremlin still picks DropGift, and must get past it within
    // 1.5 seconds instead of searching on.
    hero->m_ZombieTargetAttack->SetEnabled(false);
    ASSERT_TRUE(Until([&] { return boss->m_OldSkill == Skill::DropGift; }, 200));
    EXPECT_TRUE(Until([&] { return boss->m_OldSkill != Skill::DropGift; }, 1.5));
}

TEST_F(Arena, AHomingShotNeedsSixTurnsToComeRoundAndGetsFaster) {
    hero->SetPosition({-90, 0.05f});
    auto* shot = Pool::Spawn(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Boss/GremlinBullet"), Vec2{0, 9})
                     ->GetComponent<GremlinBullet>();
    shot->m_Root->SetRotation(10);
    shot->StartMove(hero->GetObject());
    Run(1);
    // A quarter turn in one second, from 10 to 100 degrees. The hero lies at about 186, so it
    // needs roughly another second to face him.
    EXPECT_NEAR(shot->m_Root->Rotation(), 100, 0.1f);
    EXPECT_NEAR(shot->m_BulletData->m_BulletSpeed, 5.3f, 0.05f);
    Run(2.5);
    EXPECT_NEAR(DeltaAngle(shot->m_Root->Rotation(), (hero->Position() - shot->Position()).Angle()), 0, 1);
    // Exact, as the speed has stopped growing by now.
    EXPECT_EQ(shot->m_BulletData->m_BulletSpeed, 7);
    // Brings the flight to 8.1 seconds, by which time the shot is gone though it has hit nothing.
    Run(4.6);
    EXPECT_FALSE(shot->IsLive());
}

}
