#pragma once
#include "engine/core/Object.h"

// The root of a tree of elements; higher orders lie above lower ones, among equal ones the later in the tree.
class Canvas : public Component {
    COMPONENT(Canvas)
public:
    int m_SortingOrder = 0;
    // It lies in the world at its object's place, with the order of sprites, e.g. a bar over a figure's head. Its size
    // is its own then, and a scale of 0.01 makes 100 of its units one of the world.
    bool m_IsInWorld = false;

    void SetSortingOrder(int order) { m_SortingOrder = order; }

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
};

class CanvasGroup : public Component {
    COMPONENT(CanvasGroup)
public:
    float m_Alpha = 1;
    bool m_Interactable = true;
    bool m_BlocksPointer = true;

    void SetAlpha(float alpha) { m_Alpha = alpha; }
};

// Clips what lies outside of it.
class Mask : public Component {
    COMPONENT(Mask)
public:
    float m_Margin = 0; // so much more stays visible, for shadows

    Rect Area() const; // on the canvas
};
