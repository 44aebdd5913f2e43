#include "engine/core/Hooks.h"

namespace {
using PointerHook = void (Component::*)(const PointerEvent&);

// The function that a virtual call would reach: a member pointer holds the place in the table of virtual functions,
// plus one.
void* Reached(const Component& component, PointerHook hook) {
    std::uintptr_t place[2];
    static_assert(sizeof place == sizeof hook);
    std::memcpy(place, &hook, sizeof hook);
    const char* table = *reinterpret_cast<const char* const*>(&component);
    return *reinterpret_cast<void* const*>(table + place[0] - 1);
}

// Whether a component has a hook of its own instead of the base class's empty one.
bool Overrides(const Component& component, PointerHook hook) {
    static const Component s_Plain;
    return Reached(component, hook) != Reached(s_Plain, hook);
}
}

bool Hooks::AnswersPress(const Component& c) {
    return Overrides(c, &Component::OnPointerDown) || Overrides(c, &Component::OnPointerUp);
}
bool Hooks::AnswersClick(const Component& c) { return Overrides(c, &Component::OnPointerClick); }
bool Hooks::AnswersDrag(const Component& c) {
    return Overrides(c, &Component::OnBeginDrag) || Overrides(c, &Component::OnDrag) ||
           Overrides(c, &Component::OnEndDrag);
}
