/*
 * Decides what happens when a bullet touches something: shootable objects come first, then foes,
 * then the ground. A foe's hit goes through Strike, which deals the damage, sets off area damage
 * and fragments, weakens the bullet and then ends it, sends it on to another foe or lets it fly
 * on. Ground either bounces it or stops it, and a stopped bullet ends one fixed step later. The
 * damage id ties together what belongs to one hit; a bounce draws a new one.
 */
#include "data/state/GameDataManager.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/damage/AreaDamage.h"

// What bullets do to what they touch.

namespace {
constexpr float kCritFrom = 1.25f, kCritTo = 1.75f;
constexpr float kLockRange = 9;
constexpr float kBounceRay = 40;
constexpr float kAim = 10; // any point in that direction
constexpr float kUsualLife = 2;
}

void BulletController::OnTriggerEnter(Collider& other) {
    // After the ground or an object stopped it, further contacts no longer count, though the
    // bullet is still active until the next fixed step.
    if (m_HasStruck) return;
    const Target target = Target::Of(other);
    if (target.Thing()) return HitShootableObject(target, other);
    if (DoCollideWithFoe(target)) return;
    // With a ground detector of its own, that one reports the ground, and a check here would
    // handle it twice.
    if (!m_CollideGroundDetect) CheckCollideWithGround(other);
}

// ---- enemies and heroes

bool BulletController::DoCollideWithFoe(const Target& foe) {
    if (!IS_ACTIVE || !foe.IsFoeOf(m_Hero.Get())) return false;
    return foe.Hero() ? DoCollideWithHero(foe) : DoCollideWithEnemy(foe);
}

// Sparks fly off an enemy that refuses the hit, but not off a hero.
bool BulletController::DoCollideWithEnemy(const Target& enemy) {
    if (IS_KILLBOSS_BULLET && !enemy.IsBoss()) return false;
    if (Strike(enemy)) return true;
    SpawnImpactFX();
    return false;
}
bool BulletController::DoCollideWithHero(const Target& rival) { return Strike(rival); }

// The chance is a fraction: 0.25 becomes 25 and wins on rolls from 0 to 24. A chance of 0 never
// wins.
bool BulletController::RollCrit() const { return m_CritChance * 100 > static_cast<float>(Random::Range(0, 100)); }

// More than a plain conversion: it rolls, may overwrite m_CritValue and may spawn a bullet, so
// call it once for each hit.
DamModel BulletController::MakeDamModel() {
    DamModel dam{.m_Dam = m_Dmg,
                 .m_InstanceID = m_DamInstanceID,
                 .m_ImpactDirect = m_MoveDirect,
                 .m_Knockback = m_WeaponData->m_KnockBack,
                 .m_IsCrit = RollCrit()};
    if (!dam.m_IsCrit || m_CritValue <= 1) return dam;
    // The value set by the shooter only switches this on; the factor is drawn anew, so 50 damage
    // becomes 62.5 to 87.5.
    m_CritValue = Random::Range(kCritFrom, kCritTo);
    // Here the spawned bullet brings the extra damage, and the hit itself keeps its plain damage
    // though it is marked critical.
    if (m_WeaponData->m_IsBoomAtImpact)
        SpawnSubBulletCrit();
    else
        dam.m_Dam *= m_CritValue;
    return dam;
}

bool BulletController::Strike(const Target& foe) {
    const DamModel dam = MakeDamModel();
    if (!foe.HitBy(m_Hero.Get(), dam, GetCollidePoint(foe))) return false;
    SpawnDamFX(Position(), 1);
    // Area damage and fragments take the ratio off themselves, so they must come before m_Dmg is
    // lowered. With 100 damage and a ratio of 0.5 they deal 50, and so does the next hit; the
    // other way round they would deal 25.
    if (m_WeaponData->m_IsAura) DoAreaDamage();
    if (m_WeaponData->m_SplitAtImpact) SpawnSubBulletsSplit();

    m_PierceCount++;
    m_Dmg *= GetSubDamRatio();
    // A pierce of 0 or 1 ends it at the first hit, 3 at the third.
    if (m_PierceCount >= m_WeaponData->m_Pierce)
        DoBoomWithEnemy();
    else if (m_WeaponData->m_PierceAutoLock)
        AutoFindNextTarget();
    // Still set after the bullet has ended, since only DoDisappear clears it. The model tells the
    // damage dealt, before the loss.
    if (m_OnBulletHitEnemy) m_OnBulletHitEnemy({.enemy = foe, .bullet = this, .dam_model = dam});
    return true;
}

float BulletController::GetSubDamRatio() const {
    const HeroController* shooter = m_Hero.Get();
    return m_WeaponData->m_SubDamRatio * (shooter ? shooter->GetSubDamRatioByHero() : 1);
}

void BulletController::DoAreaDamage() {
    InGameManager::ShakeCamSmall();
    AreaDamage{.centre = Position(),
               .radius = m_WeaponData->m_SubRange,
               .damage = m_Dmg * GetSubDamRatio(),
               .instanceID = m_DamInstanceID,
               .direction = m_MoveDirect,
               .critChance = m_CritChance,
               .shooter = m_Hero}
        .HitFoes();
    // Objects have a radius of their own and take the full damage.
    AreaDamage{.centre = Position(), .radius = m_WeaponData->m_AOERange, .damage = m_Dmg}.HitObjects();
}

void BulletController::DoBoomWithEnemy() { ForceDestroy(); }

// ---- on to the next one

// The first in the shooter's list, not the nearest. Where it knows of nobody, the bullet flies on.
void BulletController::AutoFindNextTarget() {
    const std::vector<Target> foes = m_Hero ? Targets::KnownFoes(*m_Hero) : std::vector<Target>();
    if (foes.empty()) return;
    const auto next = std::ranges::find_if(foes, [this](const Target& foe) { return CanLockOn(foe); });
    // Foes are known, but each is too far off, already hit or not to be focused: the bullet ends
    // here.
    if (next == foes.end()) return DoBoomWithEnemy();
    m_MoveDirect = (next->Middle() - Position()).Normalized();
    // The whole range again, from where it is now.
    Fly(m_MoveDirect * m_WeaponData->m_Range, m_WeaponData->m_BulletSpeed);
    Grow();
}

bool BulletController::CanLockOn(const Target& foe) const {
    // The id check leaves out the foe just struck, which would otherwise often be the first in the
    // list.
    return foe.Character()->CanFocus() && !foe.HasTaken(m_DamInstanceID) &&
           Vec2::Distance(foe.Middle(), Position()) <= kLockRange;
}

// ---- objects and the ground

void BulletController::HitShootableObject(const Target& thing, Collider& surface) {
    // An object that doesn't take the hit doesn't stop the bullet either.
    if (IS_KILLBOSS_BULLET || GameDataManager::IsPvP() || !thing.Hit({.m_Dam = m_Dmg})) return;
    StepBackTo(surface);
    DoBoomWithGround();
}

// It may have gone in by a whole step; sparks fly at the surface.
void BulletController::StepBackTo(Collider& surface) {
    // At speed 20 and a step of 0.02 it looks from 0.4 further back.
    SetPosition(surface.ClosestPoint(Position() - m_Velocity * static_cast<float>(Time::kFixedDelta)));
}

void BulletController::CheckCollideWithGround(Collider& collider) {
    if (collider.GetObject()->Tag() != GameTag::GROUND) return;
    // When the ray finds no ground the bounce isn't used up, and the contact is handled as an
    // ordinary one.
    if (m_ReflectCount < m_WeaponData->m_ReflectGround && DoReflectWithGround()) return;
    if (!m_WeaponData->m_CollideWithGround) return;
    // Bullets for bosses fly on through the ground, so they must not be moved back.
    if (!IS_KILLBOSS_BULLET) StepBackTo(collider);
    DoBoomWithGround();
    if (m_DamWithGround && m_WeaponData->m_SplitAtImpact) SpawnSubBulletsSplit();
}

bool BulletController::DoReflectWithGround() {
    // From before this step began, for it may already be inside.
    const float back = std::max(1.0f, m_WeaponData->m_BulletSpeed * static_cast<float>(Time::kFixedDelta));
    const PhysicsHit ground =
        Physics::RayCast(Position() - m_MoveDirect * back, m_MoveDirect, kBounceRay, Layers::Mask({GameTag::GROUND}));
    if (!ground) return false;
    m_ReflectCount++;
    SetPosition(ground.point);
    // Mirrors the direction at the surface: (0.6, -0.8) on flat ground with normal (0, 1) becomes
    // (0.6, 0.8), with its length unchanged.
    m_MoveDirect = m_MoveDirect - ground.normal * (2 * Vec2::Dot(m_MoveDirect, ground.normal));
    m_PosStart = Position();
    m_Dmg *= GetSubDamRatio();
    // Foes hit before the bounce can be hurt again after it.
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    Fly(m_MoveDirect * m_WeaponData->m_SubRange, m_WeaponData->m_BulletSpeed);
    return true;
}

void BulletController::DoBoomWithGround() {
    if (IS_KILLBOSS_BULLET) return;
    m_HasStruck = true;
    StopFlying();
    StartRoutine(IBoomWithGround());
}
Routine BulletController::IBoomWithGround() {
    co_await FixedStep();
    // Something else may have ended it during the wait.
    if (!IS_ACTIVE) co_return;
    SpawnImpactFX();
    ForceDestroy();
}

// ---- what comes out of it

void BulletController::DoCritEffect() {
    if (m_WeaponData->m_IsBoomAtShoot) SpawnSubBulletCrit();
}

void BulletController::SpawnSubBulletCrit() {
    // The field only says whether there is such a bullet; which one is made depends on the weapon.
    if (!m_PrefabCritBullet) return;
    const BulletController* original = GamePrefabManager::getInstance()->GetPrefabCritBullet(*m_WeaponData);
    if (!original) return;
    BulletController* bullet = Spawn(*original, Position(), m_Hero.Get(), m_WeaponData.get(), GetObject()->Parent());
    // Spawn left the critical chance at 0, and it stays so: this bullet can't set off another.
    bullet->m_Dmg = m_Dmg;
    bullet->StartMove(Position() + m_MoveDirect * m_WeaponData->m_Range, 0, kUsualLife, /*isScale*/ true);
}

// They share the damage id, so whoever was hit isn't hurt again by the fragments.
void BulletController::SpawnSubBulletsSplit() {
    // Without a weapon, Spawn takes the settings that the fragment's template brings.
    const WeaponModel* weapon = m_PrefabCritBullet ? nullptr : m_WeaponData.get();
    const BulletController* original = m_PrefabCritBullet
                                           ? m_PrefabCritBullet.Get()
                                           : GamePrefabManager::getInstance()->GetPrefabBullet(*m_WeaponData);
    if (!original) return;
    for (int i = 0; i < m_WeaponData->m_BulletsSub; i++) {
        BulletController* fragment = Spawn(*original, Position(), m_Hero.Get(), weapon, GetObject()->Parent());
        WeaponModel& settings = *fragment->m_WeaponData;
        // Otherwise each fragment would split again at its own hit, and so on.
        settings.m_SplitAtImpact = false;
        settings.m_Range = m_WeaponData->m_SubRange;
        settings.m_Accurency = m_WeaponData->m_SubAccurency;
        // SpreadOut reads these as one shot: 3 fragments over 40 degrees leave at -20, 0 and 20.
        settings.m_BulletsPerShot = m_WeaponData->m_BulletsSub;
        settings.m_DeltaTimeBullet = 0; // a fan
        fragment->m_Dmg = m_Dmg * GetSubDamRatio();
        fragment->m_CritChance = m_CritChance;
        fragment->m_CritValue = m_CritValue;
        fragment->StartMove(Position() + m_MoveDirect * kAim, i, kUsualLife, /*isScale*/ true);
        // After StartMove, whose reset has just given it another id.
        fragment->m_DamInstanceID = m_DamInstanceID;
    }
}
