/*
 * Enters a body in the Space while it is enabled and takes it out, at rest, once it is disabled.
 */
#include "engine/physics/Body.h"

#include "engine/physics/Space.h"
#include "engine/templates/Values.h"

REFLECT_COMPONENT(Body, Component,
                  FIELDS(m_Type, m_GravityScale, m_Bounce, m_Friction, m_CanRotate, m_FreezeX, m_FreezeY), METHODS())
static const TemplateValues::Named<BodyType> s_Named;

void Body::OnEnable() { Space::Get().Add(*this); }
void Body::OnDisable() {
    m_Velocity = {};
    m_Spin = 0;
    Space::Get().Remove(*this);
}

void Body::SetSimulated(bool on) {
    // The exchange stores the flag even when the Space need not hear of it.
    if (std::exchange(m_IsSimulated, on) != on && IsLive()) Space::Get().SwitchSimulation(*this);
}
