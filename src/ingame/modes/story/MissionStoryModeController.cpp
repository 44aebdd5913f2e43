/*
 * Keeps act and mission numbers in step with the map played: TakePlan puts the plan's act into the
 * map's mission, and OnStart passes both numbers on to the current selection.
 */
#include "ingame/modes/story/MissionStoryModeController.h"

#include "data/state/GameDataManager.h"
#include "ingame/map/LevelPlan.h"

REFLECT_COMPONENT(MissionStoryModeController, MapController, FIELDS(), METHODS())

void MissionStoryModeController::TakePlan(const LevelPlan& plan) {
    MapController::TakePlan(plan);
    m_Mission->m_Act->m_Number = plan.act;
}

// A map may also be played without the screens that choose one.
void MissionStoryModeController::OnStart() {
    const GameDataManager& play = *GameDataManager::getInstance();
    // Act and mission are checked separately, as either may be unset.
    if (play.m_CurAct) play.m_CurAct->m_Number = m_Mission->m_Act->m_Number;
    if (play.m_CurMission) play.m_CurMission->m_Number = m_Mission->m_Number;
}
