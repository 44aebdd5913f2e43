/*
 * Builds a playable map in two stages. When a written plan is taken, the scenery, solid ground,
 * points, lessons and tips are made at once, and the zones, traps and items go into the mission,
 * also as text. ExtractMapData later builds the pieces, parses that text back and makes the zones,
 * traps and item boxes under one parent each. The mission, and the hero for the zones, must be set
 * by then. Each of those steps first removes what it made before, so it can run again.
 */
#include "ingame/map/MapController.h"

#include "enemies/waves/EnemyZoneController.h"
#include "enemies/waves/PosTrigger.h"
#include "enemies/waves/RespawnPoint.h"
#include "engine/core/Make.h"
#include "engine/figures/Ground.h"
#include "engine/figures/Scenery.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "heroes/run/PlatformController.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/pickups/ItemBoxController.h"
#include "ingame/traps/TrapController.h"
#include "weapons/damage/ShootableObjectController.h"

REFLECT_COMPONENT(MapController, Component, FIELDS(m_Plan, GEN_TRAP), METHODS())

namespace {

template <class T>
T* AddBox(const char* name, Vec2 place, Object& parent) { // that the hero can't miss
    // The offset of half the height puts the box's foot at the given place: at height 2 it reaches
    // from 2 to 14.
    constexpr Vec2 kSize{1, 12};
    Object* object = Object::Create(name, &parent);
    object->SetLocalPosition(place);
    auto* box = object->AddComponent<BoxCollider>();
    box->m_IsTrigger = true;
    box->m_Size = kSize;
    box->m_Offset = {0, kSize.y / 2};
    // Added last, when the collider is already in place.
    return object->AddComponent<T>();
}

void AddLessons(const LevelPlan& plan, Object& map) {
    if (plan.lessons.empty()) return;
    Object* lessons = Object::Create("Lessons", &map); // one parent, which is hidden from those who know it all
    for (const LevelPlan::Lesson& lesson : plan.lessons) {
        auto* trigger = AddBox<TutTrigger>("Lesson", lesson.at, *lessons);
        trigger->m_TutCode = lesson.code;
        trigger->m_TriggerPhase = lesson.phase;
        trigger->m_DelayTime = lesson.delay;
        trigger->m_IsLockControl = lesson.holdsHero;
        trigger->m_BeamsWithin = lesson.beamsWithin;
        trigger->CAN_LOOP = !lesson.isOnce;
        // After the fields above, so that it can go by them.
        trigger->HideIfKnown();
    }
}

void AddTips(const LevelPlan& plan, Object& map) {
    for (const LevelPlan::Tip& tip : plan.tips) {
        auto* trigger = AddBox<TipTrigger>("Tip", tip.at, map);
        trigger->m_TipCode = tip.code;
        trigger->m_TimeShow = tip.seconds;
        trigger->FORCE_SHOW = tip.isAlways;
    }
}

// Some kinds have no template of their own.
Text TemplateOf(TrapType type) {
    // Dart becomes "DartTrap", Keg shares "Spike", and a kind not listed, such as Chasm, goes by
    // its own name.
    switch (type) {
        case TrapType::Dart:
        case TrapType::Laser:
        case TrapType::Electric:
        case TrapType::FireThrower:
            return Text(EnumName(type)) + "Trap";
        case TrapType::AutoSpawnBomb:
        case TrapType::SnowBomb:
        case TrapType::Keg:
        case TrapType::MagmaPool:
            return "Spike";
        default:
            return Text(EnumName(type));
    }
}

// Needs m_ZoneNumber and m_ZoneData to be set. A locked third zone that is also the last becomes
// "Zone_3_Lock_LastZone".
std::string NameOf(const EnemyZoneController& zone) {
    const EnemyZoneModel& data = *zone.m_ZoneData;
    return "Zone_" + std::to_string(zone.m_ZoneNumber) +
           (data.m_ZoneType == EnemyZoneModel::ZoneType::LockScene ? "_Lock" : "") +
           (data.IS_LAST_ZONE ? "_LastZone" : "") + (data.IS_END_LESS ? "_Endless" : "");
}

}

// ---- the map as written

void MapController::OnCreate() {
    // Without a path the map waits for someone to call TakePlan.
    if (m_Plan.empty()) return;
    if (const auto plan = LevelPlan::Load(m_Plan))
        TakePlan(*plan);
    else
        Log::Error("There is no level " + m_Plan);
}

void MapController::TakePlan(const LevelPlan& plan) {
    // Kept because the pieces are built later, from its list and its look.
    m_Written = std::make_shared<LevelPlan>(plan);
    auto* scenery = Object::Create("Scenery", GetObject())->AddComponent<Scenery>();
    // A copy, so that taking out the layers leaves the plan's look as it was.
    figures::Level standing = plan.look;
    if (std::ranges::count(plan.pieces, "backdrop", &Piece::kind)) standing.layers.clear(); // that piece moves them
    scenery->Show(standing);
    // The blocks exist only after Show.
    for (GroundBlock* block : scenery->GetObject()->GetComponentsInChildren<GroundBlock>())
        PlatformController::MakeSolid(*block);

    auto* points = Object::Create("Points", GetObject())->AddComponent<PosTriggerManager>();
    for (const LevelPlan::Point& point : plan.points) {
        if (point.kind == LevelPlan::Point::Kind::Respawn)
            AddBox<RespawnPoint>("Respawn", point.at, *points->GetObject());
        else
            AddBox<PosTrigger>("Report", point.at, *points->GetObject());
    }
    // Once all points are children of the manager.
    points->UpdateListPos();

    AddLessons(plan, *GetObject());
    AddTips(plan, *GetObject());

    MissionModel& mission = GetMission();
    mission.m_ActId = plan.act;
    mission.m_Number = plan.number;
    mission.m_PlayType = plan.playType;
    mission.m_EvnType = plan.environment;
    mission.m_IsFixedCam = plan.hasFixedCamera;
    mission.m_ListZoneData = plan.zones;
    mission.m_ListTrapData = plan.traps;
    mission.m_ListItemsData = plan.items;
    // Comes after the lists and settings, since the text is made from them. ParseData reads the
    // level from this text, so a later change to the lists alone would not reach it.
    mission.m_EnemyData = mission.ConvertToJSON().Write();
}

// ---- the level from its data

bool MapController::ExtractMapData() {
    GeneratePieces();
    if (!ParseData()) return false;
    GenerateZones();
    return true;
}
// Hands over a copy of the text, so the source stays whole even if parsing writes to the mission's
// own member.
bool MapController::ParseData() { return GetMission().ParseData(Text(GetMission().m_EnemyData)); }

void MapController::GenerateZones() {
    GenerateEnemies();
    if (GEN_TRAP) GenerateTraps();
    GenarateItems();
}

// Creates the parent at first use and stores it through the reference; later calls find the same
// one.
Object& MapController::Parent(Ref<Object>& parent, const char* name) {
    if (!parent) parent = Object::Create(name, GetObject());
    return *parent;
}

// Not before now: the run's strength, which they take theirs from, depends on the hero.
void MapController::GeneratePieces() {
    // A map that took no plan has no pieces to build.
    if (!m_Written) return;
    Object& parent = Parent(m_PieceParent, "Pieces");
    MyUtils::RemoveAllChildrenObject(parent);
    for (const Piece& piece : m_Written->pieces) piece.Build(m_Written->look, parent);
}

void MapController::GenerateEnemies() {
    Object& parent = Parent(m_ZoneParent, "Zones");
    parent.SetActive(true);
    // Old zones go before the list is filled anew; otherwise a second run would double them.
    MyUtils::RemoveAllChildrenObject<EnemyZoneController>(&parent);
    m_ListZoneEnemy.clear();
    for (const auto& data : GetMission().m_ListZoneData) {
        const bool isLocked = data->m_ZoneType == EnemyZoneModel::ZoneType::LockScene;
        const Object* original = Resources::LoadTemplate(isLocked ? "LevelDesign/ZoneDesign/LockZone"
                                                                  : "LevelDesign/ZoneDesign/RunningZone");
        auto* zone = Make<EnemyZoneController>(original, &parent);
        zone->GetObject()->SetLocalPosition(data->m_Pos);
        // The zone works on its own copy, which leaves the mission's entry unchanged for another
        // run.
        zone->m_ZoneData = data->Clone();
        zone->m_MissionData = GetMission().Clone();
        zone->m_Hero = m_Hero;
        // Data, mission and hero have to be in place before the enemies are made.
        zone->GenEnemies();
        if (data->IS_LAST_ZONE) m_LastZone = zone;
        m_ListZoneEnemy.push_back(zone);
        // The size after the push, so numbering starts at 1; NameOf uses it next.
        zone->m_ZoneNumber = static_cast<int>(m_ListZoneEnemy.size());
        zone->GetObject()->SetName(NameOf(*zone));
    }
}

void MapController::GenerateTraps() {
    Object& parent = Parent(m_TrapParent, "Traps");
    MyUtils::RemoveAllChildrenObject<TrapController>(&parent);
    m_ListTrapController.clear();
    for (const auto& data : GetMission().m_ListTrapData) {
        const Object* original = GameUtils::LoadPrefabTrap(TemplateOf(data->m_TrapType));
        // A missing template costs just this trap; the others are still made.
        if (!original) {
            Log::Warning("Trap not found: " + std::string(EnumName(data->m_TrapType)));
            continue;
        }
        auto* trap = Make<TrapController>(original, &parent);
        // ApplyData reads m_TrapData, so the copy is set first.
        trap->m_TrapData = data->Clone();
        trap->ApplyData();
        m_ListTrapController.push_back(trap);
    }
}

void MapController::GenarateItems() {
    Object& parent = Parent(m_ItemParent, "Items");
    MyUtils::RemoveAllChildrenObject<ItemBoxController>(&parent);
    m_ListItemController.clear();
    // One template serves all items, so it is loaded once; without it each item is warned about
    // and skipped.
    auto* original = Resources::LoadTemplate<ItemBoxController>("LevelDesign/Items/ItemBox");
    for (const auto& data : GetMission().m_ListItemsData) {
        const std::string item(EnumName(data->m_ItemType));
        if (!original) {
            Log::Warning("Item not found: " + item);
            continue;
        }
        auto* box = Make<ItemBoxController>(original->GetObject(), &parent);
        // Given without the Clone that zones and traps get.
        box->m_ItemData = data;
        box->GetObject()->SetLocalPosition(data->m_Pos);
        box->GetObject()->SetName("Item_" + item);
        m_ListItemController.push_back(box);
    }
}

EnemyZoneController* MapController::FindLastZone() const {
    EnemyZoneController* last = nullptr;
    for (const auto& zone : m_ListZoneEnemy)
        if (!last || zone->Position().x >= last->Position().x) last = zone.Get();
    return last;
}

std::vector<Ref<ShootableObjectController>> MapController::GetListShootableObjectForHero() const {
    std::vector<Ref<ShootableObjectController>> all;
    // A parent not created yet is skipped. Zones are left out, so what stands below them isn't in
    // the result.
    for (const auto& parent : {m_TrapParent, m_ItemParent, m_PieceParent})
        if (parent)
            for (auto* object : parent->GetComponentsInChildren<ShootableObjectController>()) all.emplace_back(object);
    return all;
}
