#pragma once
#include "ingame/modes/SceneSideMode.h"

// What strike and survival share: one arena, whose only zone never ends by itself.
class SceneRotatingMode : public SceneSideMode {
    COMPONENT(SceneRotatingMode)
protected:
    // The controller of the mission's map, or of the first one; none when the load has failed.
    template <class Controller, class Mission>
    Controller* BuildMap(Object* (*load)(int number), Mission& mission, const Text& name) {
        const Object* original = load(mission.m_Number);
        const Object* placed = PlaceMap(original ? original : load(1));
        if (!placed) return nullptr;
        auto* map = placed->GetComponent<Controller>();
        m_LocalZoneData = map->m_Mission->m_EnemyData;
        TakeSettings(mission, *map->m_Mission);
        map->m_Mission = mission.Clone();
        map->m_Mission->m_EnemyData = ChooseLevel(mission);
        m_CurMission = mission.Clone();
        LoadHero();
        return ExtractMapData(*map, name) ? map : nullptr;
    }
    virtual Text ChooseLevel(const MissionModel& mission) const = 0; // the map's own follows if this one is broken

    void ShowBanner(const char* mode); // with the mission's name
    void CompleteAfter(float seconds) { CallLater(&SceneRotatingMode::CompleteNow, seconds); }
    int PlayedClass() const;

private:
    bool ExtractMapData(MapController& map, const Text& name);
    void CompleteNow() { DoMissionComplete(); }
};
