#pragma once
#include "engine/core/World.h"

// What others subscribe to. It is raised over a snapshot, since handlers come and go meanwhile; a handler goes with its
// owner, and what it throws stops nobody else.
//
//     Event<const DamModel&> m_OnHitted;
//     m_Hero->m_OnHitted.Add(this, &HeroBob::OnHitted);
template <class... A>
class Event {
public:
    void Add(Component* owner, std::function<void(A...)> handler) {
        auto all = std::make_shared<Handlers>();
        if (m_All)
            for (const Handler& h : *m_All)
                if (h.owner) all->push_back(h);
        all->push_back({owner, std::move(handler)});
        m_All = std::move(all);
    }
    template <class T>
    void Add(T* owner, void (T::*method)(A...)) {
        Add(static_cast<Component*>(owner), [owner, method](A... args) { (owner->*method)(args...); });
    }
    void Remove(const Component* owner) { // all of its handlers
        if (!m_All) return;
        auto all = std::make_shared<Handlers>(*m_All);
        std::erase_if(*all, [&](const Handler& h) { return !h.owner || h.owner == owner; });
        m_All = std::move(all);
    }
    void Clear() { m_All.reset(); }
    bool IsEmpty() const {
        return !m_All || std::none_of(m_All->begin(), m_All->end(), [](const Handler& h) { return bool(h.owner); });
    }
    void operator()(A... args) const {
        const auto all = m_All; // also keeps it when a handler ends the event's own object
        if (!all) return;
        for (const Handler& h : *all)
            if (const Component* owner = h.owner.Get()) World::Guard(*owner, "event", [&] { h.call(args...); });
    }

private:
    struct Handler {
        Ref<Component> owner;
        std::function<void(A...)> call;
    };
    using Handlers = std::vector<Handler>;
    std::shared_ptr<const Handlers> m_All;
};
