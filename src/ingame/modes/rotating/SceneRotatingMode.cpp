#include "ingame/modes/rotating/SceneRotatingMode.h"

#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/body/HeroController.h"
#include "ingame/map/MapController.h"

REFLECT_COMPONENT(SceneRotatingMode, InGameBase, FIELDS(), METHODS())

namespace {
constexpr float kBetweenWaves = 1.5f;
constexpr float kWinShown = 1, kBossWinShown = 2.5f, kZoom = 1.2f, kZoomShown = 1;
}

bool SceneRotatingMode::ExtractMapData(MapController& map, const Text& name) {
    map.m_Hero = m_Hero;
    const bool isBuilt = map.ExtractMapData();
    map.GetObject()->SetName(name + "_" + std::to_string(m_CurMission->m_Number) + (isBuilt ? "_TRUE" : ""));
    if (!isBuilt) {
        map.GetMission().m_EnemyData = m_LocalZoneData;
        if (map.ParseData()) map.GenerateZones();
    }
    FindLastZone(map);
    if (!m_LastZoneController) {
        FailToLoadMap();
        return false;
    }
    m_LastZoneController->m_ZoneData->IS_END_LESS = true;
    m_LastZoneController->m_TimeWaitWave = kBetweenWaves;
    m_Hero->m_ListShootableObjectControl = map.GetListShootableObjectForHero();
    return true;
}

void SceneRotatingMode::OnLoadMapFinish() {
    SoundConfig::PlayMusicInGame();
    m_IsFixedCam = m_CurMission->m_IsFixedCam;
    InGameBase::OnLoadMapFinish();
}

void SceneRotatingMode::ShowBanner(const char* mode) {
    CancelCalls(&InGameBase::ShowAnimStartMission);
    m_LbMissionName->SetText(
        LanguageUtils::Caption(mode + ("_" + std::to_string(m_CurMission->m_MissionId)) + "_name"));
    m_AnimStartMission->SetActive(true);
    m_AnimStartMission->PlayOnce(mode);
}

int SceneRotatingMode::PlayedClass() const { return static_cast<int>(m_Hero->m_HeroData->m_HeroClass); }

bool SceneRotatingMode::DoMissionComplete() {
    CancelCalls(&SceneRotatingMode::CompleteNow);
    if (!InGameBase::DoMissionComplete()) return false;
    StartRoutine(IOnMissionComplete());
    return true;
}

Routine SceneRotatingMode::IOnMissionComplete() {
    m_Hero->DoWin();
    co_await Seconds(m_Hero->m_Boss ? kBossWinShown : kWinShown);
    m_CameraController->ZoomCamera(kZoom);
    co_await Seconds(kZoomShown);
    SoundConfig::PlaySoundMissionComplete();
    ShowMissionCompelete();
}
