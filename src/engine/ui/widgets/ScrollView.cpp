/*
 * Keeps an offset into content that is larger than the view and shifts the object's children by
 * it. Every movement goes through MoveTo, which clamps to the current overflow, whether it comes
 * from a drag, a call or a throw. While the finger holds the list, late updates measure its speed;
 * after it lets go, they move the list on with that speed and slow it down. Offsets grow to the
 * right and downwards, while the rects' y grows upwards, so signs flip between the two.
 */
#include "engine/ui/widgets/ScrollView.h"

#include "engine/ui/layout/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/ui/widgets/Brush.h"
#include "engine/ui/widgets/RecyclingList.h"

REFLECT_COMPONENT(ScrollView, Component, FIELDS(m_Content, m_Horizontal, m_Vertical), METHODS())

namespace {
constexpr float kSlowsDown = 4; // of its speed each second, after the finger left
constexpr float kSlowest = 5;
constexpr float kThrown = 80;        // a finger that leaves slower lets go of the list where it is
constexpr float kMeasuredIn = 0.04f; // seconds; a finger that rests for longer has no speed left
constexpr float kShadow = 4;         // of what touches the edge
}

void ScrollView::OnCreate() {
    GetObject()->GetOrAddComponent<UIRect>();
    GetObject()->GetOrAddComponent<Mask>()->m_Margin = kShadow;
    if (!m_Content) m_Content = GetObject();
}

Vec2 ScrollView::ContentSize() const {
    // The list must come first: its children are just the few cells in use, and measuring them
    // would make the content far too short. Without a list or a layout group, the largest wanted
    // width and height among the active children count, not their sum.
    if (const auto* list = GetComponent<RecyclingList>()) return list->ContentSize();
    const float width = UIRect::Of(*GetObject()).Size().x;
    if (const auto* group = GetComponent<LayoutGroup>()) return group->ContentSize(width);
    Vec2 size;
    GetObject()->EachChild([&](Object& child) {
        if (!child.IsActive() || !child.GetComponent<UIRect>()) return;
        const Vec2 wanted = Layout::Wanted(child, width);
        size = {std::max(size.x, wanted.x), std::max(size.y, wanted.y)};
    });
    return size;
}

Vec2 ScrollView::Overflow() const {
    const Vec2 rest = ContentSize() - UIRect::Of(*GetObject()).Size();
    // An axis that is switched off has no overflow, so the clamp in MoveTo holds it at 0 without
    // further checks.
    return {m_Horizontal ? std::max(0.0f, rest.x) : 0, m_Vertical ? std::max(0.0f, rest.y) : 0};
}

void ScrollView::MoveTo(Vec2 offset) {
    const Vec2 most = Overflow();
    m_Offset = {std::clamp(offset.x, 0.0f, most.x), std::clamp(offset.y, 0.0f, most.y)};
    UIRect::Of(*GetObject()).SetChildOffset({-m_Offset.x, m_Offset.y});
}
void ScrollView::ScrollTo(float fraction) {
    // Without this, a throw still under way would carry the list on from the new place.
    m_Speed = {};
    MoveTo(Overflow() * fraction);
}
void ScrollView::ScrollBy(Vec2 distance) {
    m_Speed = {};
    MoveTo(m_Offset + distance);
}
float ScrollView::Fraction() const {
    const Vec2 most = Overflow();
    if (most.y > 0) return m_Offset.y / most.y;
    return most.x > 0 ? m_Offset.x / most.x : 0;
}

// The later test wins on each axis, so a child larger than the view is aligned by its left and top
// edges. A child whose bottom is at 60 in a view that begins at 100 scrolls down by 40.
void ScrollView::Show(const Object& child) {
    const Rect view = UIRect::Of(*GetObject()).CanvasRect(), shown = UIRect::Of(child).CanvasRect();
    Vec2 by;
    if (shown.Right() > view.Right()) by.x = shown.Right() - view.Right();
    if (shown.x < view.x) by.x = shown.x - view.x;
    if (shown.y < view.y) by.y = view.y - shown.y;
    if (shown.Top() > view.Top()) by.y = view.Top() - shown.Top();
    ScrollBy(by);
}

bool ScrollView::CanScroll(Vec2 direction) const {
    const Vec2 most = Overflow();
    // The larger component decides the axis, and a tie counts as vertical.
    return std::abs(direction.x) > std::abs(direction.y) ? most.x > 0 : most.y > 0;
}

void ScrollView::DrawThumb(Batch& batch, const Affine& toCanvas, float alpha) const {
    constexpr float kWidth = 5;
    const float hidden = Overflow().y;
    if (hidden <= 1) return;
    const Rect view = UIRect::Of(*GetObject()).GetRect();
    // The thumb's share of the track is the view's share of the content: a view of 200 with 200
    // hidden gets a thumb of 100. At an offset of 100 its top is 100 * 100 / 200 = 50 below the
    // track's top.
    const float length = view.h * view.h / (view.h + hidden);
    const float top = view.Top() - (view.h - length) * m_Offset.y / hidden;
    Brush brush(batch, toCanvas, Color{1, 1, 1, alpha});
    const Color track = Color::Hex(0x0a1020, 0.59f), thumb = Color::Hex(0x8fa3cf);
    brush.Round({view.Right(), view.y, kWidth, view.h}, kWidth / 2, track, track);
    brush.Round({view.Right(), top - length, kWidth, length}, kWidth / 2, thumb, thumb);
}

// Reads the old speed and clears it in one step, so a second call returns false.
bool ScrollView::Stop() { return std::exchange(m_Speed, {}).Length() > kThrown; }

void ScrollView::OnPointerDown(const PointerEvent&) { m_Speed = {}; }
void ScrollView::OnBeginDrag(const PointerEvent&) {
    m_IsHeld = true;
    m_Dragged = {};
}
void ScrollView::OnDrag(const PointerEvent& e) {
    // Pulling the content to the left or upwards reveals what lies to the right or below, so x is
    // negated and y is not.
    const Vec2 by{-e.moved.x, e.moved.y};
    MoveTo(m_Offset + by);
    m_Dragged += by;
}
void ScrollView::OnEndDrag(const PointerEvent&) {
    m_IsHeld = false;
    if (m_Speed.Length() < kThrown) m_Speed = {};
}

void ScrollView::MeasureSpeed() {
    const float delta = Time::RealDelta();
    // Returns before m_Dragged is emptied, so a frame without duration leaves the distance for the
    // next one.
    if (delta <= 0) return;
    const Vec2 now = std::exchange(m_Dragged, {}) / delta;
    // Smooths over uneven frames: at 0.016 s the old speed keeps exp(-0.4), about 67%. A finger
    // that rests for 0.1 s leaves about 8%, so letting go then rarely throws the list.
    m_Speed = Vec2::Lerp(now, m_Speed, std::exp(-delta / kMeasuredIn));
}

void ScrollView::OnLateUpdate() {
    if (m_IsHeld) return MeasureSpeed();
    const float delta = Time::RealDelta();
    const Vec2 before = m_Offset;
    MoveTo(m_Offset + m_Speed * delta);                // also when the content became smaller
    if (delta > 0 && m_Offset == before) m_Speed = {}; // at its end it stands, and a finger there taps
    // The lower bound matters for frames longer than 0.25 s: at 0.3 s the factor would be -0.2 and
    // turn the list around.
    m_Speed *= std::max(0.0f, 1 - kSlowsDown * delta);
    if (m_Speed.Length() < kSlowest) m_Speed = {};
}
