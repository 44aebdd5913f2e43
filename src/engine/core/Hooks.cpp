#include "engine/core/Hooks.h"

namespace {
using PointerHook = void (Component::*)(const PointerEvent&);

// Whether a component has a hook of its own instead of the base class's empty one.
bool Overrides(const Component& component, PointerHook hook) {
    static const Component s_Plain;
    using Function = void (*)(Component*, const PointerEvent&);
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpmf-conversions"
    return reinterpret_cast<Function>(component.*hook) != reinterpret_cast<Function>(s_Plain.*hook);
#pragma GCC diagnostic pop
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
