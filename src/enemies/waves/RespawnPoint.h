#pragma once
#include "engine/core/Object.h"

// The hero comes back here after a fall, once he has touched it.
class RespawnPoint : public Component {
    COMPONENT(RespawnPoint)
protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;
};
