#pragma once
#include "engine/core/Object.h"

class BoxCollider;

// Marks what enemies attack.
class ZombieTargetAttack : public Component {
    COMPONENT(ZombieTargetAttack)
public:
    bool CAN_ATTACK = true;
    Ref<BoxCollider> m_BoxCollider;

protected:
    void OnCreate() override;
};
