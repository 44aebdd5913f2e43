#include "framework/scenes/RectUtils.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/ui/layout/Canvas.h"

namespace MyUtils {

void CloneRectTransform(UIRect& rect1, const UIRect& rect2) {
    rect1.SetAnchors(rect2.m_AnchorMin, rect2.m_AnchorMax);
    rect1.m_SizeDelta = rect2.m_SizeDelta;
    rect1.SetAnchored(rect2.m_Anchored);
    rect1.GetObject()->SetLocalScale(rect2.GetObject()->LocalScale());
}

static float Shrink(float scale, float by) { return by != 0 ? scale / by : scale; }
void FitTo(UIRect& origin, const UIRect& target) {
    constexpr Vec2 kCenter{0.5f, 0.5f};
    Object& object = *origin.GetObject();
    const Vec2 size = target.Size(), scale = target.GetObject()->Scale(), above = object.Parent()->Scale();
    origin.SetAnchors(kCenter, kCenter);
    origin.m_Pivot = target.m_Pivot;
    origin.m_SizeDelta = size;
    object.SetLocalScale({Shrink(scale.x, above.x), Shrink(scale.y, above.y)});
    object.SetRotation(target.GetObject()->Rotation());
    object.SetPosition(target.GetObject()->Position());
}

void Stretch(UIRect& child) {
    child.m_Pivot = {0.5f, 0.5f};
    child.GetObject()->SetLocalScale(1);
    child.Stretch();
}

Vec2 GetLocalPosFromRectTransform(const UIRect& target) { return target.CanvasCenter(); }
Rect RectTransformToScreenSpace(const UIRect& transform) {
    const Rect rect = transform.CanvasRect();
    return {rect.x, Screen::Canvas().y - rect.Top(), rect.w, rect.h};
}
Vec2 ScreenPointToAnchoredPosition(Vec2 screenPosition, const UIRect& parentRect, const UIRect& childRect) {
    const Vec2 fromPivot = parentRect.GetObject()->ToLocal(screenPosition);
    return fromPivot + (parentRect.m_Pivot - childRect.m_AnchorMax) * parentRect.m_SizeDelta;
}
float GetScreenSizeInInches() { return Screen::Pixels().Length() / Window::DotsPerInch(); }

void RemoveAllObjectsUI() {
    for (Canvas* canvas : Object::FindAllOfType<Canvas>()) Object::Destroy(canvas->GetObject());
}

}
