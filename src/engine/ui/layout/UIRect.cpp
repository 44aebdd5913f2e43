/*
 * Turns anchors, pivot, offset and size into the local position of an object, and takes over
 * positions that other code has set. Place does both, with the anchor point worked out from the
 * parent's rectangle. A group calls TakeSlot, which replaces anchors and size but doesn't move the
 * object, so Place has to follow. m_PlacedAt is the position already accounted for, and any other
 * local position counts as moved from outside.
 */
#include "engine/ui/layout/UIRect.h"

#include "engine/draw/Screen.h"
#include "engine/ui/layout/Canvas.h"

// The place that a group gave is listed too: a copy must know that its size isn't its own.
REFLECT_COMPONENT(UIRect, Component,
                  FIELDS(m_AnchorMin, m_AnchorMax, m_Pivot, m_Anchored, m_SizeDelta, m_FitsWidth, m_FitsHeight, m_Grows,
                         m_Stretches, m_IsFree, m_MinSize, m_MaxHeight, m_StaysInSafeArea, m_PlacedAt, m_SlotCorner,
                         m_SlotSize, m_OwnSize),
                  METHODS())

UIRect& UIRect::Of(const Object& object) {
    UIRect* rect = object.GetComponent<UIRect>();
    if (!rect) throw std::logic_error(object.Name() + " is no UI element");
    return *rect;
}

Rect UIRect::ParentRect() const {
    const Object* parent = GetObject()->Parent();
    const UIRect* above = parent ? parent->GetComponent<UIRect>() : nullptr;
    if (above) return above->GetRect();
    const Canvas* canvas = GetComponent<Canvas>();
    // Without a rectangle above, only a canvas that isn't in the world has a space, the screen's;
    // others get an empty one.
    if (!canvas || canvas->m_IsInWorld) return {};
    return {0, 0, Screen::Canvas().x, Screen::Canvas().y};
}

Vec2 UIRect::Size() const {
    if (m_AnchorMin == m_AnchorMax) return m_SizeDelta;
    const Rect space = m_StaysInSafeArea ? Screen::SafeArea() : ParentRect();
    // Anchors at 0.25 and 0.75 in a parent of 400 span 200, so a delta of -20 makes 180.
    return m_SizeDelta + space.Size() * (m_AnchorMax - m_AnchorMin);
}
Rect UIRect::GetRect() const {
    const Vec2 size = Size();
    return {-size.x * m_Pivot.x, -size.y * m_Pivot.y, size.x, size.y};
}

// Where the anchors are, seen from the parent's pivot.
Vec2 UIRect::AnchorPoint() const {
    const Object* parent = GetObject()->Parent();
    const UIRect* above = parent ? parent->GetComponent<UIRect>() : nullptr;
    Rect space = ParentRect();
    if (m_StaysInSafeArea) {
        const Rect safe = Screen::SafeArea();
        space = {space.x + safe.x, space.y + safe.y, safe.w, safe.h};
    }
    // The offset shifts the children while the parent's own rectangle stays.
    const Vec2 corner = Vec2{space.x, space.y} + (above ? above->m_ChildOffset : Vec2());
    return corner + space.Size() * (m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot);
}

void UIRect::Place() {
    Object& object = *GetObject();
    const Vec2 anchor = AnchorPoint();
    // Must happen before m_PlacedAt is renewed. With the anchor at 50, an object moved to 70 gets
    // an offset of 20 and stays there.
    if (object.LocalPosition() != m_PlacedAt) m_Anchored = object.LocalPosition() - anchor;
    m_PlacedAt = anchor + m_Anchored;
    if (object.LocalPosition() != m_PlacedAt) object.SetLocalPosition(m_PlacedAt);
}

// Size() - m_SizeDelta is the part that comes from the anchors: where they span 200, a size of 180
// needs a delta of -20.
void UIRect::SetSize(Vec2 size) { m_SizeDelta = m_AnchorMin == m_AnchorMax ? size : size - (Size() - m_SizeDelta); }
void UIRect::SetAnchored(Vec2 p) {
    m_Anchored = p;
    m_PlacedAt = AnchorPoint() + p;
    GetObject()->SetLocalPosition(m_PlacedAt);
}
void UIRect::SetAnchors(Vec2 min, Vec2 max) {
    m_AnchorMin = min;
    m_AnchorMax = max;
}
void UIRect::Stretch() {
    SetAnchors({0, 0}, {1, 1});
    m_SizeDelta = {};
    SetAnchored({});
}

Vec2 UIRect::OwnSize() {
    // A size that differs from the slot's was set by other code, so it becomes the element's own.
    if (m_SizeDelta != m_SlotSize) m_OwnSize = m_SizeDelta;
    return m_OwnSize;
}
void UIRect::TakeSlot(Rect slot, bool evenIfMoved) {
    const Vec2 corner{slot.x, slot.y};
    const bool isSame = corner == m_SlotCorner && slot.Size() == m_SlotSize && m_SizeDelta == m_SlotSize;
    if (isSame && !evenIfMoved) return; // else a tween of its position would lose
    // Saves the own size before the slot overwrites the two fields by which it is recognised.
    OwnSize();
    m_SlotCorner = corner;
    m_SlotSize = m_SizeDelta = slot.Size();
    m_AnchorMin = m_AnchorMax = {0, 1};
    // A slot at 10, 20 of 100 by 40 with a centred pivot gives {60, -40}.
    m_Anchored = {slot.x + slot.w * m_Pivot.x, -slot.y - slot.h * (1 - m_Pivot.y)};
    // Marks the present position as known, so that Place moves the object to the slot instead of
    // adopting where it was.
    m_PlacedAt = GetObject()->LocalPosition();
}

Rect UIRect::CanvasRect() const {
    const Rect r = GetRect();
    const Affine& place = GetObject()->ToWorld();
    const Vec2 corners[] = {place.Point({r.x, r.y}), place.Point({r.Right(), r.y}), place.Point({r.Right(), r.Top()}),
                            place.Point({r.x, r.Top()})};
    // A turned element has its corners anywhere, so the bounds are taken over all four.
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 c : corners) {
        low = {std::min(low.x, c.x), std::min(low.y, c.y)};
        high = {std::max(high.x, c.x), std::max(high.y, c.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
Vec2 UIRect::CanvasCenter() const { return GetObject()->ToWorld(GetRect().Center()); }
bool UIRect::ContainsPoint(Vec2 canvas) const {
    const Affine& place = GetObject()->ToWorld();
    const bool isFlat = place.a * place.d - place.b * place.c == 0; // scaled to nothing, it is nowhere
    return !isFlat && GetRect().Contains(GetObject()->ToLocal(canvas));
}
Vec2 UIRect::CanvasToLocal(Vec2 canvas) const {
    const Object* parent = GetObject()->Parent();
    return parent ? parent->ToLocal(canvas) : canvas;
}
