#include "framework/scenes/BackButton.h"

#include "engine/ui/UI.h"

namespace Utils {

REFLECT_COMPONENT(BackButton, Component, FIELDS(), METHODS())

void BackButton::OnEnable() {
    GetComponent<Button>()->m_IsWayOut = true;
    UI::PushBackHandler(this, [this] { GetComponent<Button>()->Click(); });
}
void BackButton::OnDisable() { UI::PopBackHandler(this); }

}
