#include "engine/input/Input.h"

#include <gtest/gtest.h>

namespace {

// Notes what each hook sees of the space key: D down, U up, - neither.
class KeyWatcher : public Component {
    COMPONENT(KeyWatcher)
public:
    std::string frames, steps;

protected:
    void OnUpdate() override { frames += Seen(); }
    void OnFixedUpdate() override { steps += Seen(); }

private:
    static std::string Seen() {
        const std::string seen =
            std::string(Input::IsDown(Key::Space) ? "D" : "") + (Input::IsUp(Key::Space) ? "U" : "");
        return seen.empty() ? "-" : seen;
    }
};
REFLECT_COMPONENT(KeyWatcher, Component, FIELDS(), METHODS())

class Inputs : public ::testing::Test {
protected:
    void Tap() {
        Input::FeedKey(Key::Space, true);
        Input::FeedKey(Key::Space, false);
    }
    World world;
    KeyWatcher* watcher = Object::Create("watcher")->AddComponent<KeyWatcher>();
};

TEST_F(Inputs, APressReachesOneFrameAndOneStep) {
    Tap();
    world.Frame(0.005); // too short for a step
    world.Frame(0.005);
    world.Frame(0.055); // three steps
    EXPECT_EQ(watcher->frames, "DU--");
    EXPECT_EQ(watcher->steps, "DU--");

    Input::FeedKey(Key::Space, true);
    Input::FeedKey(Key::Space, true); // as the system repeats it
    world.Frame(0.02);
    Input::FeedKey(Key::Space, true);
    world.Frame(0.02);
    EXPECT_TRUE(Input::IsHeld(Key::Space));
    EXPECT_EQ(watcher->frames, "DU--D-");
    EXPECT_EQ(watcher->steps, "DU--D-");
}

TEST_F(Inputs, APressDuringAPauseIsForgotten) {
    Time::SetScale(0);
    Tap();
    world.Frame(0.02);
    Time::SetScale(1);
    world.Frame(0.02);
    EXPECT_EQ(watcher->frames, "DU-") << "menus see it";
    EXPECT_EQ(watcher->steps.find('D'), std::string::npos) << "the hero doesn't jump after it";
}

TEST_F(Inputs, FingersPressAndLiftOneFrameAfterTheOther) {
    Input::FeedTouch(3, {10, 10}, true);
    Input::FeedTouch(3, {30, 10}, true);
    Input::FeedTouch(3, {30, 10}, false);
    Input::FeedMouse({500, 500}, 0, true);
    world.Frame(0.02);
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].position, (Vec2{500, 500})) << "the mouse is a finger, too";
    const Touch pressed = Input::Touches()[1];
    EXPECT_TRUE(pressed.isDown && !pressed.isUp);
    EXPECT_EQ(pressed.position, (Vec2{10, 10}));

    Input::FeedMouse({510, 505});
    world.Frame(0.02);
    EXPECT_EQ(Input::Touches()[0].moved, (Vec2{10, 5}));
    const Touch lifted = Input::Touches()[1];
    EXPECT_TRUE(lifted.isUp && !lifted.isDown);
    EXPECT_EQ(lifted.moved, (Vec2{20, 0}));
    world.Frame(0.02);
    EXPECT_EQ(Input::Touches().size(), 1u);
}

TEST_F(Inputs, AMachineWithATouchScreenExpectsFingersUntilSomethingElseIsPressed) {
    Input::FeedTouchScreen();
    Input::FeedMouse({5, 5});
    EXPECT_EQ(Input::LastDevice(), InputDevice::Touch);
    Input::FeedMouse({5, 5}, 0, true);
    EXPECT_EQ(Input::LastDevice(), InputDevice::Mouse);
}

TEST(Input, AMouseStaysAFingerUntilSomebodyPlaysWithKeys) {
    const struct {
        const char* what;
        std::vector<Key> keys;
        InputDevice clicked; // later, with the mouse
    } cases[] = {{"another window", {Key::Alt, Key::Tab}, InputDevice::Mouse},
                 {"the volume", {Key::None}, InputDevice::Mouse},
                 {"a pause, a menu", {Key::Escape, Key::Enter}, InputDevice::Mouse},
                 {"a copy", {Key::Control, Key::C}, InputDevice::Mouse},
                 {"the desktop", {Key::System, Key::D}, InputDevice::Mouse},
                 {"a letter", {Key::A}, InputDevice::Keyboard},
                 {"a digit", {Key::Num9}, InputDevice::Keyboard},
                 {"an arrow", {Key::Left}, InputDevice::Keyboard},
                 {"a jump", {Key::Space}, InputDevice::Keyboard},
                 {"a run", {Key::Shift, Key::D}, InputDevice::Keyboard}};
    for (const auto& c : cases) {
        const World world;
        for (const bool isDown : {true, false})
            for (const Key key : c.keys) Input::FeedKey(key, isDown);
        Input::FeedMouse({5, 5}, 0, true);
        EXPECT_EQ(Input::LastDevice(), c.clicked) << c.what;
    }
    const World world;
    Input::ExpectText({});
    Input::TakeTextPlace();
    Input::FeedKey(Key::A, true);
    Input::FeedMouse({5, 5}, 0, true);
    EXPECT_EQ(Input::LastDevice(), InputDevice::Mouse) << "a name was typed";
}

TEST_F(Inputs, SticksRestInTheirDeadZone) {
    const struct { float raw, axis; } cases[] = {{0.1f, 0}, {-0.19f, 0}, {0.6f, 0.5f}, {1, 1}, {-1.01f, -1}};
    for (const auto& c : cases) {
        Input::FeedPadAxis(1, c.raw);
        EXPECT_NEAR(Input::PadAxis(1), c.axis, 1e-5f) << c.raw;
    }
    EXPECT_EQ(Input::PadAxis(99), 0);
    EXPECT_FALSE(Input::IsPadHeld(-1));
}

}
