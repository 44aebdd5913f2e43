#include "hub/map/MissionPanel.h"

REFLECT_COMPONENT(MissionPanel, Component, FIELDS(name_code), METHODS(DoShow))

void MissionPanel::Show(const Text& section) {
    constexpr float kDelay = 0.01f;
    CancelCalls(&MissionPanel::DoShow);
    if (section == name_code)
        CallLater(&MissionPanel::DoShow, kDelay);
    else
        SetActive(false);
}
