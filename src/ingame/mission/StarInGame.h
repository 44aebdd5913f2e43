#pragma once
#include "data/models/ItemRewardModel.h"
#include "engine/core/Object.h"

class Label;
class Toggle;

// A quest in the list that is shown during a mission.
class StarInGame : public Component {
    COMPONENT(StarInGame)
public:
    enum class QuestState : std::int32_t { Able, Finish, Fail }; // open, won, lost

    Shared<ItemRewardModel> m_QuestData;
    Ref<Object> m_StarUnCheck;

    void SetQuestData(const ItemRewardModel& quest);
    void SetQuestState(QuestState state);

protected:
    void OnCreate() override { SetQuestState(QuestState::Able); }

private:
    QuestState m_State = QuestState::Able;
    Ref<Toggle> m_ToggleStar;
    Ref<Label> m_LbQuest;
    Ref<Object> m_StarCheck;
};
