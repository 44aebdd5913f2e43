/*
 * Start resumes a coroutine up to its first wait; later Run, called for one moment, goes through
 * m_Order, asks IsReady whether the wait kept in the promise is over, and lets Step resume it. A
 * running entry also hangs in its owner's linked list, which StopAll and Wake follow. When it
 * ends, its generation grows at once, so old ids stop matching, but its index stays taken until
 * Compact. Jobs run on threads of their own and report through an atomic flag that IsReady polls.
 */
#include "engine/core/Routines.h"

#include <mutex>
#include <thread>

// Every resume may start routines and so move m_All: entries are looked up by index again after it.

Wait Seconds(double gameSeconds) { return {.what = Wait::For::GameTime, .until = Time::Now() + gameSeconds}; }
// The end is fixed when the wait is made, not when it is awaited: made at 10 with 0.5, it is over
// at 10.5.
Wait RealSeconds(double seconds) { return {.what = Wait::For::RealTime, .until = Time::RealNow() + seconds}; }

namespace {

// The world waits for them at its end: they may read or write what goes after it.
class Jobs {
public:
    void Start(const Job& job, std::function<void()> work) {
        // Erasing joins the thread, which is brief here: setting isDone is the last thing its work
        // does.
        std::erase_if(m_Running, [](const Running& running) { return running.job->isDone.load(); });
        m_Running.push_back({job, std::jthread([job, work = std::move(work)] {
                                 try {
                                     work();
                                 } catch (...) {
                                     job->error = std::current_exception();
                                 }
                                 // Release pairs with the acquire in IsReady: whoever sees the
                                 // flag also sees the error and what the work wrote.
                                 job->isDone.store(true, std::memory_order_release);
                             })});
    }

private:
    struct Running {
        Job job;
        std::jthread thread;
    };
    std::vector<Running> m_Running;
};

}

Job RunJob(std::function<void()> work) {
    auto job = std::make_shared<JobState>();
    World::Get().Module<Jobs>().Start(job, std::move(work));
    return job;
}

RoutineId Routines::Start(Component& owner, Routine routine) {
    // Thrown before Release, so the Routine still owns the coroutine and destroys it.
    if (!owner.m_Object->IsActiveInTree() || owner.m_Object->IsDying())
        throw std::logic_error(std::string("routine started on the inactive object ") + owner.m_Object->Name());
    std::uint32_t index;
    if (m_Free.empty()) {
        index = static_cast<std::uint32_t>(m_All.size());
        m_All.emplace_back();
    } else {
        index = m_Free.back();
        m_Free.pop_back();
    }
    Entry& entry = m_All[index];
    entry.handle = routine.Release();
    entry.owner = &owner;
    entry.isUsed = true;
    entry.mustStop = false;
    entry.previous = 0;
    // New ones go to the head, so the owner's list runs from the newest to the oldest.
    entry.next = owner.m_FirstRoutine;
    if (entry.next) m_All[entry.next].previous = index;
    owner.m_FirstRoutine = index;
    const RoutineId id{index, entry.generation};
    m_Order.push_back(index);
    Step(index);
    return id;
}

void Routines::Step(std::uint32_t index) {
    m_All[index].isStepping = true;
    m_All[index].frame = m_Clock.frame;
    // The handle is copied because resume may move m_All; the coroutine itself stays where it is.
    const Routine::Handle handle = m_All[index].handle;
    handle.resume();
    m_All[index].isStepping = false;
    if (handle.done()) {
        if (auto error = handle.promise().error) Log(m_All[index].owner, error);
        End(index);
    } else if (m_All[index].mustStop) {
        End(index);
    } else {
        // Tells Run that this moment has something to do; without it a fixed step or end of frame
        // would be skipped.
        m_HasWaiting[static_cast<int>(MomentOf(handle.promise().wait))] = true;
    }
}

void Routines::Log(const Component* owner, std::exception_ptr error) { // no owner: it stopped itself before
    const auto raise = [&] { std::rethrow_exception(error); };
    owner ? World::Guard(*owner, "routine", raise) : World::Guard("routine", raise);
}

Routines::Moment Routines::MomentOf(const Wait& wait) {
    if (wait.what == Wait::For::FixedStep) return Moment::FixedStep;
    return wait.what == Wait::For::EndOfFrame ? Moment::EndOfFrame : Moment::Frame;
}

bool Routines::IsRunning(RoutineId id) const {
    const Entry& entry = m_All[id.index];
    return id.index && entry.generation == id.generation && entry.isUsed && !entry.mustStop;
}

// A null owner means it is already out of the list, so End may call this again after StopAt did.
void Routines::Unlink(std::uint32_t index) {
    Entry& entry = m_All[index];
    if (!entry.owner) return;
    if (entry.previous)
        m_All[entry.previous].next = entry.next;
    else
        entry.owner->m_FirstRoutine = entry.next;
    if (entry.next) m_All[entry.next].previous = entry.previous;
    entry.owner = nullptr;
    entry.next = entry.previous = 0;
}

void Routines::End(std::uint32_t index) {
    Unlink(index);
    const Routine::Handle handle = std::exchange(m_All[index].handle, {});
    m_All[index].isUsed = false;
    // The index does not go to m_Free yet: m_Order still holds it, and reuse now would list it
    // twice and run it twice.
    m_All[index].generation++;
    m_HasGaps = true;
    handle.destroy(); // last: destructors of its locals may come back here
}

void Routines::StopAt(std::uint32_t index) {
    if (!m_All[index].isUsed) return;
    if (!m_All[index].isStepping) return End(index);
    m_All[index].mustStop = true; // its own frame is running: Step ends it
    // Unlinked right away, as StopAll loops until the owner's list is empty and the owner may be
    // gone when Step gets to End.
    Unlink(index);
}
void Routines::Stop(RoutineId id) {
    if (IsRunning(id)) StopAt(id.index);
}
void Routines::StopAll(Component& owner) {
    while (owner.m_FirstRoutine) StopAt(owner.m_FirstRoutine);
}

bool Routines::TestCondition(std::uint32_t index) {
    const Wait wait = m_All[index].handle.promise().wait;
    bool isMet = false;
    // The condition lives in the coroutine's frame. Marked as stepping, a stop from inside it only
    // sets mustStop, and the frame lasts until the test has returned.
    m_All[index].isStepping = true;
    try {
        isMet = wait.test(wait.tested);
    } catch (const std::exception& e) {
        Log::Caught("condition of a routine", e.what());
        m_All[index].mustStop = true;
    }
    m_All[index].isStepping = false;
    if (!m_All[index].mustStop) return isMet;
    End(index);
    return false;
}

bool Routines::IsReady(std::uint32_t index, Moment moment) {
    const Wait& wait = m_All[index].handle.promise().wait;
    if (MomentOf(wait) != moment) return false;
    if (moment != Moment::Frame) return true;
    // One step per frame at most from here: even Seconds(0) goes on in the next frame at the
    // earliest.
    if (m_All[index].frame == m_Clock.frame) return false;
    switch (wait.what) {
        case Wait::For::GameTime:
            return m_Clock.now >= wait.until;
        case Wait::For::RealTime:
            return m_Clock.real >= wait.until;
        case Wait::For::Condition:
            // The time limit counts in real time, and once it has passed the condition is no
            // longer asked.
            return (wait.until > 0 && m_Clock.real >= wait.until) || TestCondition(index);
        case Wait::For::Routine:
            return !IsRunning(wait.routine);
        case Wait::For::Job:
            return wait.job->isDone.load(std::memory_order_acquire);
        default:
            return true;
    }
}

void Routines::Run(Moment moment) {
    // The flag is cleared before the loop, and Step sets it again for those that wait anew. For
    // Frame it stays set, since a wait there can last many frames without a Step.
    if (!std::exchange(m_HasWaiting[static_cast<int>(moment)], moment == Moment::Frame)) return;
    // Routines started during the loop land behind count: they have just had their first step and
    // wait for the next Run.
    const std::size_t count = m_Order.size();
    for (std::size_t i = 0; i < count; i++) {
        const std::uint32_t index = m_Order[i];
        if (m_All[index].isUsed && !m_All[index].isStepping && IsReady(index, moment)) Step(index);
    }
}

void Routines::Wake(Component& owner) {
    std::vector<RoutineId> all;
    // Inserting at the front turns the list round, so the oldest goes first. Ids are collected
    // beforehand because a step may stop or start others; IsRunning then sorts out those that
    // ended.
    for (std::uint32_t index = owner.m_FirstRoutine; index; index = m_All[index].next)
        all.insert(all.begin(), {index, m_All[index].generation});
    for (const RoutineId id : all) {
        if (!IsRunning(id) || m_All[id.index].isStepping) continue;
        if (m_All[id.index].handle.promise().wait.what == Wait::For::Condition && TestCondition(id.index))
            Step(id.index);
    }
}

void Routines::Compact() {
    if (!m_HasGaps) return;
    m_HasGaps = false;
    // Drops ended indices from m_Order and frees them in one pass, keeping the start order of the
    // rest.
    std::erase_if(m_Order, [&](std::uint32_t index) {
        if (m_All[index].isUsed) return false;
        m_Free.push_back(index);
        return true;
    });
}

Routines::~Routines() {
    // End leaves an empty handle behind, so just the unfinished coroutines are destroyed here.
    for (Entry& entry : m_All)
        if (entry.handle) entry.handle.destroy();
}
