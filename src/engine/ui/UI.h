#pragma once
#include "engine/ui/layout/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/ui/text/InputField.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Image.h"
#include "engine/ui/widgets/RecyclingList.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"

namespace UI {
// The one that lies on top answers the back key; it leaves with its owner.
void PushBackHandler(Component* owner, std::function<void()> f);
void PopBackHandler(Component* owner);
Object* CreateCanvas(std::string name, int sortingOrder); // under the current scene
// Blocks or frees every pointer, e.g. while a screen changes.
void BlockInput(Component* owner, bool on);
bool IsPointerOverUI(int finger = 0);
// An active object on a canvas by name; for code that reads screens.
Object* FindElement(std::string_view name);
}
