#include "weapons/bullets/ElectricBullet.h"

#include "engine/pool/Pool.h"
#include "heroes/body/HeroController.h"
#include "weapons/beams/ElectricFireController.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(ElectricBullet, BulletController, FIELDS(IS_ELECTRIC_CRIT, m_PrefabLightningBolt), METHODS())

namespace {
constexpr int kBolts = 12;
constexpr float kBoltLasts = 0.2f; // seconds
constexpr float kSparkScale = 0.5f;
}

void ElectricBullet::LoadSubPrefabs() {
    BulletController::LoadSubPrefabs();
    Pool::Prepare(*m_PrefabLightningBolt->GetObject(), kBolts);
}

void ElectricBullet::DoCritEffect() { IS_ELECTRIC_CRIT ? DoElectricEffect() : BulletController::DoCritEffect(); }

bool ElectricBullet::DoCollideWithFoe(const Target& foe) {
    const bool counts = BulletController::DoCollideWithFoe(foe);
    if (counts && !IS_ELECTRIC_CRIT) DoElectricEffect();
    return counts;
}

// Bullet and lightning share a damage id: nobody is hurt by both.
void ElectricBullet::DoElectricEffect() {
    AreaDamage{.centre = Position(),
               .radius = m_WeaponData->m_SubRange,
               .damage = m_Dmg,
               .instanceID = m_DamInstanceID,
               .direction = m_MoveDirect,
               .shooter = m_Hero,
               .onHit = [this](const Target& foe, const DamModel&) { SpawnLightningBolt(foe.Middle()); }}
        .HitFoes();
}

// Its ends are its own, for the bullet and the target may both be reused before it fades.
void ElectricBullet::SpawnLightningBolt(Vec2 to) {
    LightningPath* bolt = Pool::Spawn(m_PrefabLightningBolt, Position());
    bolt->m_EndTransform->SetPosition(to);
    bolt->Flicker();
    Pool::Return(bolt->GetObject(), kBoltLasts);
    SpawnDamFX(to, kSparkScale);
}
