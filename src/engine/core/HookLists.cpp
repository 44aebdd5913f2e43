/*
 * Keeps one list of components per hook and calls the hook on each entry. A component remembers
 * its index in every list, so Remove finds it without a search and leaves a null gap. Compact
 * later closes the gaps and renumbers the rest.
 */
#include "engine/core/HookLists.h"

void HookLists::Add(Component& component) {
    const reflect::Record& record = component.GetRecord();
    const bool isUnknown = !record.component || *record.component != typeid(component); // so it may have any
    for (int hook = 0; hook < kCount; hook++) {
        if (!isUnknown && !record.hasHook[hook]) continue;
        component.m_HookIndex[hook] = static_cast<std::int32_t>(m_Lists[hook].size());
        m_Lists[hook].push_back(&component);
    }
}

void HookLists::Remove(Component& component) {
    for (int hook = 0; hook < kCount; hook++) Remove(component, static_cast<Hook>(hook));
}
void HookLists::Remove(Component& component, Hook hook) {
    // The index becomes -1, so removing twice does nothing.
    const std::int32_t index = std::exchange(component.m_HookIndex[hook], -1);
    if (index < 0) return;
    // Erasing here would shift the entries behind it, making their stored indexes wrong and a
    // running loop skip one.
    m_Lists[hook][static_cast<std::size_t>(index)] = nullptr;
    m_HasGaps = true;
}

void HookLists::Run(Hook hook) {
    if (hook == kFixed) return Run<&Component::OnFixedUpdate>(m_Lists[hook]);
    if (hook == kFrame) return Run<&Component::OnUpdate>(m_Lists[hook]);
    Run<&Component::OnLateUpdate>(m_Lists[hook]);
}

template <auto Method>
void HookLists::Run(std::vector<Component*>& list) {
    const std::size_t count = list.size(); // those that become live meanwhile wait for the next round
    for (std::size_t i = 0; i < count;) {
        try { // around the loop, not around each call: the happy path pays nothing
            for (; i < count; i++)
                if (Component* component = list[i]) (component->*Method)();
        } catch (...) {
            // Here i still points at the component that threw, or at null if it was removed
            // meanwhile. The inner throw raises the current exception again inside Guard; the loop
            // then resumes behind that entry.
            World::Guard(list[i] ? list[i]->GetRecord().name : "a hook", [] { throw; });
            i++;
        }
    }
}

// Shrinks the lists, while a running loop relies on the count it took at its start.
void HookLists::Compact() {
    if (!m_HasGaps) return;
    m_HasGaps = false;
    for (int hook = 0; hook < kCount; hook++) {
        std::erase(m_Lists[hook], nullptr);
        for (std::size_t i = 0; i < m_Lists[hook].size(); i++)
            m_Lists[hook][i]->m_HookIndex[hook] = static_cast<std::int32_t>(i);
    }
}
