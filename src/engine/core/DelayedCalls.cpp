/*
 * Keeps timed method calls in a heap and runs the due ones. Add pushes a call and counts it in its
 * target's m_PendingCalls; Run pops from the front and lowers that count. Cancelling lowers it too
 * but only marks the entry, which Run or a later clean-up takes out.
 */
#include "engine/core/DelayedCalls.h"

// The standard heap keeps its greatest element in front, so ordering by "later" puts the earliest
// there. At equal due times, order 3 runs before order 5.
bool DelayedCalls::IsLater(const Pending& a, const Pending& b) {
    return a.due != b.due ? a.due > b.due : a.order > b.order;
}

void DelayedCalls::Add(Component& target, Component::Call method, const reflect::Method* named, double seconds) {
    const double delay = seconds > 0 ? seconds : 0;
    m_Heap.push_back({Time::Now() + delay, m_Next++, Time::Frame(), &target, method, named});
    std::push_heap(m_Heap.begin(), m_Heap.end(), IsLater);
    target.m_PendingCalls++;
}

void DelayedCalls::Run() {
    // The frame test makes a call wait for a later frame than the one it was added in, so a method
    // that asks for itself again with delay 0 can't keep this loop going.
    while (!m_Heap.empty() && m_Heap.front().due <= Time::Now() && m_Heap.front().frame < Time::Frame()) {
        std::pop_heap(m_Heap.begin(), m_Heap.end(), IsLater);
        // Copied and popped before the call, since the method may add or cancel calls and so
        // change m_Heap.
        const Pending call = m_Heap.back();
        m_Heap.pop_back();
        if (call.isCancelled) {
            m_Cancelled--;
            continue;
        }
        Component* target = call.target.Get();
        if (!target) continue;
        target->m_PendingCalls--;
        if (target->m_IsDying || target->m_Object->IsDying()) continue;
        World::Guard(*target, "delayed call", [&] {
            if (call.method)
                (target->*call.method)();
            else
                call.named->call(target, {});
        });
    }
}

template <class F>
void DelayedCalls::CancelIf(Component& target, F&& matches) {
    if (target.m_PendingCalls == 0) return;
    for (Pending& call : m_Heap) { // marked, not removed: the heap keeps its order
        if (call.isCancelled || call.target != &target || !matches(call)) continue;
        call.isCancelled = true;
        m_Cancelled++;
        if (--target.m_PendingCalls == 0) break;
    }
    // The rebuild waits until marked entries are the majority: 65 of 129 trigger it, 65 of 130
    // don't.
    if (m_Cancelled > 64 && m_Cancelled * 2 > m_Heap.size()) {
        std::erase_if(m_Heap, [](const Pending& call) { return call.isCancelled; });
        std::make_heap(m_Heap.begin(), m_Heap.end(), IsLater);
        m_Cancelled = 0;
    }
}

void DelayedCalls::Cancel(Component& target, Component::Call method, const reflect::Method* named) {
    CancelIf(target, [&](const Pending& call) { return call.Calls(method, named); });
}
void DelayedCalls::CancelAll(Component& target) {
    CancelIf(target, [](const Pending&) { return true; });
}
bool DelayedCalls::IsPending(const Component& target, const reflect::Method& method) const {
    return std::any_of(m_Heap.begin(), m_Heap.end(), [&](const Pending& call) {
        return !call.isCancelled && call.target == &target && call.Calls(method.plain, &method);
    });
}
