/*
 * Looks up the box collider on its own object when none was set beforehand.
 */
#include "enemies/body/ZombieTargetAttack.h"

#include "engine/physics/Collider.h"

REFLECT_COMPONENT(ZombieTargetAttack, Component, FIELDS(CAN_ATTACK, m_BoxCollider, m_AimPoint), METHODS())

void ZombieTargetAttack::OnCreate() {
    if (!m_BoxCollider) m_BoxCollider = GetComponent<BoxCollider>();
}
