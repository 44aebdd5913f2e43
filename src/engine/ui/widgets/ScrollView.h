#pragma once
#include "engine/ui/widgets/Graphic.h"

// Moves its children under the finger, within what they need, and clips them.
class ScrollView : public Component {
    COMPONENT(ScrollView)
public:
    Ref<Object> m_Content; // where to put the children; its own object
    bool m_Horizontal = false, m_Vertical = true;

    void ScrollTo(float fraction);  // 0: the start
    void ScrollBy(Vec2 distance);   // to the right and downwards
    void Show(const Object& child); // scrolls until it is visible
    bool Stop();                    // whether it was still moving
    float Fraction() const;
    bool CanScroll(Vec2 direction) const; // a drag in this direction is its own
    Vec2 Overflow() const;                // how much of the content lies outside
    Vec2 Offset() const { return m_Offset; }
    void DrawThumb(Batch& batch, const Affine& toCanvas, float alpha) const; // how far a long column is scrolled

protected:
    void OnCreate() override;
    void OnLateUpdate() override;
    void OnPointerDown(const PointerEvent& e) override;
    void OnBeginDrag(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnEndDrag(const PointerEvent& e) override;

private:
    void MoveTo(Vec2 offset);
    void MeasureSpeed();
    Vec2 ContentSize() const;

    Vec2 m_Offset; // to the right and downwards
    Vec2 m_Speed;
    Vec2 m_Dragged; // since the last frame
    bool m_IsHeld = false;
};
