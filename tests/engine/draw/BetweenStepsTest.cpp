/*
 * Checks where a moving body is drawn when a frame falls between two physics steps. The fixture
 * lets a body fly at a steady speed and stops halfway into a step, where it is drawn half a step's
 * travel behind its position. The tests then see what removes that lag, who shares it, and that
 * the picture shows it while aiming does not.
 */
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Renderers.h"
#include "engine/draw/Screen.h"
#include "engine/physics/Physics.h"

namespace {

constexpr float kSpeed = 10, kStep = kSpeed * Time::kFixedDelta;

// A body that flies to the right, and is in the middle of a step.
class BetweenSteps : public testing::Test {
protected:
    BetweenSteps() {
        auto* body = mover->AddComponent<Body>();
        mover->AddComponent<CircleCollider>();
        body->m_GravityScale = 0;
        body->SetVelocity({kSpeed, 0});
        world.Run(0.1, Time::kFixedDelta);
        // Half a step more puts the world in the middle of a step; later frames last a whole step
        // or no time, so they end in the middle again.
        world.Frame(Time::kFixedDelta / 2);
    }

    World world;
    Object* mover = Object::Create("mover");
};

TEST_F(BetweenSteps, WhatWasPutSomewhereIsNeverDrawnOnTheWay) {
    const struct {
        const char* what;
        void (*put)(Object&);
    } cases[] = {
        {"a leap",
         [](Object& o) {
             o.SetPosition(o.Position() + Vec2{4, 0});
         }},
        {"a new parent", [](Object& o) { o.SetParent(Object::Create("parent")); }},
        {"activation",
         [](Object& o) {
             o.SetActive(false), o.SetActive(true), o.SetPosition(o.Position() + Vec2{1, 0});
         }},
    };
    void (*inStep)(Object&) = nullptr;
    world.On(Phase::FixedStep, [&] {
        // The pointer is cleared before the call, so the change happens in one step only.
        if (inStep) std::exchange(inStep, nullptr)(*mover);
    });
    for (const auto& c : cases) {
        mover->GetComponent<Body>()->SetVelocity({kSpeed, 0});
        world.Frame(Time::kFixedDelta);
        ASSERT_NEAR(mover->DrawnLag().x, -kStep / 2, 1e-4) << c.what;
        inStep = c.put;
        world.Frame(Time::kFixedDelta);
        EXPECT_EQ(mover->DrawnPosition(), mover->Position()) << c.what;
    }
}

TEST_F(BetweenSteps, ChildrenAndFollowersLagAsTheirOwnerDoes) {
    Object* child = Object::Create("child", mover);
    Object *marker = Object::Create("marker"), *level = Object::Create("level", mover);
    marker->DrawWith(mover);
    // The factors work per axis: with 0 for x, level does not share mover's lag to the side.
    level->DrawWith(mover, {0, 1});
    EXPECT_NEAR(child->DrawnLag().x, -kStep / 2, 1e-4);
    EXPECT_NEAR(marker->DrawnLag().x, -kStep / 2, 1e-4);
    EXPECT_EQ(level->DrawnLag().x, 0);

    mover->GetComponent<Body>()->SetVelocity({});
    world.Frame(Time::kFixedDelta);
    EXPECT_EQ(child->DrawnLag(), Vec2{}) << "it stands";
}

TEST_F(BetweenSteps, TheScreenShowsItAndAimingDoesNot) {
    constexpr float kUnit = 64; // pixels
    auto* camera = Object::Create("camera")->AddComponent<Camera>();
    camera->m_Background = {0, 0, 0};
    auto* sprite = mover->AddComponent<SpriteRenderer>();
    sprite->SetPicture(Picture::White());
    sprite->m_Size = {1, 1};
    sprite->m_Pivot.x = 0;
    const auto leftEdge = [&] {
        Pixels shown;
        Screen::Capture([&](const Pixels& pixels) { shown = pixels; });
        world.Frame(0);
        // The first white pixel's index modulo the width is its column, here counted from the
        // middle; with no white the result is the far left edge and the check fails.
        return (std::ranges::find(shown.argb, 0xffffffff) - shown.argb.begin()) % shown.width - shown.width / 2;
    };
    EXPECT_NEAR(leftEdge(), (mover->Position().x - kStep / 2) * kUnit, 1);

    camera->GetObject()->SetParent(mover, /*keepWorldPlace*/ false);
    EXPECT_NEAR(leftEdge(), 0, 1) << "the camera rides along";
    EXPECT_NEAR(camera->ScreenToWorld(Screen::Canvas() / 2).x, mover->Position().x, 1e-4);
}

}
