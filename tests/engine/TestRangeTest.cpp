/*
 * Loads the test range scene in a world of its own and watches it play by itself, obey the keys
 * and open its popup. The fixture loads the scene and runs it briefly before it looks up the hero
 * and the target, and the tests feed input and advance time.
 */
#include "engine/app/TestRange.h"

#include <gtest/gtest.h>

#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"

namespace {

class Range : public ::testing::Test {
protected:
    Range() {
        EXPECT_TRUE(Resources::LoadScene("TestRange"));
        world.Run(0.1);
        hero = Object::FindOfType<RangeHero>();
        target = Object::FindOfType<RangeTarget>();
    }
    // Initialised before the constructor's body runs, so errors logged while the scene loads count
    // as well.
    int errors = Log::ErrorCount();
    World world;
    Ref<RangeHero> hero;
    Ref<RangeTarget> target;
};

TEST_F(Range, PlaysByItself) {
    float highest = 0;
    bool hasFallen = false;
    // Twelve seconds, frame by frame, because the highest jump and the "die" animation pass and
    // could be missed by a look at the end.
    for (int i = 0; i < 12 * 60; i++) {
        world.Frame(1.0 / 60);
        highest = std::max(highest, hero->Position().y);
        hasFallen |= target->m_Figure->CurrentAnimation(0) == "die";
    }
    EXPECT_GT(highest, 2.74f) << "it reaches the upper platform";
    EXPECT_TRUE(hasFallen) << "it hits the target";
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Range, TheKeysTakeOver) {
    const float start = hero->Position().x;
    Input::FeedKey(Key::Left, true);
    world.Run(0.5);
    EXPECT_NEAR(hero->Position().x, start - 2, 0.4f);
    Input::FeedKey(Key::Left, false);
    world.Run(0.1);
    const float there = hero->Position().x;
    world.Run(3);
    EXPECT_NEAR(hero->Position().x, there, 0.1f) << "it waits for the player now";
}

TEST_F(Range, AButtonOpensThePopup) {
    Object* popup = Object::FindOfType<TestRange>()->m_Popup.Get();
    EXPECT_FALSE(popup->IsActive());
    const Vec2 button = UIRect::Of(*Object::Find("help")).CanvasCenter();
    // Press and release are fed with time between them, so that the button sees both.
    Input::FeedMouse(button, 0, true);
    world.Run(0.05);
    Input::FeedMouse(button, 0, false);
    world.Run(0.05);
    EXPECT_TRUE(popup->IsActive());
}

}
