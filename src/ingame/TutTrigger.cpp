/*
 * Registers the lesson box with its settings as reflected fields.
 */
#include "ingame/TutTrigger.h"

REFLECT_COMPONENT(TutTrigger, Component, FIELDS(m_TutCode, m_TriggerPhase, m_DelayTime, CAN_LOOP, m_IsLockControl),
                  METHODS())
