#include "ingame/modes/strike/MissionStrikeModeController.h"

#include "data/state/GameDataManager.h"
#include "engine/physics/Physics.h"
#include "ingame/map/LevelPlan.h"

REFLECT_COMPONENT(MissionStrikeModeController, MapController, FIELDS(), METHODS())

static Object* AddWall(const char* name, float x, float outwards, Object& map) {
    constexpr Vec2 kSize{4, 80};
    Object* wall = Object::Create(name, &map);
    wall->SetLocalPosition({x, 0});
    for (const char* layer : {"HeroWall", "EnemyWall"}) {
        Object* side = Object::Create(layer, wall);
        side->SetLocalPosition({outwards * kSize.x / 2, 0});
        side->SetLayer(Layers::Index(layer));
        side->SetTag(layer);
        side->AddComponent<BoxCollider>()->m_Size = kSize;
    }
    return wall;
}

void MissionStrikeModeController::TakePlan(const LevelPlan& plan) {
    MapController::TakePlan(plan);
    if (!plan.walls) return;
    m_WallLeft = AddWall("WallLeft", plan.walls->first, -1, *GetObject());
    m_WallRight = AddWall("WallRight", plan.walls->second, 1, *GetObject());
}

void MissionStrikeModeController::OnStart() {
    if (const auto& chosen = GameDataManager::getInstance()->m_CurStrikeMission) chosen->m_Number = m_Mission->m_Number;
}
