/*
 * Prepares the single arena of a rotating mode and shows its banner. BuildMap in the header places
 * the map, swaps in the chosen level and loads the hero, then ExtractMapData builds the zones,
 * falls back if needed and makes the last one endless.
 */
#include "ingame/modes/rotating/SceneRotatingMode.h"

#include "enemies/body/ZombieController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "ingame/map/MapController.h"

REFLECT_COMPONENT(SceneRotatingMode, SceneSideMode, FIELDS(), METHODS())

static constexpr float kBetweenWaves = 1.5f;

bool SceneRotatingMode::ExtractMapData(MapController& map, const Text& name) {
    map.m_Hero = m_Hero;
    const bool isBuilt = map.ExtractMapData();
    map.GetObject()->SetName(name + "_" + std::to_string(m_CurMission->m_Number) + (isBuilt ? "_TRUE" : ""));
    // The chosen level gave no zones, so the map's own data, which BuildMap saved before
    // overwriting it, is parsed instead.
    if (!isBuilt) {
        map.GetMission().m_EnemyData = m_LocalZoneData;
        if (map.ParseData()) map.GenerateZones();
    }
    // Searched after the fallback, so zones from either source are found.
    FindLastZone(map);
    if (!m_LastZoneController) {
        FailToLoadMap();
        return false;
    }
    m_LastZoneController->m_ZoneData->IS_END_LESS = true;
    m_LastZoneController->m_TimeWaitWave = kBetweenWaves;
    m_Hero->Aim().SetShootableObjects(map.GetListShootableObjectForHero());
    return true;
}

void SceneRotatingMode::ShowBanner(const char* mode) {
    // Drops the base's pending start animation, so that it does not play over this banner.
    CancelCalls(&InGameBase::ShowAnimStartMission);
    // For mode "strike" and mission 4 the caption key is "strike_4_name".
    m_LbMissionName->SetText(
        LanguageUtils::Caption(mode + ("_" + std::to_string(m_CurMission->m_MissionId)) + "_name"));
    m_AnimStartMission->SetActive(true);
    m_AnimStartMission->PlayOnce(mode);
}

int SceneRotatingMode::PlayedClass() const { return static_cast<int>(m_Hero->m_HeroData->m_HeroClass); }
