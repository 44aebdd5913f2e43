/*
 * Collects listener types in a list made on first use, and gives a button without listeners one of
 * each.
 */
#include "engine/ui/pointer/ClickListener.h"

#include "engine/core/Object.h"

std::vector<const reflect::Record*>& ClickListener::Everywhere() {
    static std::vector<const reflect::Record*> types;
    return types;
}

void ClickListener::AddToButton(Object& button) {
    if (button.GetComponent<ClickListener>()) return;
    for (const reflect::Record* type : Everywhere()) button.AddComponent(*type);
}
