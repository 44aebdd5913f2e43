/*
 * Runs tweens in a world with fixed frames and compares places, colours and the order of callbacks
 * at chosen moments. The fixture owns the world, a box to move and a trace string; Saying makes
 * callbacks that add a letter to the trace, and Run lets time pass. Times add up over the Run
 * calls of a test, so a check belongs to the sum of all runs before it. Many comparisons are
 * exact, which works because frames and durations are mostly fractions of powers of two. The last
 * test checks the easing curves alone, without a world.
 */
#include "engine/tween/Tween.h"

#include <gtest/gtest.h>

#include "engine/draw/Renderers.h"
#include "engine/ui/UI.h"
#include "support/LoggedErrors.h"

namespace {

class Tweens : public ::testing::Test {
protected:
    static constexpr double kFrame = 1.0 / 64; // adds up without rounding
    // Run(0.5) is 32 frames of 1/64 second.
    void Run(double seconds) { world.Run(seconds, kFrame); }
    // The callback keeps a pointer to the fixture and its own copy of the letter.
    std::function<void()> Saying(char c) {
        return [this, c] { trace += c; };
    }
    World world;
    // Members are initialised in the order of their declaration, so the world already exists when
    // the box is made.
    Object* box = Object::Create("box");
    std::string trace;
};

TEST_F(Tweens, StepsFollowEachOtherOrRunTogether) {
    // The plan in seconds: x moves from 0 to 1, 'a' follows at 1, then y moves until 2 while the
    // scale grows until 1.5. The wait starts when the longer of the two is over, so 'b' comes at
    // 2.5.
    Tween::On(box)
        .Move({4, 0}, 1, Ease::Linear)
        .Then(Saying('a'))
        .Move({4, 8}, 1, Ease::Linear)
        .With()
        .Scale(3, 0.5f, Ease::Linear)
        .Wait(0.5f)
        .Then(Saying('b'));
    Run(0.5);
    EXPECT_EQ(box->Position(), (Vec2{2, 0}));
    EXPECT_EQ(trace, "");
    // Now at 1.25: a quarter of the way to y = 8 is 2, and half of the way from scale 1 to 3 is 2.
    Run(0.75);
    EXPECT_EQ(trace, "a");
    EXPECT_EQ(box->Position(), (Vec2{4, 2}));
    EXPECT_EQ(box->LocalScale(), (Vec2{2, 2}));
    // Now at 2.25: the moves are done, but the wait isn't.
    Run(1);
    EXPECT_EQ(box->Position(), (Vec2{4, 8}));
    EXPECT_EQ(trace, "a");
    Run(0.25);
    EXPECT_EQ(trace, "ab");
}

TEST_F(Tweens, ALateFrameSkipsNothing) {
    // The callback puts the box at 10 between two moves, and the second move is relative. The
    // result is 11 only if the callback runs before that move reads its start.
    Tween::On(box)
        .Move({1, 0}, 0.02f)
        .Then([this] {
            box->SetPosition({10, 0});
        })
        .MoveBy({1, 0}, 0.02f)
        .Then(Saying('a'));
    // The first frame of about 0.016 ends within the first move. The second one lasts 0.1 and has
    // to finish both moves and both callbacks.
    world.Frame(kFrame);
    world.Frame(0.1);
    EXPECT_EQ(box->Position(), (Vec2{11, 0})) << "the next step starts where the callback left the object";
    EXPECT_EQ(trace, "a");
}

TEST_F(Tweens, ValuesChangeWhereTheyLive) {
    auto* sprite = box->AddComponent<SpriteRenderer>();
    Object* panel = Object::Create("panel");
    // The panel has both a group and an image. Fading goes to the group's alpha, and the image's
    // colour keeps its alpha of 1.
    auto* group = panel->AddComponent<CanvasGroup>();
    auto* image = panel->AddComponent<Image>();
    panel->AddComponent<UIRect>();
    float value = 0;
    // Fade and Rotate share the first 0.1 seconds, Tint takes the second and Value the third. At
    // 0.12 the tint has begun, but it ends at alpha 0.5 too, so the faded value can be compared
    // exactly.
    Tween::On(box)
        .Fade(0.5f, 0.1f)
        .With()
        .Rotate(350, 0.1f)
        .Tint({1, 0, 0, 0.5f}, 0.1f)
        .Value(0, 7, 0.1f, [&](float v) { value = v; });
    Tween::On(panel).Fade(0, 0.1f).With().Fill(0.25f, 0.1f).With().Anchored({30, 40}, 0.1f);
    Run(0.12);
    EXPECT_EQ(sprite->m_Color.a, 0.5f);
    // 350 degrees is the same direction as -10, which is only 10 degrees away from 0.
    EXPECT_EQ(box->LocalRotation(), -10) << "the short way round";
    EXPECT_EQ(group->m_Alpha, 0);
    EXPECT_EQ(image->m_FillAmount, 0.25f);
    EXPECT_EQ(image->m_Color.a, 1);
    EXPECT_EQ(UIRect::Of(*panel).m_Anchored, (Vec2{30, 40}));
    // Now at 0.32, after the end of the last step at 0.3.
    Run(0.2);
    EXPECT_EQ(sprite->m_Color, (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(value, 7);
}

TEST_F(Tweens, MovesBlendAndFollowPaths) {
    // Both tweens move the same box at once. Each adds its own share, so the end is the sum (3, 2)
    // and neither overwrites the other.
    Tween::On(box).BlendMoveBy({0, 2}, 1, Ease::InOutBack);
    Tween::On(box).BlendMoveBy({3, 0}, 0.5f);
    Object* walker = Object::Create("walker");
    // The path is 3 + 1 = 4 long. Half the time covers a length of 2 and leads to (2, 0); equal
    // time for each leg would already have led to (3, 0).
    Tween::On(walker).MovePath({{3, 0}, {3, 1}}, 1, Ease::Linear, /*isCurved*/ false);
    Object* soul = Object::Create("soul");
    Tween::On(soul).MovePath({{1, 1}, {2, 0}}, 1);
    Run(0.5);
    EXPECT_EQ(walker->Position(), (Vec2{2, 0})) << "at an even speed";
    // The curve passes through its points, and the middle one is reached at half time.
    EXPECT_NEAR(Vec2::Distance(soul->Position(), {1, 1}), 0, 0.02f);
    Run(0.6);
    // Not compared exactly, as the place is the sum of many small steps.
    EXPECT_NEAR(Vec2::Distance(box->Position(), {3, 2}), 0, 1e-5f);
    EXPECT_EQ(soul->Position(), (Vec2{2, 0}));
}

TEST_F(Tweens, EndWithoutACallbackWhenTheyAreKilled) {
    // Made anew for each case. The lambdas hold these pointers by reference, so they act on the
    // current objects.
    Object *target = nullptr, *owner = nullptr;
    const struct {
        const char* how;
        std::function<void(std::uint64_t)> kill;
    } cases[] = {
        {"handle", [](std::uint64_t handle) { Tween::Kill(handle); }},
        {"id", [](std::uint64_t) { Tween::Kill("id"); }},
        {"target", [&](std::uint64_t) { Tween::KillOn(target); }},
        {"owner", [&](std::uint64_t) { Tween::KillOn(owner); }},
        {"owner destroyed", [&](std::uint64_t) { Object::Destroy(owner); }},
        {"target destroyed", [&](std::uint64_t) { Object::Destroy(target); }},
    };
    for (const auto& c : cases) {
        target = Object::Create("target");
        owner = Object::Create("owner");
        // One tween that can be reached by its handle, its id, its target and its owner.
        const Tween tween = Tween::On(target).MoveX(9, 0.5f).Then(Saying('!')).Id("id").OwnedBy(owner);
        Run(0.1);
        // Makes sure that there is something to kill; otherwise the checks below would pass for a
        // tween that never ran.
        EXPECT_TRUE(Tween::IsPlaying(tween.Handle())) << c.how;
        c.kill(tween.Handle());
        // No frame has run since, so the tween ends at once, also when an object is destroyed.
        EXPECT_FALSE(Tween::IsPlaying(tween.Handle())) << c.how;
        // Long after the move would have ended. The trace is never cleared, because no case may
        // write to it.
        Run(1);
        EXPECT_EQ(trace, "") << c.how;
    }
}

TEST_F(Tweens, CallbacksMayKillAndStartOthers) {
    // Announces the error that the callback throws, as this one is wanted.
    ExpectError("on purpose");
    // Kills the tween it belongs to and the other one on the box, then starts a new one on the
    // same target, which must survive. 'b' comes after 'a', so the new callback isn't run while
    // this one still is.
    Tween::On(box).Wait(0.1f).Then([this] {
        Tween::KillOn(box);
        Tween::On(box).Then(Saying('b'));
        Saying('a')();
        // The exception must not stop the world or the tween that was just started.
        throw std::runtime_error("a tween's callback failed, on purpose");
    });
    // Due at the same moment as the one above, but killed before its turn comes.
    Tween::On(box).Wait(0.1f).Then(Saying('!'));
    Run(0.5);
    EXPECT_EQ(trace, "ab");
}

TEST_F(Tweens, ACallbackMayContinueItsOwnSequence) {
    // A variable of its own, because the callback refers to it. It has to live until the run below
    // is over.
    Tween tween = Tween::On(box).Wait(0.1f);
    tween.Then([this, &tween] {
        // The steps are added while the last one of the sequence is running. They take 20 x 0.01 =
        // 0.2 seconds and are over at about 0.3.
        for (int i = 0; i < 20; i++) tween.MoveBy({1, 0}, 0.01f);
        trace += 'a';
    });
    Run(0.5);
    EXPECT_EQ(trace, "a");
    EXPECT_EQ(box->Position().x, 20);
}

TEST_F(Tweens, PausesStopGameTimeOnly) {
    Object* clock = Object::Create("clock");
    Tween::On(box).MoveX(1, 1, Ease::Linear);
    Tween::On(clock).MoveX(1, 1, Ease::Linear).RealTime();
    Run(0.25);
    // Stops the box at 0.25, while the tween in real time goes on to 0.5.
    Tween::PauseAll();
    Run(0.25);
    EXPECT_EQ(box->Position().x, 0.25f);
    EXPECT_EQ(clock->Position().x, 0.5f);
    Tween::PlayAll();
    Time::SetScale(0);
    // Even a callback without a wait isn't run while game time stands still.
    Tween::On(box).Then(Saying('!'));
    Run(0.25);
    EXPECT_EQ(box->Position().x, 0.25f);
    EXPECT_EQ(clock->Position().x, 0.75f);
    EXPECT_EQ(trace, "");
    // At half speed 0.25 real seconds are 0.125 of game time: 0.25 + 0.125 = 0.375.
    Time::SetScale(0.5f);
    Run(0.25);
    EXPECT_EQ(box->Position().x, 0.375f);
    EXPECT_EQ(trace, "!");
}

TEST_F(Tweens, LoopsStartAgainOrGoBack) {
    Object* pendulum = Object::Create("pendulum");
    // Three rounds of 0.5 seconds, each starting again from 0, with one 'a' per round. At 0.75 the
    // second round is half done.
    Tween::On(box).MoveX(1, 0.5f, Ease::Linear).Then(Saying('a')).Loops(3);
    // Endless, and every other round runs backwards. One round takes a second: x first, then y.
    const Tween swing = Tween::On(pendulum).MoveX(1, 0.5f, Ease::Linear).MoveY(1, 0.5f, Ease::Linear).Loops(-1, true);
    Run(0.75);
    EXPECT_EQ(box->Position().x, 0.5f);
    EXPECT_EQ(pendulum->Position(), (Vec2{1, 0.5f}));
    // Now at 1.75: on the way back y was undone first, and x is half undone.
    Run(1);
    EXPECT_EQ(pendulum->Position(), (Vec2{0.5f, 0}));
    EXPECT_EQ(trace, "aaa");
    EXPECT_EQ(box->Position().x, 1);
    Run(0.5);
    EXPECT_EQ(pendulum->Position(), (Vec2{0.5f, 0})) << "forwards again";
    EXPECT_TRUE(Tween::IsPlaying(swing.Handle()));
}

TEST(Eases, StartAtNothingAndEndAtOne) {
    // Goes through the values up to OutBounce, so an ease placed after it in the enum wouldn't be
    // tested here.
    for (int i = 0; i <= static_cast<int>(Ease::OutBounce); i++) {
        const auto ease = static_cast<Ease>(i);
        // Close to the ends but not on them, so a curve that jumps there is noticed.
        EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.01f) << i;
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.01f) << i;
    }
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::InOutCubic, 0.25f), 0.0625f);
    // This curve goes beyond its goal before it settles.
    EXPECT_GT(Eased(Ease::OutBack, 0.7f), 1.05f);
    // The moment of the first touch: 7.5625 x (1 / 2.75)² = 1.
    EXPECT_NEAR(Eased(Ease::OutBounce, 1 / 2.75f), 1, 1e-5f);
}

}
