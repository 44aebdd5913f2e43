/*
 * Each update adds m_Rate * Time::Delta() degrees to the local rotation; fmod keeps it between
 * -360 and 360.
 */
#include "engine/tween/AutoRotate.h"

#include <cmath>

#include "engine/core/Object.h"
#include "engine/core/Time.h"

REFLECT_COMPONENT(AutoRotate, Component, FIELDS(m_Rate), METHODS())

void AutoRotate::OnUpdate() {
    GetObject()->SetLocalRotation(std::fmod(GetObject()->LocalRotation() + m_Rate * Time::Delta(), 360.0f));
}
