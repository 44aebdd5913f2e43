#pragma once
#include "engine/ui/UI.h"

// Gives the button on its object the click sound.
class SoundButton : public Component {
    COMPONENT(SoundButton)
public:
    // To every active button below (and on) the object that has none yet.
    static void AddBelow(const Object& root);
    void OnClickBtn();

protected:
    void OnPointerClick(const PointerEvent&) override;
};
