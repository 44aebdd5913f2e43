#include "framework/scenes/Spinner.h"

namespace Utils {

REFLECT_COMPONENT(Spinner, Component, FIELDS(m_DegreesPerSecond), METHODS())

void Spinner::OnUpdate() {
    GetObject()->SetLocalRotation(GetObject()->LocalRotation() + m_DegreesPerSecond * Time::RealDelta());
}

}
