/*
 * Checks the life of objects and their components: hooks, routines, delayed calls, notifications,
 * scene changes and lookups. Hooks and routines append letters to one shared string, so a trace
 * shows what ran and in which order. The fixture empties that string and owns a world that the
 * tests move on by frames and runs, so what a test expects depends on the frames it asked for
 * before. The last three tests look at the objects themselves instead of the trace.
 */
#include <gtest/gtest.h>

#include "support/Await.h"

#include "support/LoggedErrors.h"

namespace {

std::string s_Trace;

struct Note { // marks the end of a routine's frame
    char letter;
    explicit Note(char c) : letter(c) {}
    Note(const Note&) = delete;
    // Runs both when a routine reaches its end and when its waiting frame is destroyed, so a '~'
    // proves that the locals were released either way.
    ~Note() { s_Trace += letter; }
};

class Actor : public Component {
    COMPONENT(Actor)
public:
    int m_Health = 1;
    Ref<Actor> m_Friend;
    List<Ref<Object>> m_Parts;
    int updates = 0;
    // Set by the test once StartRoutine has returned. The first part of a routine runs inside that
    // call, so StopsItself may read this only after its first wait.
    RoutineId routine;

    void OnCreate() override { s_Trace += 'c'; }
    void OnEnable() override { s_Trace += 'e'; }
    void OnStart() override { s_Trace += 's'; }
    void OnUpdate() override {
        Component::OnUpdate(); // does nothing, and no harm
        updates++;
    }
    void OnDisable() override { s_Trace += 'd'; }
    void OnDestroy() override { s_Trace += 'x'; }
    void OnApplicationPause(bool isPaused) override { s_Trace += isPaused ? 'P' : 'p'; }
    void OnApplicationFocus(bool hasFocus) override { s_Trace += hasFocus ? 'F' : 'f'; }
    virtual void Boom() { s_Trace += 'B'; }

    Routine Waits() {
        Note end('~');
        s_Trace += '1';
        co_await NextFrame();
        s_Trace += '2';
        co_await Seconds(0.5);
        s_Trace += '3';
        co_await FixedStep();
        s_Trace += '4';
        co_await RealSeconds(0.1);
        s_Trace += '5';
        co_await EndOfFrame();
        s_Trace += '6';
    }
    Routine StopsItself() {
        Note end('~');
        co_await NextFrame();
        // Stopping does not cut off the running part: 'x' is still added, then the next wait never
        // returns and the frame is destroyed, which gives "x~".
        StopRoutine(routine);
        s_Trace += 'x';
        co_await NextFrame();
        s_Trace += '!';
    }
    Routine DestroysItself() {
        Note end('~');
        co_await NextFrame();
        // The object lives on until the frame ends, so 'k' comes first. Then follow 'd' from
        // OnDisable, '~' from the routine's frame and 'x' from OnDestroy.
        Object::Destroy(GetObject());
        s_Trace += 'k';
        co_await NextFrame();
        s_Trace += '!';
    }
    Routine Throws() {
        Note end('~');
        co_await NextFrame();
        // The test leaves m_Friend empty, so following it throws before a letter is added;
        // unwinding still runs Note's destructor.
        s_Trace += static_cast<char>('a' + m_Friend->m_Health);
    }
    Routine Inner() {
        co_await Seconds(0.2);
        s_Trace += 'i';
    }
    Routine Outer() {
        RoutineId inner = StartRoutine(Inner());
        co_await inner;
        int count = 0;
        // The count lives in the routine's frame, so the reference holds while it waits. The
        // condition gives false for 1, 2 and 3 and true at its fourth call.
        co_await [&count] { return ++count > 3; };
        s_Trace += 'o';
    }
    Routine OnAThread() {
        // The exception leaves the worker through the job and is thrown again at co_await, which
        // is why the try block surrounds the wait and not the start.
        Job job = RunJob([] { throw std::runtime_error("worker"); });
        try {
            co_await job;
        } catch (const std::exception& e) {
            s_Trace += e.what();
        }
    }
};
REFLECT_COMPONENT(Actor, Component, FIELDS(m_Health, m_Friend, m_Parts), METHODS(Boom))

class LoudActor : public Actor {
    COMPONENT(LoudActor)
public:
    void Boom() override { s_Trace += 'L'; }
    void OnNews(const Notification& n) {
        s_Trace += std::to_string(n.Data<int>());
        Notifications::Leave(this, "OnNews");
    }
};
REFLECT_COMPONENT(LoudActor, Actor, FIELDS(), METHODS(OnNews))

class Objects : public ::testing::Test {
protected:
    Objects() { s_Trace.clear(); }
    // Runs one frame so that create, enable and start are over, then drops their letters; updates
    // is already 1 on return.
    Actor* Started() {
        Actor* actor = Object::Create("actor")->AddComponent<Actor>();
        world.Frame(kFrame);
        s_Trace.clear();
        return actor;
    }
    static constexpr double kFrame = 1.0 / 60;
    World world;
};

TEST_F(Objects, HooksFollowTheLife) {
    Object* object = Object::Create("a");
    Actor* actor = object->AddComponent<Actor>();
    EXPECT_EQ(s_Trace, "ce");
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "ces");
    EXPECT_EQ(actor->updates, 1);
    object->SetActive(false);
    object->SetActive(true);
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "cesde") << "start comes once";

    Ref<Actor> ref = actor;
    Object::Destroy(object);
    EXPECT_TRUE(ref) << "it lives until the frame ends";
    EXPECT_EQ(Object::Find("a"), nullptr);
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "cesdedx");
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->Boom(), EmptyRef);
}

TEST_F(Objects, HearWhenThePlayerLeavesTheProgram) {
    Started();
    world.FocusApplication(false);
    world.PauseApplication(true);
    // 'd' is the last letter heard: while the object is inactive, the end of the pause passes it
    // by and no 'p' follows the space.
    Object::Find("actor")->SetActive(false);
    s_Trace += ' ';
    world.PauseApplication(false);
    EXPECT_EQ(s_Trace, "fPd ");
}

TEST_F(Objects, OnAnInactiveObjectOnlyCreatedRuns) {
    Object* parent = Object::Create("parent");
    parent->SetActive(false);
    Object::Create("child", parent)->AddComponent<Actor>();
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "c");
    parent->SetActive(true);
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "ces");
}

TEST_F(Objects, CopiesLeadToTheirOwnParts) {
    Object* original = Object::Create("hero", world.Templates());
    Object* gun = Object::Create("gun", original);
    Actor* actor = original->AddComponent<Actor>();
    actor->m_Health = 7;
    actor->m_Friend = gun->AddComponent<LoudActor>();
    actor->m_Parts = {gun, original};
    EXPECT_EQ(s_Trace, "") << "a template's hooks never run";

    Object* copy = Object::Instantiate(*original, Vec2{3, 4});
    // Both actors of the copied tree are created before either is enabled; starting would take a
    // frame.
    EXPECT_EQ(s_Trace, "ccee");
    auto* copied = copy->GetComponent<Actor>();
    EXPECT_EQ(copied->m_Health, 7);
    // References into the copied tree point to the copy's own gun, while the original still holds
    // its own.
    EXPECT_EQ(copied->m_Friend->GetObject(), copy->Child(0));
    EXPECT_EQ(copied->m_Parts[0], copy->Child(0));
    EXPECT_EQ(actor->m_Parts[0], gun);
    EXPECT_EQ(copy->Position(), (Vec2{3, 4}));
}

TEST_F(Objects, RoutinesWaitForWhatTheySay) {
    Actor* actor = Started();
    actor->StartRoutine(actor->Waits());
    EXPECT_EQ(s_Trace, "1");
    world.Run(1);
    EXPECT_EQ(s_Trace, "123456~");
}

TEST_F(Objects, RoutinesEndWithoutAnotherLine) {
    ExpectError("Actor (routine): empty reference");
    const struct {
        Routine (Actor::*routine)();
        const char* trace;
    } cases[] = {{&Actor::StopsItself, "x~"}, {&Actor::Throws, "~"}, {&Actor::DestroysItself, "kd~x"}};
    for (const auto& c : cases) {
        Actor* actor = Started();
        actor->routine = actor->StartRoutine((actor->*c.routine)());
        world.Run(0.1);
        EXPECT_EQ(s_Trace, c.trace);
    }
}

TEST_F(Objects, RoutinesWaitForOthers) {
    Actor* actor = Started();
    actor->StartRoutine(actor->Outer());
    world.Run(0.5);
    EXPECT_EQ(s_Trace, "io");
    s_Trace.clear();
    actor->StartRoutine(actor->OnAThread());
    Await(world, [] { return !s_Trace.empty(); });
    EXPECT_EQ(s_Trace, "worker");
}

TEST_F(Objects, DelayedCallsReachTheLastOverride) {
    Actor* actor = Object::Create("loud")->AddComponent<LoudActor>();
    world.Frame(kFrame);
    s_Trace.clear();
    actor->CallLater("Boom", 0);
    // Due after 0.01 s, which is less than a frame of 1/60 s, so the same frame makes this call
    // and the one with no delay.
    actor->CallLater(&Actor::Boom, 0.01f);
    actor->CallLater("Boom", 1);
    EXPECT_THROW(actor->CallLater("Bang", 1), std::logic_error);
    world.Frame(kFrame);
    EXPECT_EQ(s_Trace, "LL");
    actor->CallLater(&Actor::Boom, 1);
    // Two calls are pending here, one asked for by name and one by pointer; both would come due
    // within the 2 s that follow.
    actor->CancelCalls("Boom"); // however they were asked for
    world.Run(2);
    EXPECT_EQ(s_Trace, "LL");
}

TEST_F(Objects, APauseStopsGameTimeOnly) {
    Actor* actor = Started();
    Time::SetScale(0);
    actor->CallLater(&Actor::Boom, 0.1f);
    const int before = actor->updates;
    // 60 frames pass but no game time, so the call due after 0.1 s stays pending until the scale
    // is 1 again.
    world.Run(1);
    EXPECT_EQ(s_Trace, "");
    EXPECT_EQ(actor->updates, before + 60) << "frame hooks run in a pause, too";
    Time::SetScale(1);
    world.Run(0.2);
    EXPECT_EQ(s_Trace, "B");
}

TEST_F(Objects, ObserversMayLeaveWhileTheyAreTold) {
    for (int i = 0; i < 3; i++) {
        auto* actor = Object::Create("loud")->AddComponent<LoudActor>();
        Notifications::Observe(actor, "OnNews");
    }
    s_Trace.clear();
    // Each of the three adds a 7 and leaves; a skipped observer would make the trace shorter, and
    // the second post finds nobody.
    Notifications::Post("OnNews", 7);
    Notifications::Post("OnNews", 8);
    EXPECT_EQ(s_Trace, "777");
}

TEST_F(Objects, ASceneChangeSparesWhatPersists) {
    Actor* kept = Started();
    Object::KeepAcrossScenes(kept->GetObject());
    Ref<Object> old = Object::Create("old");
    world.LoadScene("next", [] { Object::Create("new"); });
    EXPECT_TRUE(old) << "the caller's remaining lines run first";
    world.Frame(kFrame);
    EXPECT_FALSE(old);
    EXPECT_NE(Object::Find("new"), nullptr);
    EXPECT_EQ(Object::FindOfType<Actor>(), kept);
}

class Leaver : public Component { // moves out of its parent when that is switched off
    COMPONENT(Leaver)
public:
    void OnDisable() override { GetObject()->SetParent(nullptr); }
};
REFLECT_COMPONENT(Leaver, Component, FIELDS(), METHODS())

struct Mark { // no component, and not at the start of one
    virtual ~Mark() = default;
    int number = 0;
};
template <int N>
struct Kind : Actor {};
// Mark lies behind the Kind part, so a found component must be shifted to its Mark; without that,
// number would be read from the wrong place.
template <int N>
struct MarkedKind : Kind<N>, Mark {};

// Far more classes than there is room for answers.
TEST_F(Objects, FindComponentsOfHundredsOfClasses) {
    constexpr int kKinds = 100;
    std::vector<Object*> plain, marked;
    [&]<int... N>(std::integer_sequence<int, N...>) {
        (plain.emplace_back(Object::Create("plain"))->template AddComponent<Kind<N>>(), ...);
        ((marked.emplace_back(Object::Create("marked"))->template AddComponent<MarkedKind<N>>()->number = N), ...);
    }
    (std::make_integer_sequence<int, kKinds>());
    // The second round asks everything again, so an answer kept for the wrong class would show.
    for (int round = 0; round < 2; round++)
        for (int i = 0; i < kKinds; i++) {
            ASSERT_FALSE(plain[i]->GetComponent<Mark>());
            ASSERT_TRUE(plain[i]->GetComponent<Actor>());
            ASSERT_FALSE(marked[i]->GetComponent<Kind<kKinds>>());
            ASSERT_EQ(marked[i]->GetComponent<Mark>()->number, i);
        }
}

TEST_F(Objects, ChildrenMayLeaveWhileTheyAreVisited) {
    Object* parent = Object::Create("parent");
    for (int i = 0; i < 4; i++) Object::Create("child", parent)->AddComponent<Leaver>();
    // Each child leaves the list of children while the parent is being switched off; none may be
    // skipped.
    parent->SetActive(false);
    EXPECT_EQ(parent->ChildCount(), 0);
    for (int i = 0; i < 4; i++) Object::Create("child", parent);
    parent->EachChild([](Object& child) { child.SetParent(nullptr); });
    EXPECT_EQ(parent->ChildCount(), 0);
}

}
