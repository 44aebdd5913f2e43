#pragma once
#include "engine/core/World.h"

// On the player's avatar: each tap of a tester opens or closes the testers' panel.
class CheckIsTesterController : public Component {
    COMPONENT(CheckIsTesterController)
public:
    static bool IsTester();
    void OnClickAva();
};
