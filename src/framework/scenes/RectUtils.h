#pragma once
#include "engine/ui/layout/UIRect.h"

// Places of UI elements.
namespace MyUtils {
void CloneRectTransform(UIRect& rect1, const UIRect& rect2); // the first takes the second's place and size
void FitTo(UIRect& origin, const UIRect& target);            // covers it, wherever the two stand in the tree
void Stretch(UIRect& child);                                 // over its whole parent
Vec2 GetLocalPosFromRectTransform(const UIRect& target);     // its centre on the canvas
Rect RectTransformToScreenSpace(const UIRect& transform);    // counted from the upper left corner
Vec2 ScreenPointToAnchoredPosition(Vec2 screenPosition, const UIRect& parentRect, const UIRect& childRect);
float GetScreenSizeInInches(); // the diagonal

void RemoveAllObjectsUI(); // every canvas
}
