#pragma once
#include "engine/core/Object.h"

// The place of a UI element in its parent: anchors from 0 to 1, a pivot, a size, an offset. Any object on a canvas has
// one. Canvas units, y upwards; a child's local position counts from its parent's pivot.
//
// Code may also move or tween the object itself: then that place stays, and m_Anchored follows.
class UIRect : public Component {
    COMPONENT(UIRect)
public:
    Vec2 m_AnchorMin{0.5f, 0.5f}, m_AnchorMax{0.5f, 0.5f}, m_Pivot{0.5f, 0.5f};
    Vec2 m_Anchored;            // from the anchors to the pivot
    Vec2 m_SizeDelta{100, 100}; // what it is larger than the space between its anchors
    // How a layout group treats it.
    bool m_FitsWidth = false, m_FitsHeight = false; // its size follows its content
    bool m_Grows = false;                           // takes what is left of a row or column
    bool m_Stretches = false;                       // as wide as its column, as high as its row
    bool m_IsFree = false;                          // the group leaves it where its anchors put it
    Vec2 m_MinSize;
    float m_MaxHeight = 0;          // 0: any
    bool m_StaysInSafeArea = false; // its anchors count from the safe area of the screen

    static UIRect& Of(const Object& object); // throws without one
    Rect GetRect() const;                    // around the pivot, in its own units
    Vec2 Size() const;
    void SetSize(Vec2 size);
    void SetAnchored(Vec2 p);
    void SetAnchors(Vec2 min, Vec2 max);
    void Stretch(); // covers its parent
    Vec2 CanvasCenter() const;
    Rect CanvasRect() const; // around the element on the canvas
    bool ContainsPoint(Vec2 canvas) const;
    Vec2 CanvasToLocal(Vec2 canvas) const; // in the parent's units, for dragging

    // For layout groups and scroll views.
    void Place();                               // moves the object to where its anchors put it
    void TakeSlot(Rect slot, bool evenIfMoved); // y counts downwards from the parent's upper edge
    Vec2 OwnSize();                             // as it was set, not as a group made it
    void SetChildOffset(Vec2 offset) { m_ChildOffset = offset; }
    struct {
        std::uint64_t round = 0;
        float room = 0;
        Vec2 size;
    } m_Measured; // what the last layout found out

private:
    Rect ParentRect() const;
    Vec2 AnchorPoint() const;

    Vec2 m_PlacedAt, m_SlotCorner, m_SlotSize, m_OwnSize;
    Vec2 m_ChildOffset;
};
