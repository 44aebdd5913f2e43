#pragma once
#include "data/models/MissionModel.h"
#include "enemies/waves/LevelData.h"
#include "framework/objects/Event.h"

class ColliderZoneController;
class EnemyGroupController;
class EnemyWaveController;
class GameCameraController;
class HeroController;
class ZombieController;
struct Spawning;

// A part of the map. When the hero comes in, it takes the camera, wakes those who wait there and plays its waves.
class EnemyZoneController : public Component {
    COMPONENT(EnemyZoneController)
public:
    bool CAN_START_FIRST_WAVE = true; // a boss keeps the waves back until it attacks
    int m_ZoneNumber = 0;             // in its map, from 1
    float m_DelaySpawnEnemies = 0.5f; // seconds from the hero's coming to the first wave
    Shared<EnemyZoneModel> m_ZoneData;
    Shared<MissionModel> m_MissionData;
    Ref<GameCameraController> m_CameraController;
    Ref<HeroController> m_Hero;
    std::vector<Ref<EnemyWaveController>> m_ListWave;
    std::vector<Ref<EnemyGroupController>> m_ListEnemiesAutoSpawn;
    std::vector<Ref<ZombieController>> m_ListZombies; // all that it has spawned
    Event<> m_OnFinish;
    Event<EnemyWaveController&> m_OnNextWave, m_OnFinishWave;
    float m_TimeWaitWave = 0.5f; // seconds from wave to wave
    bool IS_ACTIVE = false;      // the hero has come

    void GenEnemies(); // builds everything from m_ZoneData
    void OnHeroJoinZone();
    void OnHeroLeftZone();
    void ActiveAutoSpawnZombies();
    void StartFirstWave();
    void StartSpawnEnemies();

    bool HoldsCamera() const { return IsLocked() && !m_IsFinished; }
    Spawning SpawningHere(); // what all its enemies have in common
    void OnSpawnEnemy(ZombieController& enemy);
    void OnFinishWave(EnemyWaveController& wave);

protected:
    void OnCreate() override;

private:
    using ZoneType = EnemyZoneModel::ZoneType;

    void SetupCamProps();
    void SetupTrigger();
    void Activate();
    bool ShowTutorial();
    void TakeCamera();
    void GiveCameraBack();
    void NextWave();
    void FinishZone();
    bool IsLocked() const { return m_ZoneData->m_ZoneType == ZoneType::LockScene; }

    Shared<CameraProperty> m_LastCamProps; // before this zone took the camera
    Ref<Object> m_LastFollowTarget;
    int m_CurWaveIndex = -1;
    Ref<Object> m_WavesParent, m_EnemiesAutoSpawnParent;
    Ref<ColliderZoneController> m_TriggerZone;
    bool m_IsFinished = false;
};
