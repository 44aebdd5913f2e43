/*
 * Turns the splash by writing the direction's numeric value into the x scale, keeping y.
 */
#include "enemies/effects/ZombieBloodHit.h"

REFLECT_COMPONENT(ZombieBloodHit, Component, FIELDS(m_Direct), METHODS())

void ZombieBloodHit::SetDirect(MoveDirect direct) {
    m_Direct = direct;
    GetObject()->SetLocalScale({static_cast<float>(direct), GetObject()->LocalScale().y});
}
