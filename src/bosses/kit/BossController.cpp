/*
 * Draws the boss at order 103 while it lives and at 99 once dead.
 */
#include "bosses/kit/BossController.h"

REFLECT_COMPONENT(BossController, ZombieController, FIELDS(), METHODS())

namespace {
constexpr int kOrder = 103, kDeadOrder = 99;
}

void BossController::UpdateRenderOrder() { m_SkeletonAnim->m_SortingOrder = IsDead() ? kDeadOrder : kOrder; }
