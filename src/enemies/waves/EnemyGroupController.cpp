#include "enemies/waves/EnemyGroupController.h"

#include "data/models/EnemyKinds.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "enemies/waves/EnemyWaveController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/pool/Pool.h"
#include "framework/assets/TemplateLoaders.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(EnemyGroupController, Component, FIELDS(), METHODS())

namespace {

EnemyClass ForHardMissions(EnemyClass kind) {
    switch (kind) {
        case EnemyClass::Chaser:
            return EnemyClass::ChaserB;
        case EnemyClass::Thrower:
            return EnemyClass::Bouncer;
        case EnemyClass::Gunner:
            return EnemyClass::GunnerB;
        default:
            return kind;
    }
}

bool IsHardStory() {
    const GameDataManager& play = *GameDataManager::getInstance();
    return play.m_GameMode == GameMode::StoryMode && play.m_Difficulty == MissionDifficulty::Hard;
}

// Few groups have a template of their own.
Object* MakeGroup(const EnemyGroupModel& data, Object& parent) {
    const bool isBoss = data.m_BossClass != BossClass::None;
    const Object* original =
        isBoss ? GameUtils::LoadPrefabBossGroup(data.m_BossClass) : GameUtils::LoadPrefabEnemyGroup(data.m_EnemyClass);
    return original ? Object::Instantiate(*original, &parent) : Object::Create("Group", &parent);
}

}

EnemyGroupController* EnemyGroupController::Create(const EnemyGroupModel& data, EnemyZoneController& zone,
                                                   Object& parent) {
    Object* object = MakeGroup(data, parent);
    object->SetLocalPosition(data.m_PositionSpawn);
    auto* group = object->GetOrAddComponent<EnemyGroupController>();
    group->m_EnemyGroupData = data.Clone();
    group->m_CurZone = &zone;
    group->LoadEnemy();
    return group;
}

void EnemyGroupController::LoadEnemy() {
    EnemyGroupModel& data = *m_EnemyGroupData;
    if (IsHardStory()) data.m_EnemyClass = ForHardMissions(data.m_EnemyClass);
    m_Original = GamePrefabManager::getInstance()->GetPrefabEnemy(data.m_EnemyClass, data.m_BossClass);
}

void EnemyGroupController::StartSpawn() {
    const EnemyGroupModel& data = *m_EnemyGroupData;
    for (int i = 0; i < data.m_NumberEnemy; i++)
        SpawnEnemy(data.m_DelayTime + data.m_DeltaTime * static_cast<float>(i), i == data.m_NumberEnemy - 1);
}

void EnemyGroupController::SpawnEnemy(float delay, bool isLastOfGroup) {
    const EnemyGroupModel& data = *m_EnemyGroupData;
    if (!m_Original || (!InGameManager::getInstance()->CAN_SPAWN_ENEMY && !data.AUTO_SPAWN)) return;
    auto* enemy = Pool::Spawn(m_Original);
    enemy->SetPosition(Position());
    Spawning spawning = m_CurZone->SpawningHere();
    spawning.m_Delay = delay;
    spawning.m_Direct = data.m_Direct;
    spawning.m_ScaleHP = data.m_ScaleHP;
    spawning.m_CustomRange = data.m_CustomRange;
    spawning.m_IsLastOfWave = isLastOfGroup;
    spawning.IS_AUTO_SPAWN = data.AUTO_SPAWN;
    spawning.ACTIVE_WITH_ZONE = data.ACTIVE_WITH_ZONE;
    spawning.NEED_WARNING = data.NEED_WARNING;
    enemy->DoAppear(spawning);
    enemy->m_OnDie.Add(this, &EnemyGroupController::OnZombieDie);
    if (m_Subwave) m_Subwave->OnSpawnEnemy(*enemy);
    m_CurZone->OnSpawnEnemy(*enemy);
}

void EnemyGroupController::OnZombieDie(ZombieController* enemy) {
    if (m_Subwave) m_Subwave->OnZombieDie(*enemy);
}
