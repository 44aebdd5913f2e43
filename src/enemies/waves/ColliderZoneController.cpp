#include "enemies/waves/ColliderZoneController.h"

#include "data/state/GameDataManager.h"
#include "engine/physics/Physics.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(ColliderZoneController, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(PosTrigger, Component, FIELDS(m_Number), METHODS())
REFLECT_COMPONENT(PosTriggerManager, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(RespawnPoint, Component, FIELDS(), METHODS())

// ---- a zone's entrance

void ColliderZoneController::SetArea(Vec2 center, float halfWidth, float halfHeight) {
    GetObject()->SetLocalPosition(center);
    auto* box = GetObject()->GetOrAddComponent<BoxCollider>();
    box->m_IsTrigger = true;
    box->m_Size = {2 * halfWidth, 2 * halfHeight};
}

void ColliderZoneController::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) m_OnHeroJoinZone();
}
void ColliderZoneController::OnTriggerExit(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::HERO_HITBOX) m_OnHeroLeftZone();
}

// ---- points on the way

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

// ---- checkpoints

void RespawnPoint::OnCreate() { GetObject()->SetLayer(Layers::Index(GameTag::HERO_WALL)); }

void RespawnPoint::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO || !other.m_IsTrigger) return;
    if (auto* hero = other.GetComponent<HeroController>()) hero->Legs().SetRespawnPos(Position(), /*isForced*/ true);
}
