#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// A line that tells the player what to do now.
class GuideText : public SingletonObject<GuideText> {
    COMPONENT(GuideText)
public:
    static GuideText* getInstance();
    // Instead of the last one. It hangs from the top, or from a lower line: a share of the screen's height.
    void showGuideText(const Text& text, float duration, float line = 1);
    void ForceHideGuideText();

private:
    Ref<Label> txt;
    Ref<Object> m_Holder; // what fades
};
