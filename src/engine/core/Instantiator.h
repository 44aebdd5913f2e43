#pragma once
#include <unordered_map>

#include "engine/core/Object.h"

// Copies a tree of objects: places, components and their declared fields. References between its parts lead to the
// copy's own parts afterwards; callbacks, pending calls, routines and tweens stay behind.
class Instantiator {
public:
    std::unique_ptr<Object> Copy(const Object& original);

private:
    std::unique_ptr<Object> CopyTree(const Object& original);
    void CopyFields(const Component& from, Component& to);
    void Remap(const reflect::Type& type, void* value) const;

    std::unordered_map<const Tracked*, Tracked*> m_Copies;
    std::vector<Component*> m_Components;
};
