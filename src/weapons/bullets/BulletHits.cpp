#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "ingame/traps/ShootableObjectController.h"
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
    if (m_HasStruck) return;
    const std::string& tag = other.GetObject()->Tag();
    const bool isArena = GameDataManager::IsPvP();
    if (!isArena && tag == GameTag::SHOOTABLE_OBJ) return HitShootableObject(other);
    if (!isArena && other.m_IsTrigger && tag == GameTag::ZOMBIE && DoCollideWithEnemy(other)) return;
    if (isArena && tag == GameTag::HERO_HITBOX && DoCollideWithHero(other)) return;
    if (!m_CollideGroundDetect) CheckCollideWithGround(other);
}

// ---- enemies and heroes

bool BulletController::DoCollideWithEnemy(Collider& collider) {
    auto* enemy = collider.GetComponentInParent<ZombieController>();
    if (!IS_ACTIVE || !enemy || enemy->m_CurrentState == ZombieState::Die) return false;
    if (IS_KILLBOSS_BULLET && !enemy->m_ZombieDataCurrent->IsBoss()) return false;
    const Ref target = enemy;
    const DamModel dam = MakeDamModel();
    if (!enemy->DoHitted(dam, GetCollidePoint(collider), /*isCorrected*/ true)) {
        SpawnImpactFX();
        return false;
    }
    AfterHit(collider, target, dam);
    return true;
}

bool BulletController::DoCollideWithHero(Collider& collider) {
    HeroController* rival = Targets::RivalOf(m_Hero.Get(), collider);
    if (!IS_ACTIVE || !rival) return false;
    const Ref<CharacterBase> target = rival;
    const DamModel dam = MakeDamModel();
    if (!Targets::HitRival(*m_Hero, *rival, dam)) return false;
    AfterHit(collider, target, dam);
    return true;
}

bool BulletController::RollCrit() const { return m_CritChance * 100 > static_cast<float>(Random::Range(0, 100)); }

DamModel BulletController::MakeDamModel() {
    DamModel dam{.m_Dam = m_Dmg,
                 .m_InstanceID = m_DamInstanceID,
                 .m_ImpactDirect = m_MoveDirect,
                 .m_Knockback = m_WeaponData->m_KnockBack,
                 .m_IsCrit = RollCrit()};
    if (!dam.m_IsCrit || m_CritValue <= 1) return dam;
    m_CritValue = Random::Range(kCritFrom, kCritTo);
    if (m_WeaponData->m_IsBoomAtImpact)
        SpawnSubBulletCrit();
    else
        dam.m_Dam *= m_CritValue;
    return dam;
}

void BulletController::AfterHit(Collider& collider, const Ref<CharacterBase>& target, const DamModel& dam) {
    SpawnDamFX(Position(), 1);
    if (m_WeaponData->m_IsAura) DoAreaDamage();
    if (m_WeaponData->m_SplitAtImpact) SpawnSubBulletsSplit();

    m_PierceCount++;
    m_Dmg *= GetSubDamRatio();
    if (m_PierceCount >= m_WeaponData->m_Pierce)
        DoBoomWithEnemy(collider);
    else if (m_WeaponData->m_PierceAutoLock)
        AutoFindNextTarget(collider);
    if (m_OnBulletHitEnemy) m_OnBulletHitEnemy({.enemy = target, .bullet = this, .dam_model = dam});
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
    AreaDamage{.centre = Position(), .radius = m_WeaponData->m_AOERange, .damage = m_Dmg}.HitObjects();
}

void BulletController::DoBoomWithEnemy(Collider& /*collider*/) { ForceDestroy(); }

// ---- on to the next one

void BulletController::AutoFindNextTarget(Collider& lastHit) {
    const HeroController* shooter = m_Hero.Get();
    if (!shooter) return;
    const AIHeroPvP* bot = shooter->m_AIPvP.Get();
    const bool isArena = GameDataManager::IsPvP();
    if (isArena ? !bot || bot->m_ListEnemies.empty() : shooter->m_ListEnemies.empty()) return;
    const Object* next = isArena ? FindNextHero(*shooter, *bot) : FindNextEnemy(*shooter);
    if (!next) return DoBoomWithEnemy(lastHit);
    m_MoveDirect = (next->Position() - Position()).Normalized();
    Fly(m_MoveDirect * m_WeaponData->m_Range, m_WeaponData->m_BulletSpeed);
    Grow();
}

bool BulletController::CanLockOn(const CharacterBase& target, const DamHistory& history, const Object& hitBox) const {
    return target.CanFocus() && history.CheckCanReceiveDam(m_DamInstanceID) &&
           Vec2::Distance(hitBox.Position(), Position()) <= kLockRange;
}

// The first in the list's order, not the nearest.
const Object* BulletController::FindNextEnemy(const HeroController& shooter) const {
    for (const Ref<ZombieController>& enemy : shooter.m_ListEnemies)
        if (enemy && enemy->m_HitBox && CanLockOn(*enemy, enemy->m_DamHistory, *enemy->m_HitBox))
            return enemy->m_HitBox.Get();
    return nullptr;
}
const Object* BulletController::FindNextHero(const HeroController& shooter, const AIHeroPvP& bot) const {
    for (const Ref<AIHeroPvP>& other : bot.m_ListEnemies) {
        const HeroController* rival = other ? other->m_Hero.Get() : nullptr;
        const HeroHitboxController* hitBox = rival ? rival->m_HitBox.Get() : nullptr;
        if (hitBox && Targets::IsRival(shooter, *rival) &&
            CanLockOn(*rival, *rival->m_DamHistory, *hitBox->GetObject()))
            return hitBox->GetObject();
    }
    return nullptr;
}

// ---- objects and the ground

void BulletController::HitShootableObject(Collider& collider) {
    auto* object = collider.GetComponentInParent<ShootableObjectController>();
    if (IS_KILLBOSS_BULLET || !object || !object->DoHitted(m_Dmg)) return;
    StepBackTo(collider);
    DoBoomWithGround();
}

// It may have gone in by a whole step; sparks fly at the surface.
void BulletController::StepBackTo(Collider& surface) {
    SetPosition(surface.ClosestPoint(Position() - m_Velocity * static_cast<float>(Time::kFixedDelta)));
}

void BulletController::CheckCollideWithGround(Collider& collider) {
    if (collider.GetObject()->Tag() != GameTag::GROUND) return;
    if (m_ReflectCount < m_WeaponData->m_ReflectGround && DoReflectWithGround()) return;
    if (!m_WeaponData->m_CollideWithGround) return;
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
    m_MoveDirect = m_MoveDirect - ground.normal * (2 * Vec2::Dot(m_MoveDirect, ground.normal));
    m_PosStart = Position();
    m_Dmg *= GetSubDamRatio();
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
    if (!IS_ACTIVE) co_return;
    SpawnImpactFX();
    ForceDestroy();
}

// ---- what comes out of it

void BulletController::DoCritEffect() {
    if (m_WeaponData->m_IsBoomAtShoot) SpawnSubBulletCrit();
}

void BulletController::SpawnSubBulletCrit() {
    if (!m_PrefabCritBullet) return;
    const BulletController* original = GamePrefabManager::getInstance()->GetPrefabCritBullet(*m_WeaponData);
    if (!original) return;
    BulletController* bullet = Spawn(*original, Position(), m_Hero.Get(), m_WeaponData.get(), GetObject()->Parent());
    bullet->m_Dmg = m_Dmg;
    bullet->StartMove(Position() + m_MoveDirect * m_WeaponData->m_Range, 0, kUsualLife, /*isScale*/ true);
}

// They share the damage id, so whoever was hit isn't hurt again by the fragments.
void BulletController::SpawnSubBulletsSplit() {
    const WeaponModel* weapon = m_PrefabCritBullet ? nullptr : m_WeaponData.get();
    const BulletController* original = m_PrefabCritBullet
                                           ? m_PrefabCritBullet.Get()
                                           : GamePrefabManager::getInstance()->GetPrefabBullet(*m_WeaponData);
    if (!original) return;
    for (int i = 0; i < m_WeaponData->m_BulletsSub; i++) {
        BulletController* fragment = Spawn(*original, Position(), m_Hero.Get(), weapon, GetObject()->Parent());
        WeaponModel& settings = *fragment->m_WeaponData;
        settings.m_SplitAtImpact = false;
        settings.m_Range = m_WeaponData->m_SubRange;
        settings.m_Accurency = m_WeaponData->m_SubAccurency;
        settings.m_BulletsPerShot = m_WeaponData->m_BulletsSub;
        settings.m_DeltaTimeBullet = 0; // a fan
        fragment->m_Dmg = m_Dmg * GetSubDamRatio();
        fragment->m_CritChance = m_CritChance;
        fragment->m_CritValue = m_CritValue;
        fragment->StartMove(Position() + m_MoveDirect * kAim, i, kUsualLife, /*isScale*/ true);
        fragment->m_DamInstanceID = m_DamInstanceID;
    }
}
