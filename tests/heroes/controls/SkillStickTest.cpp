#include "engine/ui/pointer/Finger.h"
#include "heroes/skills/SkillTable.h"

namespace {

class SkillStick : public SkillField, public testing::WithParamInterface<std::tuple<const char*, double>> {};
INSTANTIATE_TEST_SUITE_P(AimedSkills, SkillStick,
                         testing::Combine(testing::Values("Hank", "Jenny"), testing::Values(0.05, 0.6)));

// Whoever stands nearer, and however quick the finger is.
TEST_P(SkillStick, SendsTheShotWhereItPointedAtTheRelease) {
    const auto& [name, seconds] = GetParam();
    PlayAs(name);
    const ZombieController *near = Enemy({6, 1}), *pointedAt = Enemy({-6, 7});
    Finger::Tap({600, 600});
    world.Run(0.3);
    const Vec2 button = UIRect::Of(*Button(1).GetObject()).CanvasCenter();
    Input::FeedTouch(2, button, true);
    world.Run(0.02);
    Input::FeedTouch(2, button + Vec2{-150, 150}, true);
    world.Run(seconds);
    Input::FeedTouch(2, button + Vec2{-150, 150}, false);
    world.Run(2);
    EXPECT_GT(Taken(pointedAt), 0);
    EXPECT_EQ(Taken(near), 0);
    EXPECT_TRUE(controls->IsAutoAim()) << "the game aims again";
    Finger::Tap(UIRect::Of(*Button(0).GetObject()).CanvasCenter());
    world.Run(0.1);
    EXPECT_TRUE(controls->IsAutoAim()) << "the next skill points nowhere";
}

}
