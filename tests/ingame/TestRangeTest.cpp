#include "ingame/TestRange.h"

#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "ingame/RangeHero.h"
#include "ingame/RangeThings.h"

namespace {

// Somebody who plays in the range.
class Range : public ::testing::Test {
protected:
    Range() {
        EXPECT_TRUE(Resources::LoadScene("TestRange"));
        world.Run(0.5);
        hero = TestRange::Get().m_Hero.Get();
    }
    void Hold(Key key, double seconds) {
        Input::FeedKey(key, true);
        world.Run(seconds);
        Input::FeedKey(key, false);
        world.Run(0.02);
    }
    float HighestOver(double seconds) {
        float highest = hero->Position().y;
        for (double t = 0; t < seconds; t += 0.05) {
            world.Run(0.05);
            highest = std::max(highest, hero->Position().y);
        }
        return highest;
    }
    void PointAt(Vec2 place) { Input::FeedMouse(Camera::Main()->WorldToScreen(place)); }

    World world;
    RangeHero* hero = nullptr;
};

TEST_F(Range, TheHeroRunsJumpsTwiceAndDropsThroughAPlatform) {
    const float start = hero->Position().x;
    Hold(Key::A, 0.5);
    EXPECT_LT(hero->Position().x, start - 1.5f);

    hero->SetPosition({-5, 0.1f}); // below a platform at 2.5
    world.Run(0.3);
    Hold(Key::W, 0.3);
    EXPECT_NEAR(HighestOver(0.2), 2.2f, 0.2f);
    Hold(Key::W, 0.3);
    EXPECT_GT(HighestOver(0.3), 2.9f);
    world.Run(1);
    EXPECT_NEAR(hero->Position().y, 2.5f, 0.1f);
    Hold(Key::S, 0.1);
    world.Run(1);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Range, ShotsFellAWalker) {
    world.Run(1);
    auto* walker = Object::FindOfType<RangeWalker>();
    hero->SetPosition(walker->Position() - Vec2{4, 0});
    world.Run(1);
    Input::FeedMouse({}, 0, true);
    for (int i = 0; i < 60 && walker->IsAlive(); i++) {
        PointAt(walker->Position() + Vec2{0, 0.9f});
        world.Run(0.05);
    }
    Input::FeedMouse({}, 0, false);
    EXPECT_FALSE(walker->IsAlive());
    EXPECT_GE(TestRange::Get().Score(), 5);
}

TEST_F(Range, AButtonPausesAndTheDialogsButtonGoesOn) {
    hero->SetPosition({-12, 0.1f}); // nothing is in the way there
    const auto click = [&](const Object& button) {
        Input::FeedMouse(UIRect::Of(button).CanvasCenter(), 0, true);
        world.Run(0.05);
        Input::FeedMouse(UIRect::Of(button).CanvasCenter(), 0, false);
        world.Run(0.05);
    };
    Object* popup = TestRange::Get().m_Popup.Get();
    EXPECT_FALSE(popup->IsActive());
    click(*Object::Find("pause"));
    EXPECT_TRUE(popup->IsActive());
    const float x = hero->Position().x;
    Hold(Key::D, 0.5);
    EXPECT_EQ(hero->Position().x, x);
    click(*popup->GetComponentInChildren<Button>()->GetObject());
    EXPECT_FALSE(popup->IsActive());
    Hold(Key::D, 0.5);
    EXPECT_GT(hero->Position().x, x + 1);
}

TEST_F(Range, PlaysItselfUntilSomebodyDoes) {
    const int errors = Log::ErrorCount();
    EXPECT_GT(HighestOver(30), 3.1f) << "it reaches a platform";
    EXPECT_GT(TestRange::Get().Score(), 10) << "walkers fall";
    Hold(Key::A, 0.1);
    world.Run(2);
    const float there = hero->Position().x;
    world.Run(3);
    EXPECT_NEAR(hero->Position().x, there, 0.1f) << "it waits for the player now";
    EXPECT_EQ(Log::ErrorCount(), errors);
}

}
