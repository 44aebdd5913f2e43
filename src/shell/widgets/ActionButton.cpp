/*
 * Keeps a word behind a caption and passes it to the listeners on a click; an empty word tells
 * nobody.
 */
#include "shell/widgets/ActionButton.h"

REFLECT_COMPONENT(ActionButton, Component, FIELDS(action, txtLabel), METHODS(OnClick))
REFLECT_COMPONENT(CustomTextButton, Component, FIELDS(text), METHODS())

void ActionButton::SetAction(const Text& newAction, const Text& label) {
    action = newAction;
    txtLabel->SetText(label);
}

void ActionButton::OnClick() {
    if (!action.empty()) buttonAction(action);
}
