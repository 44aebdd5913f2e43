#include "framework/SoundButton.h"

#include "framework/SoundConfig.h"

REFLECT_COMPONENT(SoundButton, Component, FIELDS(), METHODS(OnClickBtn))

void SoundButton::AddBelow(const Object& root) {
    for (Button* button : root.GetComponentsInChildren<Button>()) button->GetObject()->GetOrAddComponent<SoundButton>();
}

void SoundButton::OnClickBtn() { SoundConfig::PlaySoundClick(); }

void SoundButton::OnPointerClick(const PointerEvent&) {
    const Button* button = GetComponent<Button>();
    if (button && button->m_Interactable) OnClickBtn();
}
