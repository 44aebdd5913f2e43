#pragma once
#include "data/models/MissionModel.h"

class EnemyZoneController;
class HeroController;
class ItemBoxController;
class ShootableObjectController;
class TrapController;
struct LevelPlan;

// The root of a map. It brings the ground and the level's data; once it has been given a mission and a hero, it builds
// the zones, traps and item boxes from them.
class MapController : public Component {
    COMPONENT(MapController)
public:
    Text m_Plan; // the level as written, below assets/
    Ref<EnemyZoneController> m_LastZone;
    Ref<HeroController> m_Hero;
    std::vector<Ref<EnemyZoneController>> m_ListZoneEnemy;
    std::vector<Ref<ItemBoxController>> m_ListItemController;

    virtual MissionModel& GetMission() = 0;
    virtual void TakePlan(const LevelPlan& plan); // once; by itself where m_Plan names one
    bool ExtractMapData();                        // false: the data has no level, and all stays as it is
    bool ParseData();
    void GenerateZones();
    EnemyZoneController* FindLastZone() const; // the rightmost
    std::vector<Ref<ShootableObjectController>> GetListShootableObjectForHero() const;

protected:
    void OnCreate() override;

private:
    void GeneratePieces();
    void GenerateEnemies();
    void GenerateTraps();
    void GenarateItems();
    Object& Parent(Ref<Object>& parent, const char* name);

    bool GEN_TRAP = true; // else the traps are part of the template
    Ref<Object> m_ZoneParent, m_TrapParent, m_ItemParent, m_PieceParent;
    std::vector<Ref<TrapController>> m_ListTrapController;
    std::shared_ptr<const LevelPlan> m_Written;
};
