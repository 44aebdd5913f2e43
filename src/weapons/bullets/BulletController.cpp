/*
 * Takes bullets from the pool, flies them straight by fixed steps and gives them back. Spawn hands
 * out a bullet without damage; the caller fills in the numbers and calls StartMove, which clears
 * the old flight, aims, adds spread and starts the clock for its life. Covering the range,
 * outliving that clock and ForceDestroy all lead to EndMove, which hides the body and leaves it to
 * DoDisappear to return the bullet shortly after. IS_ACTIVE marks the time in which it can hit
 * foes.
 */
#include "weapons/bullets/BulletController.h"

#include "engine/core/UnlessGone.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "engine/values/EnumName.h"
#include "framework/rules/RandomInBall.h"
#include "heroes/body/ColliderDetector.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(BulletController, Component,
                  FIELDS(m_ImpactPrefab, m_DamPrefab, m_PrefabCritBullet, m_WeaponData, m_TimeLife, m_DamWithGround,
                         m_IsCustomFX, m_SkeletonAnim, m_BulletSprite, m_Trail, m_Tail, m_Collider,
                         m_CollideGroundDetect),
                  METHODS(EndMove, DoDisappear))

namespace {
constexpr int kBodyOrder = 121, kTrailOrder = 120;
constexpr float kGrowsIn = 0.1f, kSmall = 0.2f; // as it leaves the muzzle
constexpr float kTailFadesIn = 0.05f;
constexpr float kHeat = 0.45f; // how white its body is
constexpr int kSubPrefabs = 5;
constexpr Vec2 kGroundSensor{0.8f, 0.1f}; // half its size
}

// ---- from the pool

BulletController* BulletController::Spawn(const BulletController& original, Vec2 position, HeroController* shooter,
                                          const WeaponModel* weapon, Object* parent) {
    auto* bullet = Pool::Spawn(*original.GetObject(), position, parent)->GetComponent<BulletController>();
    // The weapon passed in comes first, then the template's settings, then what the shooter holds
    // now, and last a default model.
    if (!weapon) weapon = original.m_WeaponData.get();
    if (!weapon && shooter) weapon = shooter->Gun().CurrentWeapon().get();
    // A clone, because single bullets change their settings, as split fragments do with range and
    // spread.
    bullet->m_WeaponData = weapon ? weapon->Clone() : std::make_shared<WeaponModel>();
    bullet->m_ImpactPrefab = original.m_ImpactPrefab;
    bullet->m_DamPrefab = original.m_DamPrefab;
    bullet->m_PrefabCritBullet = original.m_PrefabCritBullet;
    bullet->m_Hero = shooter;
    // The last flight's numbers must not leak into this one; whoever fires sets them after Spawn
    // and before StartMove.
    bullet->m_Dmg = bullet->m_CritChance = bullet->m_CritValue = 0;
    bullet->IS_KILLBOSS_BULLET = false;
    bullet->m_OnBulletHitEnemy = nullptr;
    return bullet;
}

void BulletController::OnCreate() {
    UpdateRenderOrder();
    if (m_SkeletonAnim) m_CurAnimName = m_SkeletonAnim->m_InitialAnimation;
    if (!m_CollideGroundDetect) return;
    m_CollideGroundDetect->m_OnTriggerEnter2D = UnlessGone(this, &BulletController::CheckCollideWithGround);
    m_CollideGroundDetect->SetupRangeDetect(kGroundSensor.x, kGroundSensor.y);
}

void BulletController::UpdateRenderOrder() {
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = kBodyOrder;
    if (m_BulletSprite) m_BulletSprite->m_SortingOrder = kBodyOrder;
    if (m_Trail) m_Trail->m_SortingOrder = kTrailOrder;
}

void BulletController::LoadSubPrefabs() {
    if (m_PrefabCritBullet) {
        Pool::Prepare(*m_PrefabCritBullet->GetObject(), kSubPrefabs);
        // A bullet can be its own critical prefab; without this check it would call itself for
        // ever.
        if (m_PrefabCritBullet != this) m_PrefabCritBullet->LoadSubPrefabs();
    }
    if (m_ImpactPrefab) Pool::Prepare(*m_ImpactPrefab->GetObject(), kSubPrefabs);
    if (m_DamPrefab) Pool::Prepare(*m_DamPrefab->GetObject(), kSubPrefabs);
}

// Begins each flight. It gives out a new damage id, so a caller that wants to share an id must set
// it after StartMove.
void BulletController::ResetData() {
    StopAllRoutines();
    CancelCalls();
    m_IsFlying = m_HasStruck = false;
    m_TargetMove = nullptr;
    IS_ACTIVE = false;
    m_PierceCount = m_ReflectCount = 0;
    if (m_Collider) m_Collider->SetEnabled(true);
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    ShowBody(true);
}

// ---- the flight

void BulletController::StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) {
    // Has to come first: it stops all routines, and MoveByTransform starts the one that ends the
    // bullet's life.
    ResetData();
    m_PosStart = Position();
    m_TargetPos = target;
    m_BulletIndex = bulletIndex;
    m_TimeLife = timeLife;
    MoveByTransform(isScale);
}
void BulletController::StartMove(MoveDirect direction) {
    // Ten units only give the direction; how far it flies is up to the weapon's range.
    StartMove(Position() + Vec2{10 * static_cast<float>(direction), 0}, m_BulletIndex, m_TimeLife, true);
}
// Aims at where the target is now and doesn't follow it.
void BulletController::StartMove(Object& target) { StartMove(target.Position(), m_BulletIndex, m_TimeLife, true); }

void BulletController::MoveByTransform(bool isScale) {
    DoIdle();
    if (m_Tail) m_Tail->Play();
    IS_ACTIVE = true;
    m_MoveDirect = ((m_TargetMove ? m_TargetMove->Position() : m_TargetPos) - Position()).Normalized();
    Fly(SpreadOut(m_MoveDirect * m_WeaponData->m_Range), m_WeaponData->m_BulletSpeed);
    if (isScale) Grow();
    if (IsLive()) StartRoutine(IEndMove());
    // This roll is for the shot alone; each hit rolls again in MakeDamModel.
    if (RollCrit() && m_CritValue > 1) DoCritEffect();
}

// Bullets that leave together make a fan, those that follow each other a cone.
Vec2 BulletController::SpreadOut(Vec2 way) const {
    const WeaponModel& w = *m_WeaponData;
    // The end point is moved within a ball that grows with range: range 10 and an accuracy of 5
    // degrees give a radius of about 0.87.
    if (w.m_DeltaTimeBullet > 0) return way + RandomInBall() * (w.m_Range * std::tan(w.m_Accurency * kDegToRad));
    // A single bullet goes straight, which also keeps the division below from dividing by zero.
    if (w.m_BulletsPerShot < 2) return way;
    const auto last = static_cast<float>(w.m_BulletsPerShot - 1);
    // The angle is the whole width of the fan: 3 bullets over 30 degrees leave at -15, 0 and 15.
    return way.Rotated(w.m_Accurency / last * (static_cast<float>(m_BulletIndex) - last / 2));
}

// Can be called again in mid-flight, as bounces and locking on do: the distance then counts anew
// from here, while the clock for its life runs on.
void BulletController::Fly(Vec2 way, float speed) {
    m_IsFlying = true;
    m_Velocity = way.Normalized() * speed;
    // Without speed it hangs there until its life ends.
    m_SecondsLeft = speed > 0 ? way.Length() / speed : std::numeric_limits<float>::infinity();
    GetObject()->SetRotation(way.Angle());
}

void BulletController::OnFixedUpdate() {
    if (!m_IsFlying) return;
    if (m_SecondsLeft <= 0) return EndMove();
    // The last step is cut short so that it doesn't overshoot: with 0.01 seconds left and a step
    // of 0.02 it moves half as far, and ends at the next step.
    SetPosition(Position() + m_Velocity * std::min(Time::Delta(), m_SecondsLeft));
    m_SecondsLeft -= Time::Delta();
}

Routine BulletController::IEndMove() {
    co_await Seconds(m_TimeLife);
    EndMove();
}

void BulletController::ForceDestroy() {
    // Nothing more may touch it while it waits to go back to the pool.
    if (m_Collider) m_Collider->SetEnabled(false);
    CancelCalls(&BulletController::EndMove);
    EndMove();
}

void BulletController::EndMove() {
    StopAllRoutines();
    // Must come before CallLater, or it would cancel the return to the pool as well. A second
    // EndMove just starts that wait again.
    CancelCalls();
    m_IsFlying = IS_ACTIVE = false;
    ShowBody(false);
    CallLater(&BulletController::DoDisappear, kTailFadesIn);
}

void BulletController::DoDisappear() {
    CancelCalls();
    // Lets go of whatever the callback holds, and keeps it from hearing of a later flight.
    m_OnBulletHitEnemy = nullptr;
    Pool::Return(GetObject());
}

// ---- its looks

void BulletController::ShowBody(bool on) {
    if (m_SkeletonAnim) m_SkeletonAnim->m_IsVisible = on;
    if (m_BulletSprite) m_BulletSprite->m_IsVisible = on;
    // Tail and trail are cleared on showing, too, so nothing drawn in the last flight is left
    // over.
    if (m_Tail) m_Tail->Clear();
    if (!m_Trail) return;
    m_Trail->Clear();
    m_Trail->m_IsVisible = on;
}

void BulletController::DoIdle() {
    const BulletColor color = m_WeaponData->m_BulletColor;
    if (m_SkeletonAnim && m_IsCustomFX) m_SkeletonAnim->SetAnimation(0, m_CurAnimName, /*loop*/ true).mixSeconds = 0;
    // The colour shown outlasts the pool, so a bullet that comes back in the same colour skips the
    // work. Bullets with their own effects never get as far as the exchange.
    if (m_IsCustomFX || std::exchange(m_ShownColor, color) == color) return;
    if (m_SkeletonAnim) m_SkeletonAnim->PlayOnce(Text(EnumName(color))).mixSeconds = 0;
    if (m_BulletSprite) m_BulletSprite->m_Color = Color::Lerp(ColorOf(color), {}, kHeat);
    if (m_Trail) m_Trail->m_Color = ColorOf(color);
    if (m_Tail) m_Tail->m_Color = ColorOf(color);
}

void BulletController::Grow() {
    Component* body = m_SkeletonAnim ? static_cast<Component*>(m_SkeletonAnim.Get()) : m_BulletSprite.Get();
    if (!body || body->GetObject() == GetObject()) return; // its collider keeps its size
    // A flight cut short may have left its tween running, and two would pull at the same scale.
    Tween::KillOn(body->GetObject());
    body->GetObject()->SetLocalScale(kSmall);
    Tween::On(body).Scale(1, kGrowsIn, Ease::Linear);
}

GunDamEffect* BulletController::SpawnDamFX(Vec2 point, float scale) {
    // What is found is kept for later hits of this flight; Spawn puts the template's own back.
    // There may be none, and the result is then null.
    if (!m_DamPrefab) m_DamPrefab = GamePrefabManager::getInstance()->GetPrefabBulletDam(*m_WeaponData);
    if (!m_DamPrefab) return nullptr;
    GunDamEffect* effect = Pool::Spawn(m_DamPrefab, point);
    effect->StartEffect(m_MoveDirect, m_WeaponData->m_BulletColor, /*isLoop*/ false);
    effect->GetObject()->SetRotation(GetObject()->Rotation());
    // Starts from the prefab's scale, not the effect's own, so repeated use from the pool doesn't
    // multiply it.
    effect->GetObject()->SetLocalScale(m_DamPrefab->GetObject()->LocalScale() * scale);
    return effect;
}

void BulletController::SpawnImpactFX() {
    if (!m_ImpactPrefab) m_ImpactPrefab = GamePrefabManager::getInstance()->GetPrefabBulletImpact(*m_WeaponData);
    if (m_ImpactPrefab)
        Pool::Spawn(m_ImpactPrefab, Position())
            ->StartEffect(m_MoveDirect, m_WeaponData->m_BulletColor, /*isLoop*/ false);
}
