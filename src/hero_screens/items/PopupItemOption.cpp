/*
 * Closes the popup, then calls OnClosed at most once, clearing it beforehand.
 */
#include "hero_screens/items/PopupItemOption.h"

REFLECT_COMPONENT(PopupItemOption, PopupBase, FIELDS(), METHODS())

void PopupItemOption::RemovePopup() {
    PopupBase::RemovePopup();
    if (const auto closed = std::exchange(OnClosed, nullptr)) closed();
}
