#include "ingame/mission/StarInGame.h"

#include "engine/ui/UI.h"
#include "framework/text/LanguageUtils.h"
#include "hub/results/MissionResultAnim.h"

REFLECT_COMPONENT(StarInGame, Component, FIELDS(m_ToggleStar, m_LbQuest, m_StarCheck, m_StarUnCheck), METHODS())

void StarInGame::SetQuestData(const ItemRewardModel& quest) {
    m_QuestData = quest.Clone();
    const Text worded = MissionResultAnim::GetRequirementString(quest.m_RequirementType, quest.m_RequirementValue);
    const Text& described = quest.m_RequirementDesc; // for the kinds that have no words of their own
    m_LbQuest->SetText(worded != quest.m_RequirementType ? worded
                                                         : LanguageUtils::GetLocalizeString(described, described));
}

void StarInGame::SetQuestState(QuestState state) {
    m_State = state;
    m_ToggleStar->Set(state == QuestState::Finish);
    if (state == QuestState::Able) {
        m_StarCheck->SetActive(false);
        m_StarUnCheck->SetActive(false);
    } else {
        (state == QuestState::Finish ? m_StarCheck : m_StarUnCheck)->SetActive(true);
    }
}
