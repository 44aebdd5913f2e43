#include "enemies/waves/EnemyZoneController.h"

#include "data/facade/Texts.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/ColliderZoneController.h"
#include "enemies/waves/EnemyGroupController.h"
#include "enemies/waves/EnemyWaveController.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/tutorial/TutorialMgr.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/InGameManager.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(EnemyZoneController, Component,
                  FIELDS(m_DelaySpawnEnemies, m_WavesParent, m_EnemiesAutoSpawnParent, m_TriggerZone), METHODS())

static void LogStatus(const EnemyZoneController& zone, bool isFinish) {
    const Text mission = zone.m_MissionData ? zone.m_MissionData->GetMissionLogId() : "";
    HMGameLog::SetZoneStatus(mission, zone.m_ZoneNumber, zone.m_ZoneData->IS_LAST_ZONE, isFinish);
}

namespace {

constexpr float kLockedDamping = 0.3f;
constexpr float kFarBelow = -100; // the camera may go as low as it likes
constexpr float kRoomBesideView = 20;
constexpr float kNextTry = 0.2f; // seconds

HeroControlEventHandler* ControlsOf(const Ref<HeroController>& hero) {
    return hero ? hero->m_HeroControlEventHandler.Get() : nullptr;
}

}

// ---- building

void EnemyZoneController::OnCreate() {
    if (!m_CameraController) m_CameraController = Object::FindOfType<GameCameraController>();
    if (!m_TriggerZone) return Log::Warning("Khong co trigger: zone " + GetObject()->Name());
    m_TriggerZone->m_OnHeroJoinZone.Add(this, &EnemyZoneController::OnHeroJoinZone);
    m_TriggerZone->m_OnHeroLeftZone.Add(this, &EnemyZoneController::OnHeroLeftZone);
}

void EnemyZoneController::GenEnemies() {
    if (!m_Hero) m_Hero = Object::FindOfType<HeroController>();
    m_ListZombies.clear();
    m_ListWave.clear();
    m_ListEnemiesAutoSpawn.clear();
    MyUtils::RemoveAllChildrenObject(*m_WavesParent);
    MyUtils::RemoveAllChildrenObject(*m_EnemiesAutoSpawnParent);
    SetupTrigger();
    SetupCamProps();

    int number = 0;
    for (const auto& wave : m_ZoneData->m_ListWaveData) {
        wave->m_WaveNumber = ++number;
        m_ListWave.push_back(EnemyWaveController::Create(*wave, *this, *m_WavesParent));
    }
    for (const auto& group : m_ZoneData->m_ListEnemiesAutoSpawn) {
        if (!group->AUTO_SPAWN) continue;
        m_ListEnemiesAutoSpawn.push_back(EnemyGroupController::Create(*group, *this, *m_EnemiesAutoSpawnParent));
        m_ListEnemiesAutoSpawn.back()->StartSpawn();
    }
}

void EnemyZoneController::SetupTrigger() {
    if (m_TriggerZone) m_TriggerZone->SetArea(m_ZoneData->m_TriggerPos, m_ZoneData->m_TriggerH, m_ZoneData->m_TriggerV);
}

void EnemyZoneController::SetupCamProps() {
    CameraProperty& camera = *m_ZoneData->m_CamProps;
    camera.m_DeltaX = camera.m_DeltaY = 0;
    if (!m_ZoneData->m_RequireMinHeight) camera.m_MinHeight = kFarBelow;
    if (m_ZoneData->m_ZoneType == ZoneType::MoveAll) camera.m_CanMoveBack = true;
    if (m_ZoneData->m_ZoneType == ZoneType::MoveRight || IsLocked()) camera.m_CanMoveBack = false;
    if (IsLocked()) camera.m_Damping = kLockedDamping;
}

// ---- the hero comes

void EnemyZoneController::OnHeroJoinZone() {
    if (m_Hero && m_Hero->IsDead()) return; // his body flew on; after a revive he comes anew
    if (IS_ACTIVE && !m_ZoneData->KEEP_CAM_PROPS) return;
    LogStatus(*this, /*isFinish*/ false);
    if (m_ZoneData->IS_LAST_ZONE && m_ZoneData->m_ZoneType == ZoneType::TriggerFinish) return FinishZone();
    TakeCamera();
    if (!IS_ACTIVE) Activate();
}

void EnemyZoneController::OnHeroLeftZone() {
    if (auto* controls = ControlsOf(m_Hero)) controls->HideGoArrow();
}

void EnemyZoneController::Activate() {
    IS_ACTIVE = true;
    if (auto* controls = ControlsOf(m_Hero)) controls->HideGoArrow();
    if (m_Hero) m_Hero->m_CurZone = this;
    if (!ShowTutorial()) StartSpawnEnemies();
}

bool EnemyZoneController::ShowTutorial() {
    const auto tutorial = DBHelper::GetTutorialByNameCode(m_ZoneData->m_TutNameCode);
    if (!tutorial || (!tutorial->repeat && TutorialMgr::IsTutorialOpened(tutorial->name_code))) return false;
    const auto goOn = [zone = Ref<EnemyZoneController>(this)] {
        InGameManager::ResumeGame(0);
        if (zone) zone->StartSpawnEnemies();
    };
    return TutorialMgr::ShowTutorial(
        m_ZoneData->m_TutNameCode, [] { InGameManager::PauseGame(); }, goOn, true);
}

// ---- the camera

void EnemyZoneController::TakeCamera() {
    if (m_ZoneData->DONT_UPDATE_CAM || !m_CameraController || (IsLocked() && m_IsFinished)) return;
    GameCameraController& camera = *m_CameraController;
    if (!m_LastCamProps) {
        m_LastCamProps = camera.m_CamProps->Clone();
        m_LastFollowTarget = camera.m_TargetFollow;
    }
    camera.SetCameraProperties(*m_ZoneData->m_CamProps);
    if (!IsLocked()) return;
    camera.StartFollow(GetObject());
    camera.SetCanMoveBack(true);
    camera.ShowWall(true);
    if (m_MissionData && m_MissionData->m_PlayType == PlayType::JetRace) camera.SetupCameraProps();
}

void EnemyZoneController::GiveCameraBack() {
    if (!m_CameraController || !m_LastCamProps) return;
    GameCameraController& camera = *m_CameraController;
    camera.StopLock();
    if (m_ZoneData->m_RequireMinHeight) m_LastCamProps->m_MinHeight = m_ZoneData->m_CamProps->m_MinHeight;
    camera.StartFollow(m_LastFollowTarget.Get());
    camera.SetCameraProperties(*m_LastCamProps);
}

// ---- enemies

void EnemyZoneController::ActiveAutoSpawnZombies() {
    const auto zombies = m_ListZombies;
    for (const auto& zombie : zombies)
        if (zombie && !zombie->IsDead()) zombie->DoActive();
}

Spawning EnemyZoneController::SpawningHere() {
    const float reach = m_ZoneData->m_CamProps->m_CameraWidth / 2 + kRoomBesideView;
    return {.m_Hero = m_Hero,
            .m_CurZone = this,
            .m_MinPosX = Position().x - reach,
            .m_MaxPosX = Position().x + reach,
            .m_PlayType = m_MissionData ? m_MissionData->m_PlayType : PlayType::Normal,
            .CAN_ATTACK_OVER_SCREEN = IsLocked()};
}

void EnemyZoneController::OnSpawnEnemy(ZombieController& enemy) {
    if (m_Hero) m_Hero->Aim().AddEnemyToList(&enemy);
    m_ListZombies.push_back(&enemy);

    const bool isWaiting = enemy.Spawned().IS_AUTO_SPAWN && !enemy.Spawned().ACTIVE_WITH_ZONE;
    const bool isStrike = GameDataManager::getInstance()->m_GameMode == GameMode::Strike;
    if (isStrike && isWaiting && InGameManager::getInstance()->CAN_SPAWN_ENEMY) enemy.DoActive();
}

// ---- waves

void EnemyZoneController::StartSpawnEnemies() {
    ActiveAutoSpawnZombies();
    StartFirstWave();
}

void EnemyZoneController::StartFirstWave() {
    if (!CAN_START_FIRST_WAVE) return;
    m_CurWaveIndex = -1;
    CallLater(&EnemyZoneController::NextWave, m_DelaySpawnEnemies);
}

void EnemyZoneController::NextWave() {
    if (!InGameManager::getInstance()->CAN_SPAWN_ENEMY) {
        // The hero may come before the mission starts. Once waves have come, this is its end.
        if (m_CurWaveIndex < 0) CallLater(&EnemyZoneController::NextWave, kNextTry);
        return;
    }
    m_CurWaveIndex++;
    if (m_CurWaveIndex >= static_cast<int>(m_ListWave.size())) {
        if (!m_ZoneData->IS_END_LESS) return FinishZone();
        m_CurWaveIndex = 0;
        if (m_ListWave.empty()) return;
    }
    const auto wave = m_ListWave[static_cast<std::size_t>(m_CurWaveIndex)];
    if (!wave) return CallLater(&EnemyZoneController::NextWave, m_TimeWaitWave);
    wave->StartSpawn();
    m_OnNextWave(*wave);
}

void EnemyZoneController::OnFinishWave(EnemyWaveController& wave) {
    m_OnFinishWave(wave);
    CallLater(&EnemyZoneController::NextWave, m_TimeWaitWave);
}

void EnemyZoneController::FinishZone() {
    if (m_IsFinished) return;
    m_IsFinished = true;
    const bool opensTheWay = IsLocked() && !m_ZoneData->IS_LAST_ZONE;
    if (opensTheWay) GiveCameraBack();
    m_OnFinish();
    if (auto* controls = ControlsOf(m_Hero); controls && opensTheWay)
        controls->ShowGoArrow(static_cast<GoDirect>(m_ZoneData->m_NextMoveDirect));
    LogStatus(*this, /*isFinish*/ true);
}
