#pragma once
#include "engine/core/Object.h"

namespace Utils {

// The device's back key presses the button on this object.
class BackButton : public Component {
    COMPONENT(BackButton)
protected:
    void OnEnable() override;
    void OnDisable() override;
};

}
