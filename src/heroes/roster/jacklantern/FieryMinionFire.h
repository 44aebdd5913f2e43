#pragma once
#include "weapons/damage/Target.h"

class SkillFieryMinionsController;

// A flame that drifts out, then hunts its target and touches nobody else. Without one it flies straight on.
class FieryMinionFire : public Component {
    COMPONENT(FieryMinionFire)
public:
    Ref<SkillFieryMinionsController> m_Controller;
    Target m_Target;
    float m_MaxSpeed = 10;

    void StartActive(float angle); // degrees

protected:
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void StartChaseTarget();
    void Steer();
    void ForceStop();

    Ref<Collider> m_Collider;
    float m_AppearTime = 0.5f, m_Lifetime = 5; // seconds
    float m_StartSpeed = 2;
    float m_Accelerator = 10; // how sharply it turns, for each unit of its speed
    Vec2 m_FlyDirect;         // its velocity
    bool m_Speedup = false;
};
