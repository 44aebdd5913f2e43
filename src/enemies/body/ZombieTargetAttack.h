#pragma once
#include "engine/core/Object.h"

class BoxCollider;

// Marks what enemies attack.
class ZombieTargetAttack : public Component {
    COMPONENT(ZombieTargetAttack)
public:
    bool CAN_ATTACK = true;
    Ref<BoxCollider> m_BoxCollider;

    Object* AimPoint() const { return m_AimPoint ? m_AimPoint.Get() : GetObject(); }

protected:
    void OnCreate() override;

private:
    Ref<Object> m_AimPoint; // where gunners aim; else at its own place
};
