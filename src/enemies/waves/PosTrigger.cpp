#include "enemies/waves/PosTrigger.h"

#include "data/state/GameDataManager.h"
#include "engine/physics/Collider.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/objects/GameTag.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(PosTrigger, Component, FIELDS(m_Number), METHODS())
REFLECT_COMPONENT(PosTriggerManager, Component, FIELDS(), METHODS())

void PosTrigger::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO) return;
    const GameDataManager& play = *GameDataManager::getInstance();
    const bool isStory = play.m_GameMode == GameMode::StoryMode;
    const auto mission = play.GetCurMission();
    HMGameLog::EventData data;
    data["pos_id"] = m_Number;
    data["x"] = Position().x;
    data["y"] = Position().y;
    data["game_mode"] = Text(EnumName(play.m_GameMode));
    if (isStory) data["difficulty"] = Text(EnumName(play.m_Difficulty));
    if (play.m_CurAct) data["act"] = play.m_CurAct->m_Number;
    if (mission) data["number"] = mission->m_Number;
    HMGameLog::LogEvent(HMGameLogCode::event_reach_pos, data);
    SetActive(false);
}

void PosTriggerManager::UpdateListPos() {
    m_ListPos.clear();
    for (PosTrigger* point : GetObject()->GetComponentsInChildren<PosTrigger>()) m_ListPos.push_back(point);
    std::stable_sort(m_ListPos.begin(), m_ListPos.end(),
                     [](const auto& a, const auto& b) { return a->Position().x < b->Position().x; });
    int number = 0;
    for (const auto& point : m_ListPos) {
        point->m_Number = ++number;
        point->GetObject()->SetName("PosTrigger_" + std::to_string(number));
    }
}
