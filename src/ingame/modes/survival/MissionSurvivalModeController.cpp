/*
 * Copies the number of the arena's mission into the chosen one, if there is one, when the arena
 * starts.
 */
#include "ingame/modes/survival/MissionSurvivalModeController.h"

#include "data/state/GameDataManager.h"

REFLECT_COMPONENT(MissionSurvivalModeController, MapController, FIELDS(), METHODS())

void MissionSurvivalModeController::OnStart() {
    if (const auto& chosen = GameDataManager::getInstance()->m_CurSurvivalMission)
        chosen->m_Number = m_Mission->m_Number;
}
