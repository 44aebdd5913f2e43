#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/Event.h"

using ActionButtonEvent = Event<const Text&>;

// A button that tells its word; the buttons of a list share one listener.
class ActionButton : public Component {
    COMPONENT(ActionButton)
public:
    ActionButtonEvent buttonAction;

    void SetAction(const Text& newAction, const Text& label);
    void OnClick();

private:
    Text action;
    Ref<Label> txtLabel;
};

// A button whose caption is set by code.
// Nothing uses it yet.
class CustomTextButton : public Component {
    COMPONENT(CustomTextButton)
public:
    Ref<Label> text;

    void SetText(const Text& caption) { text->SetText(caption); }
};
