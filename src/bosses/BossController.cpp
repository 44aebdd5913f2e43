/*
 * Draws a living boss at order 103 and a dead one at 99, and carries its class through config
 * loading.
 */
#include "bosses/BossController.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(BossController, ZombieController, FIELDS(), METHODS())

void BossController::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = IsDead() ? 99 : 103; }

void BossController::LoadConfig() {
    const BossClass boss = m_ZombieData->m_BossClass;
    ZombieController::LoadConfig();
    m_ZombieData->m_BossClass = boss;
}
