#pragma once
#include "enemies/waves/LevelData.h"

class EnemySubwaveController;
class EnemyZoneController;
class ZombieController;

// Brings so many enemies of one kind to its place.
class EnemyGroupController : public Component {
    COMPONENT(EnemyGroupController)
public:
    Shared<EnemyGroupModel> m_EnemyGroupData;
    Ref<EnemyZoneController> m_CurZone;
    Ref<EnemySubwaveController> m_Subwave; // none: its enemies came with the map

    static EnemyGroupController* Create(const EnemyGroupModel& data, EnemyZoneController& zone, Object& parent);
    bool HasEnemy() const { return static_cast<bool>(m_Original); } // there is a template of its kind
    void StartSpawn();                                              // all at once; they appear one after the other

private:
    void LoadEnemy();
    void SpawnEnemy(float delay, bool isLastOfGroup);
    void OnZombieDie(ZombieController* enemy);

    Ref<ZombieController> m_Original; // none: there is no such enemy
};
