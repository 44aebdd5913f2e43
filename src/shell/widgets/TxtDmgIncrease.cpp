/*
 * Writes a signed number into a label, then lifts and fades it and destroys the component's whole
 * object at the end.
 */
#include "shell/widgets/TxtDmgIncrease.h"

#include "engine/tween/Tween.h"

REFLECT_COMPONENT(TxtDmgIncrease, Component, FIELDS(txtIncrease), METHODS())

static constexpr float kRise = 50, kFadeSeconds = 0.3f;

void TxtDmgIncrease::OnCreate() {
    if (!txtIncrease) txtIncrease = GetComponent<Label>();
}

// A negative number brings its own sign, so only the others get one: 0 becomes "+0".
void TxtDmgIncrease::SetValue(int value) { txtIncrease->SetText((value < 0 ? "" : "+") + std::to_string(value)); }

void TxtDmgIncrease::StartAnim(float seconds) {
    Tween::On(txtIncrease.Get()).MoveBy({0, kRise}, seconds).Fade(0, kFadeSeconds).Then([this] {
        Object::Destroy(GetObject());
    });
}
