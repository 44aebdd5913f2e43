#pragma once
#include "engine/core/Object.h"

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
};
