#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// A line that tells the player what to do now.
class GuideText : public SingletonObject<GuideText> {
    COMPONENT(GuideText)
public:
    static GuideText* getInstance();
    void showGuideText(const Text& text, float duration); // instead of the last one
    void ForceHideGuideText();

private:
    Ref<Label> txt;
    Ref<Object> m_Holder; // what fades
};
