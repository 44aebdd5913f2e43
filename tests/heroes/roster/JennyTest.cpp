/*
 * Checks Jenny's two skills, first through the shared SkillEffect suite with one table row per
 * button, then in longer scenes on a fixture that starts each test as her. A scene feeds keys,
 * lets world.Run move time on and reads positions, damage and cooldowns. Button 0 leaves something
 * that enemies go for while she can't be hit; button 1 fires when R is let go and ends that state.
 */
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/roster/jenny/FXMelt.h"
#include "heroes/skills/SkillTable.h"

namespace {

bool IsMelted(HeroController& hero) { return !hero.CanHitted() && Object::FindOfType<FXMelt>(); }

const SkillRow kRows[] = {
    {.hero = "Jenny", .button = 0, .shows = IsMelted},
    {.hero = "Jenny", .button = 1, .foeAt = 9, .onEnemy = Field::kSkillRatio, .onRival = SkillField::kArenaRatio},
};
INSTANTIATE_TEST_SUITE_P(Jenny, SkillEffect, testing::ValuesIn(kRows));

class JennysSkills : public SkillField {
protected:
    JennysSkills() { PlayAs("Jenny"); }
    static float WhereItWouldGo(ZombieController& enemy) {
        // The search runs again first, so the answer is the target as it stands now, not one
        // chosen earlier in the test.
        enemy.DoFindTargetAttack();
        return enemy.Target()->Position().x;
    }
};

TEST_F(JennysSkills, EnemiesGoForTheCloneAndAfterwardsForJennyAgain) {
    ZombieController& enemy = *Enemy({-6, 0.8f});
    EXPECT_NEAR(WhereItWouldGo(enemy), 0, 0.1f);
    Use(0);
    Press(Key::D, 1);
    // She has to be well away from 0, or the next target check could not tell the clone's place
    // from hers.
    ASSERT_GT(hero->Position().x, 4);
    EXPECT_FALSE(Hit(10));
    EXPECT_NEAR(WhereItWouldGo(enemy), 0, 0.1f);
    world.Run(4.5);
    EXPECT_EQ(WhereItWouldGo(enemy), hero->Position().x);
    EXPECT_TRUE(Hit(10));
}

TEST_F(JennysSkills, TheMegaBulletWaitsForTheReleasePiercesAllAndEndsAMelt) {
    Ground({4, 1}, {1, 2});
    const ZombieController* inARow[] = {Enemy({7, 1}), Enemy({9, 1}), Enemy({30, 1})};
    Use(0);
    Input::FeedKey(Key::R, true);
    world.Run(1);
    EXPECT_EQ(Taken(inARow[0]), 0);
    ASSERT_TRUE(IsMelted(*hero));
    Input::FeedKey(Key::R, false);
    world.Run(2);
    for (const ZombieController* enemy : inARow) EXPECT_FLOAT_EQ(Taken(enemy), kSkillRatio * kDPS);
    EXPECT_TRUE(hero->CanHitted());
}

TEST_F(JennysSkills, AHeldShotIsDroppedWhenSheLosesControl) {
    const ZombieController* enemy = Enemy({9, 0.8f});
    Input::FeedKey(Key::R, true);
    world.Run(0.5);
    hero->StopControl();
    // The release falls into the time without control, so getting control back must neither fire
    // the shot late nor spend the cooldown.
    Input::FeedKey(Key::R, false);
    world.Run(0.1);
    hero->StartControl();
    world.Run(1);
    EXPECT_EQ(Taken(enemy), 0);
    EXPECT_TRUE(Button(1).CanActive());
}

TEST_F(JennysSkills, AKillTakesASecondOffTheMegaBulletsCooldown) {
    Use(1);
    world.Run(0.4);
    const float left = Button(1).m_Progress->currentTimeCount;
    Notifications::Post(NotificationKey::OnBulletKillEnemy);
    EXPECT_FLOAT_EQ(Button(1).m_Progress->currentTimeCount, left - 1);
    // Two kills take two seconds off, and the short run after them has to use up whatever is left.
    Notifications::Post(NotificationKey::OnBulletKillEnemy);
    world.Run(0.05);
    EXPECT_TRUE(Button(1).CanActive());
}

}
