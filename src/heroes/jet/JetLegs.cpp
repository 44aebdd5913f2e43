/*
 * Changes how a hero's legs move so that they suit a jet that faces right whatever way it goes.
 * Moving left therefore counts as moving back, which costs a fifth of the speed.
 */
#include "heroes/jet/JetLegs.h"

#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(JetLegs, HeroLegs, FIELDS(), METHODS())

constexpr float kJumpsFarther = 1.5f, kBackwards = 0.8f; // than its rider on foot

void JetLegs::CalcJumpSpeed() {
    HeroLegs::CalcJumpSpeed();
    // Scales what the base class has just worked out, so it must come second.
    m_JumpSpeedX *= kJumpsFarther;
}

void JetLegs::UpdateDirectToward() {
    m_TowardDirect = MoveDirect::Right;
    m_IsMoveBack = m_MoveDirect == MoveDirect::Left;
    Flip();
}

float JetLegs::GetSpeedScaleByDirect() const { return m_IsMoveBack ? kBackwards : 1; }

void JetLegs::OnFall() {
    if (!m_Hero->IsDead()) m_Hero->HandleStateChanged(HeroState::Fall);
}

void JetLegs::HideShadow() {
    if (m_Hero->IsDead()) HeroLegs::HideShadow();
}
