#pragma once
#include "engine/core/Component.h"

// Raises the protected hooks of components on behalf of the engine's modules. Wrap calls in World::Guard.
class Hooks {
public:
    static void TriggerEnter(Component& c, Collider& other) { c.OnTriggerEnter(other); }
    static void TriggerExit(Component& c, Collider& other) { c.OnTriggerExit(other); }
    static void ApplicationPause(Component& c, bool isPaused) { c.OnApplicationPause(isPaused); }
    static void ApplicationFocus(Component& c, bool hasFocus) { c.OnApplicationFocus(hasFocus); }
    static void PointerDown(Component& c, const PointerEvent& e) { c.OnPointerDown(e); }
    static void PointerUp(Component& c, const PointerEvent& e) { c.OnPointerUp(e); }
    static void PointerClick(Component& c, const PointerEvent& e) { c.OnPointerClick(e); }
    static void PointerEnter(Component& c, const PointerEvent& e) { c.OnPointerEnter(e); }
    static void PointerExit(Component& c, const PointerEvent& e) { c.OnPointerExit(e); }
    static void BeginDrag(Component& c, const PointerEvent& e) { c.OnBeginDrag(e); }
    static void Drag(Component& c, const PointerEvent& e) { c.OnDrag(e); }
    static void EndDrag(Component& c, const PointerEvent& e) { c.OnEndDrag(e); }
    // Whether it has such hooks of its own: a finger belongs to the first object upwards that does. A class without a
    // COMPONENT line is taken for its base.
    static bool AnswersPress(const Component& c) { return c.GetRecord().answersPress; }
    static bool AnswersClick(const Component& c) { return c.GetRecord().answersClick; }
    static bool AnswersDrag(const Component& c) { return c.GetRecord().answersDrag; }
    static bool AnswersPointer(const Component& c) { return AnswersPress(c) || AnswersClick(c) || AnswersDrag(c); }
};
