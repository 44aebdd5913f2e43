#include "bosses/kit/BossController.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(BossController, ZombieController, FIELDS(), METHODS())

namespace {
constexpr int kOrder = 103, kDeadOrder = 99;
}

void BossController::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = IsDead() ? kDeadOrder : kOrder; }

void BossController::LoadConfig() {
    const BossClass boss = m_ZombieData->m_BossClass;
    ZombieController::LoadConfig();
    m_ZombieData->m_BossClass = boss;
}
