#include "ingame/ShootableObjectController.h"

REFLECT_COMPONENT(ShootableObjectController, Component, FIELDS(m_HP), METHODS())

bool ShootableObjectController::DoHitted(float damage) {
    if (m_HP <= 0) return false;
    m_HP -= damage;
    return true;
}
