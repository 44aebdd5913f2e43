/*
 * Shows one quest as a line of text and a star: SetQuestData fills the text, SetQuestState
 * switches the images.
 */
#include "ingame/mission/StarInGame.h"

#include "engine/ui/UI.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hub/results/MissionResultAnim.h"

REFLECT_COMPONENT(StarInGame, Component, FIELDS(m_ToggleStar, m_LbQuest, m_StarCheck, m_StarUnCheck), METHODS())

void StarInGame::SetQuestData(const ItemRewardModel& quest) {
    // A copy, so later changes to the caller's quest do not reach this one.
    m_QuestData = quest.Clone();
    const auto& [type, value] = std::tie(quest.m_RequirementType, quest.m_RequirementValue);
    // A quest's own description serves both as the language key and as the fallback text, with the
    // required value filled in. An empty one is replaced by text built from type and value.
    const Text& own = quest.m_RequirementDesc;
    m_LbQuest->SetText(own.empty() ? MissionResultAnim::GetRequirementString(type, value)
                                   : MyUtils::FillText(LanguageUtils::GetLocalizeString(own, own),
                                                       {MissionResultAnim::GetRequirementValue(type, value)}));
}

void StarInGame::SetQuestState(QuestState state) {
    m_State = state;
    m_ToggleStar->Set(state == QuestState::Finish);
    // An open quest shows neither image; the other states switch on just one.
    if (state == QuestState::Able) {
        m_StarCheck->SetActive(false);
        m_StarUnCheck->SetActive(false);
    } else {
        (state == QuestState::Finish ? m_StarCheck : m_StarUnCheck)->SetActive(true);
    }
}
