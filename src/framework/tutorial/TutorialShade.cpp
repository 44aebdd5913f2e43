/*
 * Darkens the canvas with four plates laid around a rectangle. Cover and Around reckon in canvas
 * coordinates, and Place turns them into offsets from the shade's own corner.
 */
#include "framework/tutorial/TutorialShade.h"

REFLECT_COMPONENT(TutorialShade, Component, FIELDS(), METHODS())

void TutorialShade::OnCreate() {
    for (Ref<Image>& plate : m_Plates) {
        plate = Object::Create("plate", GetObject())->AddComponent<Image>();
        plate->SetStyle("fill");
        plate->SetColor(m_Color);
        UIRect& rect = UIRect::Of(*plate->GetObject());
        // Anchors and pivot at the origin let Place use a plain size and offset.
        rect.SetAnchors({0, 0}, {0, 0});
        rect.m_Pivot = {0, 0};
        rect.m_IsFree = true;
    }
}

void TutorialShade::SetColor(Color color) {
    for (const Ref<Image>& plate : m_Plates) plate->SetColor(color);
}

void TutorialShade::Cover() {
    const Rect all = UIRect::Of(*GetObject()).CanvasRect();
    Place(0, all);
    for (int plate = 1; plate < 4; plate++) Place(plate, {all.x, all.y, 0, 0});
}

void TutorialShade::Around(const UIRect& hole) {
    const Rect all = UIRect::Of(*GetObject()).CanvasRect(), free = hole.CanvasRect();
    // The side plates are only as high as the hole, so the plates don't overlap and the tint stays
    // even.
    Place(0, {all.x, free.Top(), all.w, all.Top() - free.Top()});
    Place(1, {all.x, all.y, all.w, free.y - all.y});
    Place(2, {all.x, free.y, free.x - all.x, free.h});
    Place(3, {free.Right(), free.y, all.Right() - free.Right(), free.h});
}

void TutorialShade::Place(int plate, Rect canvas) {
    const Rect all = UIRect::Of(*GetObject()).CanvasRect();
    UIRect& rect = UIRect::Of(*m_Plates[plate]->GetObject());
    // A hole reaching past the edge gives a negative size, which becomes 0.
    rect.SetSize({std::max(canvas.w, 0.0f), std::max(canvas.h, 0.0f)});
    rect.SetAnchored({canvas.x - all.x, canvas.y - all.y});
}
