#pragma once
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Component.h"

// The running routines, in the order in which they were started.
class Routines {
public:
    enum class Moment { FixedStep, Frame, EndOfFrame };

    RoutineId Start(Component& owner, Routine routine);
    void Stop(RoutineId id);
    void StopAll(Component& owner);
    bool IsRunning(RoutineId id) const;
    void Run(Moment moment);
    void Wake(Component& owner); // those of it whose condition is met go on now, rather than in the next frame
    void Compact();              // gives back the places of finished ones; not while a routine runs
    ~Routines();

private:
    struct Entry {
        Routine::Handle handle;
        Component* owner = nullptr;
        std::uint32_t generation = 1, next = 0, previous = 0; // next and previous of the same owner
        bool isUsed = false, isStepping = false, mustStop = false;
        std::uint64_t frame = 0;
    };
    static Moment MomentOf(const Wait& wait);
    static void Log(const Component* owner, std::exception_ptr error);
    bool IsReady(std::uint32_t index, Moment moment);
    bool TestCondition(std::uint32_t index);
    void Step(std::uint32_t index);
    void StopAt(std::uint32_t index);
    void End(std::uint32_t index);
    void Unlink(std::uint32_t index);

    const Clock& m_Clock = World::Get().Module<Clock>();
    std::vector<Entry> m_All{Entry{}}; // 0 is never valid
    std::vector<std::uint32_t> m_Free, m_Order;
    bool m_HasWaiting[3] = {}; // by Moment
    bool m_HasGaps = false;
};
