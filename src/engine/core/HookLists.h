#pragma once
#include <vector>

#include "engine/core/Component.h"

// The live components that want a hook of every step or frame, in the order in which they became live.
class HookLists {
public:
    enum Hook { kFixed, kFrame, kLate, kCount };

    void Add(Component& component);
    void Remove(Component& component);
    void Run(Hook hook);
    void Compact(); // closes the gaps of removed ones; not while a hook runs

private:
    static void Call(Component& component, Hook hook);

    std::vector<Component*> m_Lists[kCount];
    bool m_HasGaps = false;
};
