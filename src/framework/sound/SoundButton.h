#pragma once
#include "engine/ui/UI.h"
#include "engine/ui/pointer/ClickListener.h"

// Gives the button on its object the click sound. The buttons of templates have one from the start.
class SoundButton : public ClickListener {
    COMPONENT(SoundButton)
public:
    // To every active button below (and on) the object that has none yet.
    static void AddBelow(const Object& root);
    void OnClickBtn() override;
};
