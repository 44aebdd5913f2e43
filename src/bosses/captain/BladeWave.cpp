/*
 * Mirrors a bullet towards its target and keeps it level while the base moves it.
 */
#include "bosses/captain/BladeWave.h"

REFLECT_COMPONENT(BladeWave, Z_GunnerBullet, FIELDS(), METHODS())

void BladeWave::MoveByTransform() {
    const float target = m_TargetMove ? m_TargetMove->Position().x : m_TargetPos.x;
    m_OriginScale = {target < Position().x ? -1.0f : 1.0f, 1};
    Z_GunnerBullet::MoveByTransform();
    // Comes last, to undo any tilt from the base's move.
    GetObject()->SetRotation(0);
}

bool BladeWave::DoBoomWithHero(Collider&) { return End(); }
