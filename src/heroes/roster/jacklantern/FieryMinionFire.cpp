/*
 * Flies a pooled flame in two phases: a straight drift with its collider off, then a speeding
 * flight that homes in if there is a target. The spawner must set controller, target and top speed
 * before StartActive, which resets the rest and schedules both the chase and the end of life. A
 * hit, the lifetime or a lost controller all end in ForceStop.
 */
#include "heroes/roster/jacklantern/FieryMinionFire.h"

#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "heroes/roster/jacklantern/SkillFieryMinionsController.h"

REFLECT_COMPONENT(FieryMinionFire, Component, FIELDS(m_Collider, m_AppearTime, m_Lifetime, m_StartSpeed, m_Accelerator),
                  METHODS(StartChaseTarget, ForceStop))

void FieryMinionFire::StartActive(float angle) {
    m_FlyDirect = Vec2::FromAngle(angle) * m_StartSpeed;
    m_Speedup = false;
    m_Collider->SetEnabled(false);
    CallLater(&FieryMinionFire::StartChaseTarget, m_AppearTime);
    CallLater(&FieryMinionFire::ForceStop, m_Lifetime);
}

void FieryMinionFire::StartChaseTarget() {
    m_Speedup = true;
    m_Collider->SetEnabled(bool(m_Target));
}

void FieryMinionFire::OnFixedUpdate() {
    if (!m_Controller) return ForceStop();
    if (m_Speedup) Steer();
    SetPosition(Position() + m_FlyDirect * Time::kFixedDelta);
}

void FieryMinionFire::Steer() {
    if (m_Target) {
        const Vec2 wanted = (m_Target.Middle() - Position()).Normalized() * m_MaxSpeed;
        // The turn grows with speed: at speed 2 and accelerator 10 each axis may change by 20 a
        // second, at speed 10 by 100.
        const float change = m_Accelerator * m_FlyDirect.Length() * Time::kFixedDelta;
        m_FlyDirect = {MoveTowards(m_FlyDirect.x, wanted.x, change), MoveTowards(m_FlyDirect.y, wanted.y, change)};
    } else {
        m_FlyDirect += m_FlyDirect.Normalized() * m_MaxSpeed * Time::kFixedDelta;
    }
    if (m_FlyDirect.Length() > m_MaxSpeed) m_FlyDirect = m_FlyDirect.Normalized() * m_MaxSpeed;
}

void FieryMinionFire::OnTriggerEnter(Collider& other) {
    if (!m_Controller || !m_Target || Target::Of(other) != m_Target) return;
    // The target is emptied before the hit is dealt, so a further contact is turned away by the
    // check above.
    m_Controller->DoHitTarget(std::exchange(m_Target, {}));
    ForceStop();
}

void FieryMinionFire::ForceStop() {
    // Drops the pending chase and lifetime calls, so they can't carry over into the object's next
    // flight.
    CancelCalls();
    Pool::Return(GetObject());
}
