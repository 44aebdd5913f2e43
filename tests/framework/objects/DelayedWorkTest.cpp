/*
 * Checks work that is done later or elsewhere: delayed calls, pooled objects that are returned
 * after a while, and tasks on another thread that a routine waits for. The tests change scenes,
 * pause the game or let the work throw in between, and then look at what still happened.
 */
#include <gtest/gtest.h>

#include "framework/objects/CallFuncDelay.h"
#include "framework/objects/Pooling.h"
#include "framework/objects/WaitForThreadedTask.h"
#include "support/Await.h"

namespace {

TEST(CallFuncDelay, GoesOnThroughScenesAndPausesAndFailures) {
    World world;
    std::string trace;
    // This one is due first and throws; the calls due after it must run all the same.
    CallFuncDelay::CallFunc(0.1f, true, [] { throw std::runtime_error("oops"); });
    CallFuncDelay::CallFunc(0.2f, true, [&] { trace += "real "; });
    CallFuncDelay::CallFunc(0.2f, false, [&] { trace += "game "; });
    CallFuncDelay::CallFunc(0.2f, false, nullptr);
    // In the pause only the call with true, which counts real time, comes due; the other waits
    // until the scale is 1 again.
    Time::SetScale(0);
    world.LoadScene("next", [] {});
    world.Run(1);
    EXPECT_EQ(trace, "real ");
    Time::SetScale(1);
    world.Run(1);
    EXPECT_EQ(trace, "real game ");
}

TEST(Pooling, ReusesWhatComesBack) {
    World world;
    Pooling* pool = Pooling::Instance();
    const Ref<Object> first = pool->SpawnObject("SoundObject"),
                      second = pool->SpawnObject("SoundObject", false, {3, 4});
    EXPECT_NE(first, second);
    EXPECT_FALSE(second->IsActive());
    EXPECT_EQ(second->Position(), Vec2(3, 4));

    first->SetName("renamed");
    pool->ReturnObject("SoundObject", first.Get(), 0);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(pool->SpawnObject("SoundObject"), first.Get());
    // The pool gives a returned object its original name again.
    EXPECT_EQ(first->Name(), "SoundObject");

    const Ref<Object> popup = pool->SpawnObject("UI/Equipment/PopupPowerUp", false);
    pool->ReturnImmediately("UI/Equipment/PopupPowerUp", popup.Get());
    EXPECT_EQ(pool->SpawnObject("UI/Equipment/PopupPowerUp", false), popup.Get());

    pool->ReturnObject("SoundObject", first.Get(), 0.1f);
    world.LoadScene("next", [] {}); // it goes with its scene before it is due
    world.Run(0.5);
    // The Ref reads as null once its object is destroyed, so the delayed return must cope with an
    // object that no longer exists.
    EXPECT_FALSE(first);
    EXPECT_THROW(pool->SpawnObject("nothing like it"), std::runtime_error);
}

class Waiter : public Component {
    COMPONENT(Waiter)
public:
    std::string trace;
    Routine WaitsFor(bool fails) {
        // The lambda copies the flag because it runs on another thread.
        Job task = WaitForThreadedTask([fails] {
            if (fails) throw std::runtime_error("task");
        });
        try {
            co_await task;
            trace += "done ";
        } catch (const std::exception& e) {
            trace += e.what();
        }
    }
};
REFLECT_COMPONENT(Waiter, Component, FIELDS(), METHODS())

TEST(ThreadedTasks, EndTheWaitAlsoWhenTheyFail) {
    World world;
    Waiter* waiter = Object::Create("waiter")->AddComponent<Waiter>();
    waiter->StartRoutine(waiter->WaitsFor(false));
    EXPECT_TRUE(Await(world, [&] { return waiter->trace == "done "; }));
    waiter->StartRoutine(waiter->WaitsFor(true));
    // The trace still holds the first wait's "done ", to which the failure adds its text.
    EXPECT_TRUE(Await(world, [&] { return waiter->trace == "done task"; }));
}

} // namespace
