#pragma once
#include "engine/core/Object.h"

// A row of a list. Lists give each a later entrance than the one before.
class AbstractItemUI : public Component {
    COMPONENT(AbstractItemUI)
public:
    virtual void SetDelayAnim(float seconds);
};
