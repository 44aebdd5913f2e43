/*
 * Registers the basic UI components for reflection, gives canvases and graphics the UIRect they
 * need, and keeps enabled canvases listed in Canvases.
 */
#include "engine/ui/layout/Canvas.h"

#include "engine/ui/layout/Canvases.h"
#include "engine/ui/pointer/Pointers.h"

REFLECT_COMPONENT(Canvas, Component, FIELDS(m_SortingOrder, m_IsInWorld), METHODS())
REFLECT_COMPONENT(CanvasGroup, Component, FIELDS(m_Alpha, m_Interactable, m_BlocksPointer), METHODS())
REFLECT_COMPONENT(Mask, Component, FIELDS(m_Margin), METHODS())
REFLECT_COMPONENT(Graphic, Component, FIELDS(m_Color, m_BlocksPointer), METHODS())

void Canvas::OnCreate() {
    // An existing rect keeps its settings; just a new one on a screen canvas is stretched.
    if (GetComponent<UIRect>()) return;
    auto* rect = GetObject()->AddComponent<UIRect>();
    if (!m_IsInWorld) rect->Stretch();
}
void Canvas::OnEnable() {
    World::Get().Module<Canvases>().Add(*this);
    World::Get().Module<Pointers>();
}
void Canvas::OnDisable() { World::Get().Module<Canvases>().Remove(*this); }

void Graphic::OnCreate() { GetObject()->GetOrAddComponent<UIRect>(); }

Rect Mask::Area() const {
    const Rect r = UIRect::Of(*GetObject()).CanvasRect();
    // A margin of 5 turns 100 x 40 at (10, 10) into 110 x 50 at (5, 5).
    return {r.x - m_Margin, r.y - m_Margin, r.w + 2 * m_Margin, r.h + 2 * m_Margin};
}
