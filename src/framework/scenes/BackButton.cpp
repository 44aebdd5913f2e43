#include "framework/scenes/BackButton.h"

#include "engine/core/Make.h"
#include "engine/ui/UI.h"

namespace Utils {

REFLECT_COMPONENT(BackButton, Component, FIELDS(), METHODS())

void BackButton::OnEnable() {
    Need<Button>(*this).m_IsWayOut = true;
    UI::PushBackHandler(this, [this] { Need<Button>(*this).Click(); });
}
void BackButton::OnDisable() { UI::PopBackHandler(this); }

}
