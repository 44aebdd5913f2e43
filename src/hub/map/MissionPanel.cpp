#include "hub/map/MissionPanel.h"

REFLECT_COMPONENT(MissionPanel, Component, FIELDS(name_code), METHODS())

void MissionPanel::Show(const Text& section) {
    if (section == name_code)
        Show(true); // at once, or the hub would be seen empty first
    else
        SetActive(false);
}
