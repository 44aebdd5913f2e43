#include "ingame/PlatformController.h"

#include "engine/physics/Collider.h"

REFLECT_COMPONENT(PlatformController, Component, FIELDS(m_PlatformType, m_IsMovablePlatform, m_Collider), METHODS())

void PlatformController::OnCreate() {
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}
