/*
 * Plays the shared click sound when a button is clicked, through a component that AddBelow can put
 * on existing buttons.
 */
#include "framework/sound/SoundButton.h"

#include "framework/sound/SoundConfig.h"

REFLECT_COMPONENT(SoundButton, Component, FIELDS(), METHODS(OnClickBtn))
static const ClickListener::OnEveryButton s_Everywhere(reflect::recordOf<SoundButton>);

void SoundButton::AddBelow(const Object& root) {
    // GetOrAdd keeps a button from getting a second component when this runs again.
    for (Button* button : root.GetComponentsInChildren<Button>()) button->GetObject()->GetOrAddComponent<SoundButton>();
}

void SoundButton::OnClickBtn() { SoundConfig::PlaySoundClick(); }
