/*
 * Tests routines that wait for a completion with a time limit or for the first of several. Each
 * routine appends to the trace when its wait ends, so the string shows both order and outcome.
 */
#include "engine/core/Async.h"

#include <gtest/gtest.h>

namespace {

class Waiter : public Component {
    COMPONENT(Waiter)
public:
    Completion<int> answer, other;
    std::string trace;

    Routine ForAnswer(double seconds, char name) {
        // The copy shares its state with the member, so a later Set on answer is seen here.
        const Completion<int> awaited = answer;
        co_await awaited.Within(seconds);
        trace += name;
        trace += awaited.IsDone() ? std::to_string(awaited.Get()) : "-";
    }
    Routine ForTheFirst() {
        co_await [this] { return answer.IsDone() || other.IsDone(); };
        trace += answer.IsDone() ? 'a' : 'o';
    }
};
REFLECT_COMPONENT(Waiter, Component, FIELDS(), METHODS())

class Completions : public testing::Test {
protected:
    World world;
    Waiter* waiter = Object::Create("waiter")->AddComponent<Waiter>();
};

TEST_F(Completions, EachWaitHasItsOwnTimeOut) {
    Time::SetScale(0); // a pause doesn't stop it
    waiter->StartRoutine(waiter->ForAnswer(0.5, 's'));
    waiter->StartRoutine(waiter->ForAnswer(3, 'l'));
    // Zero means no limit: this one is still waiting after 1.4 s.
    waiter->StartRoutine(waiter->ForAnswer(0, 'e'));
    world.Run(0.4);
    EXPECT_EQ(waiter->trace, "");
    world.Run(1);
    EXPECT_EQ(waiter->trace, "s-");
    waiter->answer.Set(7);
    // A second Set changes nothing; both waiting routines read 7.
    waiter->answer.Set(8);
    world.Run(0.1);
    EXPECT_EQ(waiter->trace, "s-l7e7");
}

TEST_F(Completions, TheFirstOfSeveralEndsTheWait) {
    waiter->StartRoutine(waiter->ForTheFirst());
    world.Run(1);
    waiter->other.Set(1);
    world.Run(0.1);
    EXPECT_EQ(waiter->trace, "o");
}

}
