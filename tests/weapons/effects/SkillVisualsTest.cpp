/*
 * Tests the small components that turn, draw, move or hide the visuals of skills. A test adds one
 * to the bare object of the fixture, lets the world run and reads what became of the object.
 */
#include "weapons/effects/SkillVisuals.h"

#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/figures/Skeleton.h"

namespace {

class SkillVisuals : public testing::Test {
protected:
    // Declared first, so that the world exists by the time Object::Create runs.
    World world;
    Object* object = Object::Create("visual");
};

TEST_F(SkillVisuals, ASpriteReachesItsTarget) {
    object->AddComponent<SpriteRenderer>()->m_Size = {2, 1};
    Object* target = Object::Create("target");
    target->SetPosition({-3, 4});
    object->AddComponent<RotateToTarget>()->m_Target = target;
    world.Run(0.1);
    // The target is 5 away from the origin, so the end of a sprite 2 long reaches it only when
    // stretched 2.5 times.
    EXPECT_LT(Vec2::Distance(object->ToWorld({2, 0}), {-3, 4}), 0.001f);
}

TEST_F(SkillVisuals, ACircleOfFourSegmentsIsAClosedSquare) {
    auto* circle = object->AddComponent<DrawCircle>();
    circle->m_NumSegments = 4;
    circle->m_Radius = 2;
    circle->DoRenderer();
    world.Run(0.1);
    // The fifth point repeats the first, which closes the line.
    ASSERT_EQ(circle->Points().size(), 5u);
    EXPECT_EQ(circle->Points().back(), (Vec2{2, 0}));
    EXPECT_NEAR(circle->Points()[1].y, 2, 0.001f);
}

TEST_F(SkillVisuals, ABlinkSlidesThenHides) {
    object->AddComponent<FXBlink>()->StartEffect({1, 1}, /*facing*/ -1, /*speed*/ 10, /*time*/ 0.3f);
    world.Run(0.4);
    // From x 1 it slides 10 * 0.3 = 3 to the left.
    EXPECT_FLOAT_EQ(object->Position().x, -2);
    EXPECT_TRUE(object->IsActive());
    world.Run(0.2);
    EXPECT_FALSE(object->IsActive());
}

TEST_F(SkillVisuals, AShinePlaysEveryThreeSeconds) {
    auto* figure = object->AddComponent<Skeleton>();
    figure->m_Figure = "chakram";
    figure->m_InitialAnimation = "idle";
    object->AddComponent<FXShine>()->m_AnimShine = figure;
    int played = 0;
    figure->OnComplete(figure, [&](const TrackEntry&) { played++; });
    world.Run(7);
    // Seven seconds hold three plays only if the first doesn't wait for three seconds.
    EXPECT_EQ(played, 3);
}

TEST_F(SkillVisuals, AChildStaysUpright) {
    const auto* child = Object::Create("child", object)->AddComponent<KeepRotation>();
    object->SetRotation(70);
    world.Run(0.1);
    EXPECT_NEAR(child->GetObject()->Rotation(), 0, 0.001f);
}

}
