#include "enemies/waves/EnemyWaveController.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "enemies/waves/EnemyGroupController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(EnemyWaveController, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(EnemySubwaveController, Component, FIELDS(), METHODS())

namespace {

constexpr float kFirstLookAtRest = 8, kNextLookAtRest = 3; // seconds

bool CanSpawn() { return InGameManager::getInstance()->CAN_SPAWN_ENEMY; }

}

// ---- wave

EnemyWaveController* EnemyWaveController::Create(const EnemyWaveModel& data, EnemyZoneController& zone,
                                                 Object& parent) {
    auto* wave =
        Object::Create("Wave_" + std::to_string(data.m_WaveNumber), &parent)->AddComponent<EnemyWaveController>();
    wave->m_EnemyWaveData = data.Clone();
    wave->m_CurZone = &zone;
    int number = 0;
    for (const auto& subwave : data.m_ListSubwaveData) {
        subwave->m_SubWaveNumber = ++number;
        wave->m_ListSubwave.push_back(EnemySubwaveController::Create(*subwave, *wave));
    }
    return wave;
}

void EnemyWaveController::StartSpawn() {
    m_CurSubwaveIndex = -1;
    NextSubwave();
}

void EnemyWaveController::NextSubwave() {
    if (!CanSpawn()) return;
    m_CurSubwaveIndex++;
    if (m_CurSubwaveIndex >= static_cast<int>(m_ListSubwave.size())) return m_CurZone->OnFinishWave(*this);
    const auto& next = m_ListSubwave[static_cast<std::size_t>(m_CurSubwaveIndex)];
    if (!next) return NextSubwave();
    CallLater(&EnemyWaveController::StartSubwave, next->m_EnemySubwaveData->m_DelayTime);
}

void EnemyWaveController::StartSubwave() { m_ListSubwave[static_cast<std::size_t>(m_CurSubwaveIndex)]->StartSpawn(); }

// ---- subwave

EnemySubwaveController* EnemySubwaveController::Create(const EnemySubwaveModel& data, EnemyWaveController& wave) {
    Object* object = Object::Create("Subwave_" + std::to_string(data.m_SubWaveNumber), wave.GetObject());
    auto* subwave = object->AddComponent<EnemySubwaveController>();
    subwave->m_EnemySubwaveData = data.Clone();
    subwave->m_Wave = &wave;
    subwave->m_CurZone = wave.m_CurZone;
    for (const auto& group : data.m_ListGroupData) {
        subwave->m_ListGroupZombie.push_back(EnemyGroupController::Create(*group, *wave.m_CurZone, *object));
        subwave->m_ListGroupZombie.back()->m_Subwave = subwave;
    }
    return subwave;
}

void EnemySubwaveController::StartSpawn() {
    if (!CanSpawn() || (m_IsFinish && !m_CurZone->m_ZoneData->IS_END_LESS)) return;
    m_IsFinish = false;
    m_CountZombieDie = m_TotalEnemiesSpawn = 0;
    std::erase_if(m_ListGroupZombie, [](const auto& group) { return !group; });
    for (const auto& group : m_ListGroupZombie) {
        m_TotalEnemiesSpawn += group->m_EnemyGroupData->m_NumberEnemy;
        if (!group->HasEnemy()) m_CountZombieDie += group->m_EnemyGroupData->m_NumberEnemy; // or it would never end
    }
    if (m_CountZombieDie > 0 && CheckFinish()) return Finish();
    for (const auto& group : m_ListGroupZombie) group->StartSpawn();
    CancelCalls(&EnemySubwaveController::CheckNextWaveForEndless);
    CallLater(&EnemySubwaveController::CheckNextWaveForEndless, kFirstLookAtRest);
}

void EnemySubwaveController::OnSpawnEnemy(ZombieController& enemy) { m_ListZombieLive.push_back(&enemy); }

void EnemySubwaveController::OnZombieDie(ZombieController& enemy) {
    m_CountZombieDie++;
    std::erase_if(m_ListZombieLive, [&](const Ref<ZombieController>& one) {
        return !one || one == &enemy || one->IsDead() || !one->GetObject()->IsActiveInTree();
    });
    if (CheckFinish()) Finish();
}

void EnemySubwaveController::Finish() {
    if (m_IsFinish) return;
    m_IsFinish = true;
    m_CountZombieDie = 0;
    if (!m_CurZone->m_ZoneData->IS_END_LESS) m_ListGroupZombie.clear();
    m_ListZombieLive.clear();
    m_Wave->NextSubwave();
}

// A story's endless zone doesn't wait for the last one, who may be hiding.
void EnemySubwaveController::CheckNextWaveForEndless() {
    const bool isEndlessStory =
        m_CurZone->m_ZoneData->IS_END_LESS && GameDataManager::getInstance()->m_GameMode == GameMode::StoryMode;
    if (m_IsFinish || !isEndlessStory) return;
    if (m_TotalEnemiesSpawn > 0 && m_CountZombieDie >= m_TotalEnemiesSpawn - 1) return Finish();
    CallLater(&EnemySubwaveController::CheckNextWaveForEndless, kNextLookAtRest);
}
