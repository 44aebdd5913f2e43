#pragma once
#include "engine/core/Object.h"

namespace Utils {

// Turns its object, also while the game is paused.
class Spinner : public Component {
    COMPONENT(Spinner)
protected:
    void OnUpdate() override;

private:
    float m_DegreesPerSecond = -180;
};

}
