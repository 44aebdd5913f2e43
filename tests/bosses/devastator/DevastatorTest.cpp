/*
 * Checks where the Devastator's drums, grenades and saw blades land and hurt, and how long its
 * fires burn. The boss stands at 0 and throws to the left, so a distance is simply the negated x.
 * The hero waits at -40, beyond the landings, until a test moves him under one. Fires outlast the
 * skill that lit them, so tests put them out before they measure something else.
 */
#include "bosses/BossFight.h"
#include "bosses/EveryBoss.h"
#include "bosses/devastator/BossDevastator.h"
#include "bosses/devastator/DevastatorDrum.h"

JOIN_EVERY_BOSS(Devastator,
                {.place = {10, 0.05f}, .events = {"fire", "throw_drum", "saw_start", "saw_return", "saw_end"}})

namespace {
using Skill = BossDevastator::Skill;

class Devastator : public BossFight<BossDevastator> {
protected:
    Devastator() : BossFight(BossClass::Devastator, {0, 0.05f}) { hero->SetPosition({-40, 0.05f}); }
    static void PutFiresOut() {
        for (auto* fire : Object::FindAllOfType<DevastatorDrumFire>()) Object::Destroy(fire->GetObject());
    }
    // The next throw, from the nearest to the farthest.
    void ExpectLandings(bool areDrums, const std::vector<float>& distances) {
        std::vector<Z_ThrowerBullet*> bombs;
        ASSERT_TRUE(Until([&] {
            bombs = Object::FindAllOfType<Z_ThrowerBullet>();
            std::erase_if(bombs, [&](auto* bomb) {
                const bool isDrum = dynamic_cast<DevastatorDrum*>(bomb);
                return !bomb->IS_ALIVE || isDrum != areDrums;
            });
            return !bombs.empty();
        }));
        // The bombs are gathered at the first moment one of the wanted kind is in the air, so a
        // whole throw must leave at once.
        ASSERT_EQ(bombs.size(), distances.size());
        std::ranges::sort(bombs, {}, [](auto* bomb) { return -bomb->m_TargetPos.x; });
        for (std::size_t i = 0; i < bombs.size(); i++) {
            ASSERT_TRUE(Until([&] { return !bombs[i]->IS_ALIVE; }));
            EXPECT_NEAR(-bombs[i]->Position().x, distances[i], 0.5f);
        }
    }
    double SecondsOfNextFire() {
        UntilItBegins(Skill::FuelTank);
        PutFiresOut();
        // Keeps the fires just destroyed from being taken for the new one.
        Run(0.1);
        Until([] { return Object::FindOfType<DevastatorDrumFire>() != nullptr; });
        const Ref fire = Object::FindOfType<DevastatorDrumFire>();
        const double start = Time::Now();
        // The Ref turns empty when the fire is gone. Had no fire come, it would be empty from the
        // start and the result about -2, which fails the check.
        Until([&] { return !fire; }, 20);
        return Time::Now() - start - 2; // it smoulders on
    }
};

TEST_F(Devastator, DrumsAndGrenadesChangePlacesEveryTime) {
    UntilItBegins(Skill::FuelTank);
    // Drums and grenades fill each other's gaps: landings are 7.5 apart, and one row starts 3.75
    // farther out than the other, 10.25 against 6.5. The next throw swaps the rows.
    ExpectLandings(/*areDrums*/ true, {10.25f, 17.75f, 25.25f});
    ExpectLandings(/*areDrums*/ false, {6.5f, 14});
    UntilItBegins(Skill::FuelTank);
    ExpectLandings(/*areDrums*/ true, {6.5f, 14, 21.5f});
    ExpectLandings(/*areDrums*/ false, {10.25f, 17.75f});
}

TEST_F(Devastator, ADrumHurtsOnlyByItsFireAndAGrenadeByItsBlast) {
    UntilItBegins(Skill::FuelTank);
    hero->SetPosition({-10.25f, 0.05f});
    ASSERT_TRUE(Until([] { return Object::FindOfType<DevastatorDrumFire>() != nullptr; }));
    Run(0.9);
    EXPECT_EQ(Lost(), 0);
    Run(0.3);
    const float burnt = Lost();
    // The fire's first portion, half of the row's damage, comes between 0.9 and 1.2 seconds after
    // it is lit.
    EXPECT_NEAR(burnt, SkillDamage(boss, "FuelTank") / 2, 0.1f);
    // Out of the fire and onto the spot where the second grenade of this throw lands.
    hero->SetPosition({-14, 0.05f});
    ASSERT_TRUE(Until([&] { return Lost() > burnt; }));
    EXPECT_NEAR(Lost() - burnt, SkillDamage(boss, "BouncingGrenade"), 0.1f);
}

TEST_F(Devastator, BothBladesHitOnTheirWayOutAndBack) {
    UntilItBegins(Skill::BouncingSawBlade);
    TakeAwayAll<Z_ThrowerBullet>();
    PutFiresOut();
    hero->SetPosition({-12, 0.05f});
    Run(5);
    // Two blades, each hitting once on the way out and once on the way back.
    EXPECT_NEAR(Lost(), 4 * SkillDamage(boss, "BouncingSawBlade"), 0.1f);
}

TEST_F(Devastator, ItsFiresAreShorterOnceItIsWoundedButNotInTheNextFight) {
    EXPECT_NEAR(SecondsOfNextFire(), 8, 0.1);
    Hit(boss, boss->m_ZombieData->m_HP * 0.6f);
    EXPECT_NEAR(SecondsOfNextFire(), 6.5, 0.1);
    boss->ForceDie();
    // A new boss of the same kind must burn for the full 8 seconds again, so the wound must not
    // shorten a time that both share.
    boss = static_cast<BossDevastator*>(Spawn(EnemyClass::None, BossClass::Devastator, {0, 0.05f}));
    EXPECT_NEAR(SecondsOfNextFire(), 8, 0.1);
}
}
