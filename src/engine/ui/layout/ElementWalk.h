#pragma once
#include "engine/ui/layout/Canvas.h"
#include "engine/ui/layout/UIRect.h"

// What an element has from the groups and masks above it.
struct ElementState {
    float alpha = 1;
    bool isInteractable = true, blocksPointer = true;
    Rect clip{-1e6f, -1e6f, 2e6f, 2e6f};

    static ElementState Above(const Object& canvas);
    void Enter(const Object& object);
};

// Visits the active elements of a canvas in the order in which they are drawn. Canvases inside it are left out, for
// they have an order of their own.
template <class Visitor>
void WalkElements(Object& object, ElementState state, Visitor& visitor) {
    state.Enter(object);
    visitor.Enter(object, state);
    object.EachChild([&](Object& child) {
        if (child.IsActive() && !child.GetComponent<Canvas>()) WalkElements(child, state, visitor);
    });
    visitor.Leave(object, state);
}
