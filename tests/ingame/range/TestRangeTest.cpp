/*
 * Plays the TestRange scene in a simulated World. The fixture loads the scene, lets it run for
 * half a second and finds the range in it; the tests then feed keys, mouse buttons and taps and
 * look at the hero, the score or the popup. Time passes only inside world.Run, so input has its
 * effect in the run that follows it.
 */
#include "ingame/range/TestRange.h"

#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/HeroControlEventHandler.h"

namespace {

// Somebody who plays in the range.
class Range : public ::testing::Test {
protected:
    Range() {
        // Seeded before the scene loads, so that what it draws from Random while starting repeats
        // from run to run.
        Random::Seed(1);
        EXPECT_TRUE(Resources::LoadScene("TestRange"));
        world.Run(0.5);
        range = Object::FindOfType<TestRange>();
    }
    float X() const { return range->m_Hero->Position().x; }
    void Hold(Key key, double seconds) {
        Input::FeedKey(key, true);
        world.Run(seconds);
        Input::FeedKey(key, false);
        world.Run(0.05);
    }
    void Click(const Object& button) {
        // Press and release each get their own stretch of time; fed together, the button might
        // never see itself held.
        for (const bool isDown : {true, false}) {
            Input::FeedMouse(UIRect::Of(button).CanvasCenter(), 0, isDown);
            world.Run(0.05);
        }
    }

    World world;
    TestRange* range = nullptr;
};

TEST_F(Range, EveryHeroPlaysUntilSomebodyElseDoes) {
    const int errors = Log::ErrorCount();
    std::vector<Text> played;
    // NextHero also follows the last hero, so the range has come round to the first one when the
    // loop ends.
    while (played.size() < TestRange::Heroes().size()) {
        const int before = range->Score();
        world.Run(30);
        played.push_back(range->m_Hero->m_HeroData->m_NameCode);
        EXPECT_GT(range->Score(), before + 10) << played.back() << " fells enemies";
        range->NextHero();
    }
    EXPECT_THAT(played, testing::UnorderedElementsAreArray(TestRange::Heroes()));
    EXPECT_EQ(range->m_Hero->m_HeroData->m_NameCode, played.front());
    range->m_Hero->SetPosition({10, 0.1f}); // away from crates, which it might slide off
    // This first key press takes the hero over from the range, which had played him until now.
    Hold(Key::A, 0.5);
    world.Run(1);
    const float there = X();
    world.Run(1);
    EXPECT_NEAR(X(), there, 0.1f) << "it waits for the player now";
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Range, AutoFireLooksAsItIsToWhoeverTakesOver) {
    HeroControlEventHandler& controls = *range->m_Hero->m_HeroControlEventHandler;
    controls.SetLayoutShoot(false); // as somebody left it who had turned it off
    Finger::Tap({600, 600});
    world.Run(0.2);
    EXPECT_EQ(controls.GetObject()->FindBelow("m_AutoShootAnim")->IsActive(), range->m_Hero->IS_AUTO_SHOOT);
}

TEST_F(Range, AButtonPausesAndTheDialogsButtonGoesOn) {
    Hold(Key::A, 0.05);
    EXPECT_FALSE(range->m_Popup->IsActive());
    Click(*Object::Find("pause"));
    EXPECT_TRUE(range->m_Popup->IsActive());
    const float x = X();
    // The same hold that changes nothing during the pause moves the hero left by more than 1 once
    // the dialog's button was clicked.
    Hold(Key::A, 0.5);
    EXPECT_EQ(X(), x);
    Click(*range->m_Popup->GetComponentInChildren<Button>()->GetObject());
    EXPECT_FALSE(range->m_Popup->IsActive());
    Hold(Key::A, 0.5);
    EXPECT_LT(X(), x - 1);
}

}
