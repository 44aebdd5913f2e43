#pragma once
#include "engine/core/Object.h"

class BeamTrap;

enum class TutCode : std::int32_t { None = -1, Move, Jump, Fire, Skill_1, Skill_2, JumpDown, AimShoot, FlyParachute };
enum class TriggerPhase : std::int32_t { StartTut, EndTut };

// A box on the way where a lesson in the controls starts or ends.
class TutTrigger : public Component {
    COMPONENT(TutTrigger)
public:
    TutCode m_TutCode = TutCode::None;
    TriggerPhase m_TriggerPhase = TriggerPhase::StartTut;
    float m_DelayTime = 0;        // seconds from the hero's coming to the lesson
    bool CAN_LOOP = true;         // also for those who know it
    bool m_IsLockControl = false; // the hero stops first
    float m_BeamsWithin = 0;      // those that stand up to so far ahead join them

    void HideIfKnown();

protected:
    void OnCreate() override { HideIfKnown(); }
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    std::string Preference() const;
    void ActiveTrap(bool on) const;

    List<Ref<BeamTrap>> m_ListTrap; // that wait for the lesson
};

// A box on the way where a hint shows, once on this device.
class TipTrigger : public Component {
    COMPONENT(TipTrigger)
public:
    Text m_TipCode = "";     // its text is that of this tutorial
    float m_TimeShow = 5;    // seconds
    bool FORCE_SHOW = false; // every time

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    int TimesShown() const;
};
