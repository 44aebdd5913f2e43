#include "ingame/modes/strike/MissionStrikeModeController.h"

#include "data/state/GameDataManager.h"
#include "engine/physics/Physics.h"
#include "ingame/map/LevelPlan.h"

REFLECT_COMPONENT(MissionStrikeModeController, MapController, FIELDS(), METHODS())

// The view ends where the wall stands. A hero stops earlier, where he is seen whole.
static Object* AddWall(const char* name, float x, float outwards, Object& map) {
    constexpr Vec2 kSize{4, 80};
    constexpr float kHeroStopsBefore = 0.5f;
    Object* wall = Object::Create(name, &map);
    wall->SetLocalPosition({x, 0});
    for (const auto& [layer, before] : {std::pair("HeroWall", kHeroStopsBefore), std::pair("EnemyWall", 0.0f)}) {
        Object* side = Object::Create(layer, wall);
        side->SetLocalPosition({outwards * (kSize.x / 2 - before), 0});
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
