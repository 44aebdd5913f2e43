#pragma once
#include <vector>

#include "engine/core/Component.h"

// The started, live components that want a hook of every step or frame.
class HookLists {
public:
    enum Hook { kFixed, kFrame, kLate, kCount };

    void Add(Component& component);
    void Remove(Component& component);
    void Remove(Component& component, Hook hook);
    void Run(Hook hook);
    void Compact(); // closes the gaps of removed ones; not while a hook runs

private:
    template <auto Method>
    void Run(std::vector<Component*>& list);

    std::vector<Component*> m_Lists[kCount];
    bool m_HasGaps = false;
};
