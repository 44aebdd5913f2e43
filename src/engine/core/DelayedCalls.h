/*
 * Declares a queue of delayed calls, whose entries name their method by member pointer, by
 * reflected record, or both.
 */
#pragma once
#include <vector>

#include "engine/core/Component.h"

// Pending calls of methods, by due time and then by the order in which they were asked for.
class DelayedCalls {
public:
    void Add(Component& target, Component::Call method, const reflect::Method* named, double seconds);
    void Cancel(Component& target, Component::Call method, const reflect::Method* named);
    void CancelAll(Component& target);
    bool IsPending(const Component& target, const reflect::Method& method) const;
    void Run();

private:
    struct Pending {
        double due = 0;
        // The frame of asking; Run leaves the entry alone until a later one.
        std::uint64_t order = 0, frame = 0;
        Ref<Component> target;
        Component::Call method = nullptr;
        const reflect::Method* named = nullptr;
        bool isCancelled = false;

        // One matching form is enough. The null checks keep two entries that both lack a form from
        // counting as equal.
        bool Calls(Component::Call m, const reflect::Method* n) const {
            return (m && m == method) || (n && n == named);
        }
    };
    static bool IsLater(const Pending& a, const Pending& b);
    template <class F>
    void CancelIf(Component& target, F&& matches);

    std::vector<Pending> m_Heap;
    std::uint64_t m_Next = 0;
    // Marked entries still in m_Heap; decides when CancelIf rebuilds it.
    std::size_t m_Cancelled = 0;
};
