/*
 * Shows one quest as a star, with its requirement as text and its state as a toggle and marks.
 */
#include "ingame/StarInGame.h"

#include "engine/ui/UI.h"
#include "hub/MissionResultAnim.h"

REFLECT_COMPONENT(StarInGame, Component, FIELDS(m_ToggleStar, m_LbQuest, m_StarCheck, m_StarUnCheck), METHODS())

void StarInGame::SetQuestData(const ItemRewardModel& quest) {
    // Keeps its own copy, apart from the caller's quest.
    m_QuestData = quest.Clone();
    m_LbQuest->SetText(MissionResultAnim::GetRequirementString(quest.m_RequirementType, quest.m_RequirementValue));
}

void StarInGame::SetQuestState(QuestState state) {
    m_State = state;
    // Only Finish turns the toggle on. Able shows neither mark.
    m_ToggleStar->Set(state == QuestState::Finish);
    if (state == QuestState::Able) {
        m_StarCheck->SetActive(false);
        m_StarUnCheck->SetActive(false);
    } else {
        (state == QuestState::Finish ? m_StarCheck : m_StarUnCheck)->SetActive(true);
    }
}
