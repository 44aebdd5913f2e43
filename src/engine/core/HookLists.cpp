#include "engine/core/HookLists.h"

void HookLists::Add(Component& component) {
    for (int hook = 0; hook < kCount; hook++) {
        if (!component.m_HasHook[hook]) continue;
        component.m_HookIndex[hook] = static_cast<std::int32_t>(m_Lists[hook].size());
        m_Lists[hook].push_back(&component);
    }
}

void HookLists::Remove(Component& component) {
    for (int hook = 0; hook < kCount; hook++) {
        std::int32_t& index = component.m_HookIndex[hook];
        if (index < 0) continue;
        m_Lists[hook][static_cast<std::size_t>(index)] = nullptr;
        index = -1;
        m_HasGaps = true;
    }
}

void HookLists::Call(Component& component, Hook hook) {
    switch (hook) {
        case kFixed:
            return component.OnFixedUpdate();
        case kFrame:
            return component.OnUpdate();
        default:
            return component.OnLateUpdate();
    }
}

void HookLists::Run(Hook hook) {
    auto& list = m_Lists[hook];
    const std::size_t count = list.size(); // those that become live meanwhile wait for the next round
    for (std::size_t i = 0; i < count;) {
        try { // around the loop, not around each call: the happy path pays nothing
            for (; i < count; i++) {
                Component* component = list[i];
                if (!component || !component->m_IsStarted || component->m_IsDying || component->m_Object->IsDying())
                    continue;
                Call(*component, hook);
                if (list[i] && !component->m_HasHook[hook]) { // the base class's empty hook answered
                    list[i] = nullptr;
                    component->m_HookIndex[hook] = -1;
                    m_HasGaps = true;
                }
            }
        } catch (const std::exception& e) {
            Log::Caught(list[i] ? list[i]->GetRecord().name : "a hook", e.what());
            i++;
        }
    }
}

void HookLists::Compact() {
    if (!m_HasGaps) return;
    m_HasGaps = false;
    for (int hook = 0; hook < kCount; hook++) {
        std::erase(m_Lists[hook], nullptr);
        for (std::size_t i = 0; i < m_Lists[hook].size(); i++)
            m_Lists[hook][i]->m_HookIndex[hook] = static_cast<std::int32_t>(i);
    }
}
