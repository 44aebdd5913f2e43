#pragma once
#include "enemies/waves/LevelData.h"

class EnemyGroupController;
class EnemySubwaveController;
class EnemyZoneController;
class ZombieController;

// Plays its subwaves one after the other.
class EnemyWaveController : public Component {
    COMPONENT(EnemyWaveController)
public:
    Shared<EnemyWaveModel> m_EnemyWaveData;
    std::vector<Ref<EnemySubwaveController>> m_ListSubwave;
    Ref<EnemyZoneController> m_CurZone;

    static EnemyWaveController* Create(const EnemyWaveModel& data, EnemyZoneController& zone, Object& parent);
    void StartSpawn();
    void NextSubwave();

private:
    void StartSubwave();

    int m_CurSubwaveIndex = -1;
};

// Releases its groups together, and is cleared when as many have died as it released.
class EnemySubwaveController : public Component {
    COMPONENT(EnemySubwaveController)
public:
    Shared<EnemySubwaveModel> m_EnemySubwaveData;
    std::vector<Ref<EnemyGroupController>> m_ListGroupZombie;
    Ref<EnemyWaveController> m_Wave;
    Ref<EnemyZoneController> m_CurZone;

    static EnemySubwaveController* Create(const EnemySubwaveModel& data, EnemyWaveController& wave);
    void StartSpawn();
    void OnSpawnEnemy(ZombieController& enemy);
    void OnZombieDie(ZombieController& enemy);

private:
    bool CheckFinish() const { return m_CountZombieDie >= m_TotalEnemiesSpawn; }
    void Finish();
    void CheckNextWaveForEndless();

    int m_TotalEnemiesSpawn = 0, m_CountZombieDie = 0; // since it last started
    bool m_IsFinish = false;
    std::vector<Ref<ZombieController>> m_ListZombieLive;
};
