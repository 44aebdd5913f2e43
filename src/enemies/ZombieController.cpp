/*
 * Takes hits off an enemy's health and marks it dead at zero or below.
 */
#include "enemies/ZombieController.h"

REFLECT_COMPONENT(ZombieController, CharacterBase, FIELDS(m_HitBox), METHODS())

bool ZombieController::DoHitted(const DamModel& dam, Vec2, bool) {
    // The history is only asked when a hit can land.
    if (!CanHitted() || !m_DamHistory.ReceiveDam(dam.m_InstanceID)) return false;
    m_ZombieDataCurrent->m_HP -= dam.m_Dam;
    if (m_ZombieDataCurrent->m_HP > 0) return true;
    m_CurrentState = ZombieState::Die;
    IS_ALIVE = CAN_FOCUS = false;
    return true;
}
