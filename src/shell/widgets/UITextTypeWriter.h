#pragma once
#include <functional>

#include "engine/ui/UI.h"

// Types a text letter by letter, and takes a breath after commas and periods.
class UITextTypeWriter : public Component {
    COMPONENT(UITextTypeWriter)
public:
    Ref<Label> text; // else the one on its own object
    std::function<void()> OnFinishTextCallback;

    void ChangeText(const Text& newStory, float startDelay = 0); // the old one stops at once

protected:
    void OnCreate() override;

private:
    void Start_PlayText() { StartRoutine(PlayText()); }
    Routine PlayText();

    bool playOnAwake = false;
    float delayToStart = 0, delayBetweenChars = 0.125f, delayAfterPunctuation = 0.5f;
    std::string story;
};
