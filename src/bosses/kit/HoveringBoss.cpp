/*
 * A flying boss whose skills play on a track of their own, so starting one leaves the animations
 * on the other tracks running. It moves along x only and picks its animation by the side the
 * target is on.
 */
#include "bosses/kit/HoveringBoss.h"

#include "enemies/body/ZombieTargetAttack.h"
#include "engine/physics/Body.h"

REFLECT_COMPONENT(HoveringBoss, Z_Flyer, FIELDS(), METHODS())

namespace {
constexpr int kSkillTrack = 3;
constexpr float kSees = 50;
}

void HoveringBoss::OnCreate() {
    Boss::OnCreate();
    m_SkillTrack = kSkillTrack;
}

void HoveringBoss::LoadConfig() {
    Boss::LoadConfig();
    m_ZombieData->m_RangeDetect = kSees;
}

void HoveringBoss::Appear() {
    Boss::Appear();
    ShakeAtEntrance();
}

// Sideways only, unlike other flyers.
void HoveringBoss::UpdateMove(MoveDirect direction) {
    if (IsDead() || !CAN_MOVE || !IS_DETECT_ENEMY) return;
    m_RigidBody->SetVelocityX(m_ZombieData->m_RunSpeed * static_cast<float>(direction));
    // Only the step that starts the movement sets the state and animation; later ones just renew
    // the velocity.
    if (std::exchange(IS_MOVING, true)) return;
    m_CurrentState = ZombieState::Run;
    DoAnimMove();
}

Text HoveringBoss::GetAnimMove() const {
    return m_TargetAttack && m_TargetAttack->Position().x >= Position().x ? "fly_R_loop" : "fly_L_loop";
}

void HoveringBoss::OnDeath() {
    HangInAir();
    ShakeCamera(Shake::Strong);
}
