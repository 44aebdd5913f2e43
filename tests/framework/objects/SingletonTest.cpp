/*
 * Checks that a singleton component outlives a scene change, that a second one in the new scene
 * gives way to it, and that moving it out of its tree doesn't disturb its siblings. Clerk is the
 * singleton under test, and Bell writes down which of its hooks ran.
 */
#include <gtest/gtest.h>

#include "framework/dialogs/SingletonPopup.h"

namespace {

class Clerk : public SingletonObject<Clerk> {
    COMPONENT(Clerk)
};
REFLECT_COMPONENT(Clerk, Component, FIELDS(), METHODS())

class Bell : public Component {
    COMPONENT(Bell)
public:
    std::string trace;
    void OnCreate() override { trace += 'c'; }
    void OnEnable() override { trace += 'e'; }
};
REFLECT_COMPONENT(Bell, Component, FIELDS(), METHODS())

TEST(Singletons, TheFirstStaysAcrossScenesAndLaterOnesGo) {
    World world;
    Ref<Clerk> first = Clerk::getInstance("Front desk");
    EXPECT_EQ(first->GetObject()->Name(), "Front desk");

    Object* sibling = nullptr;
    world.LoadScene("with a clerk of its own", [&] {
        Object::Create("clerk")->AddComponent<Clerk>();
        sibling = Object::Create("sibling");
    });
    world.Frame(0.1);
    world.Frame(0.1);
    EXPECT_EQ(first, Clerk::getInstance());
    EXPECT_EQ(Object::FindAllOfType<Clerk>().size(), 1u);
    // Only the sibling is left: the scene's own clerk went together with its object.
    EXPECT_EQ(world.Scene()->ChildCount(), 1);

    Object::Destroy(first->GetObject());
    EXPECT_EQ(Clerk::Existing(), nullptr);
    EXPECT_NE(first, Clerk::getInstance()); // a dying one counts as gone
}

// A scene's tree comes alive while a manager in it moves to the persistent objects: its siblings still get their hooks.
TEST(Singletons, LeaveTheirTreeWhileItComesAlive) {
    World world;
    Object* original = Object::Create("scene", world.Templates());
    Object::Create("clerk", original)->AddComponent<Clerk>();
    Object::Create("bell", original)->AddComponent<Bell>();
    Object* copy = Object::Instantiate(*original);
    EXPECT_EQ(copy->ChildCount(), 1);
    // Each hook ran once, creation before enabling. A walk over the children that lost its place
    // when the clerk left would have skipped the bell.
    EXPECT_EQ(copy->GetComponentInChildren<Bell>()->trace, "ce");
}

} // namespace
