#pragma once
#include <concepts>

#include "engine/core/World.h"

// What a section of the mission hub shows.
class MissionPanel : public Component {
    COMPONENT(MissionPanel)
public:
    Text name_code; // of its section

    void Show(const Text& section);             // hides the panel when the section isn't its own
    void Show(std::same_as<bool> auto isShow) { // a literal text must not end up here
        SetActive(isShow);
        if (isShow) LoadInit();
    }
    virtual void LoadInit() = 0; // each time it is shown
};
