/*
 * Follows the pointer while dragged and, once let go, tweens to the closest edge. The drag flag
 * separates a drag from a click, and m_Snap holds the running slide so a new drag or snap can stop
 * it.
 */
#include "shell/widgets/DragableUI.h"

#include "engine/tween/Tween.h"

REFLECT_COMPONENT(DragableUI, Component, FIELDS(), METHODS())

namespace {

constexpr float kSnapSeconds = 0.25f;

// Places count from the parent's middle. Ties go to the top and to the right.
Vec2 AtNearestEdge(Vec2 place, Vec2 halfSize, Vec2 halfParent) {
    // How far the middle can go with the whole button inside. Zero when the button is larger than
    // its parent, which also keeps clamp's bounds in order.
    const Vec2 reach{std::max(halfParent.x - halfSize.x, 0.0f), std::max(halfParent.y - halfSize.y, 0.0f)};
    // With half sizes 500x300 and 50x50, a place at (400, 100) is 100 from the side and 200 from
    // the top, so it goes to (450, 100).
    const bool isNearerToASide = halfParent.x - std::abs(place.x) < halfParent.y - std::abs(place.y);
    if (isNearerToASide) return {place.x < 0 ? -reach.x : reach.x, std::clamp(place.y, -reach.y, reach.y)};
    return {std::clamp(place.x, -reach.x, reach.x), place.y < 0 ? -reach.y : reach.y};
}

}

void DragableUI::OnBeginDrag(const PointerEvent&) {
    isPopupBeingDragged = true;
    Tween::Kill(m_Snap);
}

void DragableUI::OnDrag(const PointerEvent& e) {
    const UIRect& own = UIRect::Of(*GetObject());
    // Taking off the rectangle's centre puts the button's middle under the pointer, wherever its
    // pivot is.
    GetObject()->SetLocalPosition(own.CanvasToLocal(e.position) - own.GetRect().Center());
}

void DragableUI::OnEndDrag(const PointerEvent&) {
    isPopupBeingDragged = false;
    UpdatePosition();
}

void DragableUI::OnPointerClick(const PointerEvent&) {
    // A click that arrives before the drag has ended belongs to the drag and opens nothing.
    if (!isPopupBeingDragged && m_OnClick) m_OnClick();
}

void DragableUI::UpdatePosition() {
    const Rect own = UIRect::Of(*GetObject()).GetRect(), parent = UIRect::Of(*GetObject()->Parent()).GetRect();
    const Vec2 middle = parent.Center() - own.Center(); // its local position when it stands there
    const Vec2 edge = AtNearestEdge(GetObject()->LocalPosition() - middle, own.Size() / 2, parent.Size() / 2);
    Tween::Kill(m_Snap);
    m_Snap = Tween::On(this).MoveLocal(middle + edge, kSnapSeconds, Ease::Linear).RealTime().Handle();
}
