/*
 * Fires pooled bombs in place of the gunner's straight shots. LoadPrefabs leaves the choice of
 * bomb to LoadBullet, which the bouncer overrides.
 */
#include "enemies/kinds/Z_Thrower.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/pool/Pool.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(Z_Thrower, Z_Gunner, FIELDS(), METHODS())
REFLECT_COMPONENT(Z_Bouncer, Z_Thrower, FIELDS(), METHODS())

void Z_Thrower::LoadPrefabs() {
    Z_Gunner::LoadPrefabs();
    LoadBullet();
}

void Z_Thrower::LoadBullet() {
    m_PrefThrowerBullet = Gunnery::ComponentOf<Z_ThrowerBullet>(GamePrefabManager::getInstance()->m_PrefZThrowerBullet);
}

void Z_Thrower::DoSpawnBullet(Vec2) {
    if (!m_PrefThrowerBullet || !m_TargetAttack) return;
    Z_ThrowerBullet* bomb = Pool::Spawn(m_PrefThrowerBullet, m_PosSpawnPoint);
    bomb->SetData(*m_ZombieDataCurrent, *m_BulletData);
    // The direction dates from the start of the burst, but the target's position is read for each
    // bomb.
    bomb->ThrowToPos(m_TargetAttack->Position(), m_PosGunDirect - m_PosSpawnPoint);
}

void Z_Bouncer::LoadConfig() {
    // Changed on a copy, so that others holding the same data keep their class, and before the
    // inherited LoadConfig, which then finds the new one.
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Class = EnemyClass::Bouncer;
    Z_Thrower::LoadConfig();
}

void Z_Bouncer::LoadBullet() {
    m_PrefThrowerBullet = Gunnery::ComponentOf<Z_ThrowerBullet>(GamePrefabManager::getInstance()->m_PrefZBouncerBullet);
}
