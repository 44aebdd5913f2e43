/*
 * When the map starts, copies its mission number to the chosen challenge, if there is one.
 */
#include "ingame/modes/challenge/MissionChallengeModeController.h"

#include "data/state/GameDataManager.h"

REFLECT_COMPONENT(MissionChallengeModeController, MapController, FIELDS(), METHODS())

void MissionChallengeModeController::OnStart() {
    if (const auto chosen = GameDataManager::getInstance()->m_CurChallengeMission)
        chosen->m_Number = m_Mission->m_Number;
}
