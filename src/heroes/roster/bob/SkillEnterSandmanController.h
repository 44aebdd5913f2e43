#pragma once
#include "weapons/damage/Target.h"

// The reach of Bob's lullaby: foes who come into it fall asleep, and all wake up when its time is over.
class SkillEnterSandmanController : public Component {
    COMPONENT(SkillEnterSandmanController)
public:
    Ref<HeroController> m_Hero;

    void SetRange(float range);
    void StartSkill(float timeSleep);
    void EndSkill();
    void EnableSleepRegion(bool on); // those who sleep already sleep on

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Collider> m_Collider;
    Ref<Object> m_Waves; // show how far it reaches
    float m_Range = 5;
    std::vector<Target> m_ListSleepEnemy;
};
