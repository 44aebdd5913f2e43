#pragma once
#include "engine/core/Object.h"

// A padlock that shows until the player has reached a level.
// Nothing uses it yet.
class LevelLock : public Component {
    COMPONENT(LevelLock)
public:
    Ref<Object> iconLock;

protected:
    void OnStart() override;

private:
    int level_unlock = 0;
};
