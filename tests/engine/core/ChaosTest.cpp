/*
 * Sets a crowd of imps loose on each other, with random numbers that a seed makes repeatable.
 * Hooks, updates, contacts, delayed calls and routines lead to DoMischief, which may create, copy,
 * destroy, move or switch off imps and so run further hooks inside the first. Flags in each imp
 * record its stage of life, and the hooks check them against the promised order. Static counters
 * gather broken promises and the locals of routines, and the test reads them once the world of a
 * seed is gone.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/physics/Physics.h"

#include "support/LoggedErrors.h"

// Objects that do anything to each other at any moment, hooks and contacts included. What must hold all the same stands
// in their hooks; the sanitizers watch the rest.
namespace {

std::mt19937 s_Random;
// Gives 0 to below - 1, so below must be positive. The generator's sequence is fixed by the
// standard, so a seed gives the same numbers again.
int Roll(int below) { return static_cast<int>(s_Random() % static_cast<unsigned>(below)); }

class Imp : public Component {
    COMPONENT(Imp)
public:
    // Entries go empty as imps die and stay until the end of the frame, so Count includes the dead
    // and Any can return null even when the list isn't empty.
    static inline std::vector<Ref<Imp>> s_All;
    static inline int s_Depth = 0, s_Faults = 0, s_Locals = 0;

    void OnCreate() override {
        Check(!m_IsCreated);
        // The flag is set before the mischief, here and in the other hooks, because mischief can
        // run further hooks on this same imp and their checks read it.
        m_IsCreated = true;
        s_All.push_back(this);
        DoMischief();
    }
    void OnEnable() override {
        Check(m_IsCreated && !m_IsOn);
        m_IsOn = true;
        DoMischief();
    }
    void OnStart() override {
        Check(m_IsOn && !m_HasStarted);
        m_HasStarted = true;
        DoMischief();
    }
    void OnUpdate() override { Work(); }
    void OnFixedUpdate() override { Work(); }
    void OnDisable() override {
        Check(m_IsOn);
        m_IsOn = false;
        DoMischief();
    }
    void OnDestroy() override {
        // An imp that is on has to hear OnDisable before it is destroyed, and OnDestroy may come
        // only once.
        Check(!m_IsOn && !m_IsGone);
        m_IsGone = true;
        DoMischief();
    }
    // Only who came can leave; a body hears of its children's contacts, too.
    void OnTriggerEnter(Collider& other) override {
        m_Touching[&other]++;
        DoMischief();
    }
    void OnTriggerExit(Collider& other) override {
        // Compares the count before lowering it. A collider that never entered starts at 0 and
        // fails. It is a count and not a flag because the same collider can touch several parts of
        // one body.
        Check(m_Touching[&other]-- > 0);
        DoMischief();
    }
    void Called() { // on an inactive object, too
        Check(!m_IsGone && !GetObject()->IsDying());
        DoMischief();
    }

    static Imp* Any() { return s_All.empty() ? nullptr : s_All[static_cast<std::size_t>(Roll(Count()))].Get(); }
    static int Count() { return static_cast<int>(s_All.size()); }
    static void MakeOne(Object* parent) {
        if (Count() > 300 || (parent && parent->IsDying())) return;
        Object* object = Object::Create("imp", parent);
        object->SetPosition({static_cast<float>(Roll(12)), static_cast<float>(Roll(4))});
        // Collider and body are added before the imp, so that the mischief in its OnCreate already
        // finds them.
        object->AddComponent<BoxCollider>()->m_IsTrigger = Roll(3) > 0;
        if (Roll(2)) object->AddComponent<Body>();
        object->AddComponent<Imp>();
    }

private:
    struct Local { // in a routine's frame; ending it may do mischief, too
        Ref<Imp> owner;
        std::unique_ptr<int> memory = std::make_unique<int>(0);
        explicit Local(Imp* imp) : owner(imp) { s_Locals++; }
        Local(const Local&) = delete;
        // Runs however the routine ends: at its last line, by an exception or when stopped from
        // outside. An s_Locals that doesn't return to 0 therefore means a frame was never
        // released.
        ~Local() {
            s_Locals--;
            if (owner && Roll(8) == 0) owner->DoMischief();
        }
    };
    // The default argument is evaluated at the call, so a failure points to the line of the broken
    // check and not to this function.
    static void Check(bool holds, int line = __builtin_LINE()) {
        if (holds) return;
        s_Faults++;
        ADD_FAILURE_AT(__FILE__, line);
    }

    void Work() {
        Check(m_IsOn && m_HasStarted && !m_IsGone && !GetObject()->IsDying());
        if (Roll(4) == 0) DoMischief();
    }

    // The text is taken by value and lives in the routine's frame, so it is still valid when it is
    // thrown after many waits.
    Routine Wander(std::string text, int steps) {
        Local local(this);
        for (int i = 0; i < steps; i++) {
            DoMischief();
            const int what = Roll(6);
            if (what == 0) co_await NextFrame();
            if (what == 1) co_await Seconds(0.03);
            if (what == 2) co_await FixedStep();
            if (what == 3) co_await EndOfFrame();
            if (what == 4) {
                // Kept in the frame while the routine is suspended, so the condition may hold it
                // by reference. With 2 it is false twice and true on the third check; with 0 it is
                // true at once.
                int left = Roll(4);
                Local inner(this);
                co_await [&] { return --left < 0; };
            }
            // This can be a routine that has ended, none at all or even this very one.
            if (what == 5) co_await m_Routine;
            if (Roll(30) == 0) throw std::runtime_error(text);
        }
    }

    void DoMischief() {
        // Mischief calls hooks and hooks call mischief, so the depth shared by all imps stops the
        // recursion after four levels.
        if (s_Depth > 3) return;
        s_Depth++;
        Imp* other = Any();
        // 18 to 23 do nothing, a quarter of the rolls. The other imp may be null or this one
        // itself.
        switch (Roll(24)) {
            case 0:
                MakeOne(Roll(3) && other ? other->GetObject() : nullptr);
                break;
            case 1:
                if (other) Object::Destroy(other->GetObject());
                break;
            case 2:
                if (other && Roll(4) == 0) Object::DestroyComponent(other);
                break;
            case 3:
            case 4:
                if (other) other->SetActive(Roll(3) > 0);
                break;
            case 5:
                SetActive(Roll(2));
                break;
            case 6:
                if (auto* collider = GetComponent<Collider>()) collider->SetEnabled(Roll(2));
                break;
            case 7:
                if (auto* body = GetComponent<Body>()) body->SetSimulated(Roll(2));
                break;
            case 8:
                SetPosition({static_cast<float>(Roll(12)), static_cast<float>(Roll(4))});
                break;
            case 9:
            case 10:
            case 11:
                // An earlier routine isn't stopped when its id is overwritten, so several can run
                // at once. Case 12 then reaches just the latest, case 13 all of them.
                if (GetObject()->IsActiveInTree() && !GetObject()->IsDying())
                    m_Routine = StartRoutine(Wander("long enough to live on the heap", Roll(6)));
                break;
            case 12:
                StopRoutine(m_Routine);
                break;
            case 13:
                StopAllRoutines();
                break;
            case 14:
            case 15:
                CallLater(&Imp::Called, static_cast<float>(Roll(4)) * 0.01f);
                break;
            case 16:
                CancelCalls();
                break;
            case 17:
                if (other && Roll(3) == 0 && !GetObject()->IsDying() && Count() < 300)
                    Object::Instantiate(*other->GetObject());
                break;
            default:
                break;
        }
        s_Depth--;
    }

    std::map<const Collider*, int> m_Touching;
    RoutineId m_Routine;
    bool m_IsCreated = false, m_IsOn = false, m_HasStarted = false, m_IsGone = false;
};
REFLECT_COMPONENT(Imp, Component, FIELDS(), METHODS(Called))

TEST(Chaos, KeepsTheOrderOfLives) {
    ExpectError("long enough to live on the heap");
    Log::SetSink([](Log::Level, std::string_view) {}); // the imps' own exceptions
    for (unsigned seed = 1; seed <= 20; seed++) {
        s_Random.seed(seed);
        // The list is static and outlives each world, so what the last seed left must go before
        // the next begins.
        Imp::s_All.clear();
        {
            // The world ends with this block, before the counters are read, so the hooks and
            // routine ends of its teardown are checked too.
            World world;
            // Filling up to 60 ends even if an imp dies during its own creation, because its empty
            // entry still counts until the frame is over.
            for (int frame = 0; frame < 200; frame++) {
                while (Imp::Count() < 60) Imp::MakeOne(nullptr);
                // Goes by index because SetActive runs hooks that can add imps and so move the
                // vector's storage, which would invalidate an iterator.
                for (std::size_t i = 0; i < Imp::s_All.size(); i++)
                    if (Imp* imp = Imp::s_All[i].Get(); imp && Roll(3) == 0) imp->SetActive(true);
                world.Frame(0.016);
                // Empty entries are dropped here, between frames, when no hook is using the list.
                std::erase_if(Imp::s_All, [](const Ref<Imp>& imp) { return !imp; });
            }
        }
        EXPECT_EQ(Imp::s_Faults, 0) << "seed " << seed;
        EXPECT_EQ(Imp::s_Locals, 0) << "seed " << seed << ": frames of routines that never ended";
        // The fault counter isn't reset, so after one bad seed the following ones would fail with
        // it.
        if (HasFailure()) break;
    }
    Log::SetSink(nullptr);
}

}
