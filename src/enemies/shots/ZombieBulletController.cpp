#include "enemies/shots/ZombieBulletController.h"

#include "data/state/GameConfigManager.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ZombieBulletController, Component,
                  FIELDS(m_BulletData, m_SkeletonHolder, m_AnimFly, m_AnimDam, m_AnimImpact, m_Collider), METHODS())
REFLECT_COMPONENT(Z_GunnerBullet, ZombieBulletController, FIELDS(), METHODS())

namespace {
constexpr int kOrder = 122, kBehindShooter = 101;
constexpr float kEnds = 3, kGrowsIn = 0.2f; // seconds
constexpr float kAhead = 10;
}

void ZombieBulletController::OnCreate() {
    if (!m_BulletData) m_BulletData = ZombieBulletModel().Clone();
    for (const Ref<Skeleton>& figure : {m_AnimFly, m_AnimDam, m_AnimImpact}) {
        if (!figure) continue;
        figure->SetActive(false);
        figure->m_SortingOrder = kOrder;
    }
}

void ZombieBulletController::ResetData() {
    m_TargetMove = nullptr;
    m_Collider->SetEnabled(true);
    IS_ALIVE = true;
    Tween::KillOn(GetObject());
    CancelCalls(&ZombieBulletController::EndMove);
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
}

// ---- flight

void ZombieBulletController::StartMove(Object* target) {
    ResetData();
    m_TargetMove = target;
    MoveByTransform();
}
void ZombieBulletController::StartMove(MoveDirect direction) {
    StartMove(Position() + Vec2{kAhead * static_cast<float>(direction), 0});
}
void ZombieBulletController::StartMove(Vec2 target) {
    ResetData();
    m_TargetPos = target;
    MoveByTransform();
}

void ZombieBulletController::MoveByTransform() {
    DoIdle();
    m_MoveDirect = ((m_TargetMove ? m_TargetMove->Position() : m_TargetPos) - Position()).Normalized();
    if (m_MoveDirect == Vec2{}) m_MoveDirect = {1, 0}; // it would never end
    GetObject()->SetRotation(m_MoveDirect.Angle());
    const float length = FlightLength();
    Tween::On(this)
        .Move(Position() + m_MoveDirect * length, length / m_BulletData->m_BulletSpeed, Ease::Linear)
        .Then([this] { DoBoomWithGround(); });
}

void ZombieBulletController::ShowOnly(const Ref<Skeleton>& figure, const Text& animation, bool isLoop) {
    for (const Ref<Skeleton>& each : {m_AnimFly, m_AnimDam, m_AnimImpact})
        if (each) each->SetActive(each == figure);
    if (!figure) return;
    figure->ClearTracks();
    figure->SetAnimation(0, animation, isLoop).mixSeconds = 0;
}
void ZombieBulletController::DoIdle() { ShowOnly(m_AnimFly, GetAnimIdle(), /*isLoop*/ true); }

// ---- what it meets

void ZombieBulletController::OnTriggerEnter(Collider& other) {
    if (other.GetObject()->Tag() == GameTag::GROUND && m_BulletData->m_CollideWithGround)
        DoBoomWithGround();
    else
        DoCollideWithHero(other);
}

// Whoever evades it lets it fly on.
void ZombieBulletController::DoCollideWithHero(Collider& hitBox) {
    HeroController* hero = HeroHitboxController::HeroOf(hitBox);
    if (!IS_ALIVE || !hero) return;
    const bool isHit = hero->DoHitted({.m_Dam = Damage(),
                                       .m_DamType = DamType::Bullet,
                                       .m_InstanceID = m_DamInstanceID,
                                       .m_ImpactDirect = m_MoveDirect});
    if (isHit) DoBoomWithHero(hitBox);
}

bool ZombieBulletController::End() {
    if (!std::exchange(IS_ALIVE, false)) return false;
    m_Collider->SetEnabled(false);
    CallLater(&ZombieBulletController::EndMove, kEnds);
    return true;
}
void ZombieBulletController::DoBoomWithGround() {
    if (!End()) return;
    Tween::KillOn(GetObject());
    ShowOnly(m_AnimImpact, GetAnimImpact(), /*isLoop*/ false);
}
bool ZombieBulletController::DoBoomWithHero(Collider&) {
    if (!End()) return false;
    Tween::KillOn(GetObject());
    ShowOnly(m_AnimDam, GetAnimDam(), /*isLoop*/ false);
    return true;
}

void ZombieBulletController::ForceDestroy() {
    CancelCalls(&ZombieBulletController::ForceDestroy);
    IS_ALIVE = false;
    m_Collider->SetEnabled(false);
    EndMove();
}
void ZombieBulletController::EndMove() {
    CancelCalls(&ZombieBulletController::EndMove);
    Tween::KillOn(GetObject());
    ShowOnly(nullptr, "", /*isLoop*/ false);
    Pool::Return(GetObject());
}

// ---- of gunners

void Z_GunnerBullet::OnCreate() {
    ZombieBulletController::OnCreate();
    if (m_SkeletonHolder) m_OriginScale = m_SkeletonHolder->LocalScale();
}

void Z_GunnerBullet::SetData(const ZombieModel& shooter, const ZombieBulletModel& bullet) {
    constexpr float kDefaultRange = 20, kDefaultSpeed = 8;
    m_ZombieData = shooter.Clone();
    m_BulletData = bullet.Clone();
    if (shooter.m_EnemyData && shooter.m_EnemyData->bullet) {
        const DBZombieBullet& row = *shooter.m_EnemyData->bullet;
        if (row.speed > 0) m_BulletData->m_BulletSpeed = row.speed;
        if (row.range > 0) m_BulletData->m_BulletRange = row.range;
    }
    m_BulletData->m_BulletSpeed *= GameConfigManager::getInstance()->CF_SCALE_BULLET_SPEED_ENEMY;
    if (m_BulletData->m_BulletRange <= 1) m_BulletData->m_BulletRange = kDefaultRange;
    if (m_BulletData->m_BulletSpeed <= 1) m_BulletData->m_BulletSpeed = kDefaultSpeed;
}

void Z_GunnerBullet::MoveByTransform() {
    ZombieBulletController::MoveByTransform();
    m_AnimFly->m_SortingOrder = kBehindShooter;
    CallLater(&Z_GunnerBullet::ComeToFront, kGrowsIn);
    if (!m_SkeletonHolder) return;
    Tween::KillOn(m_SkeletonHolder.Get());
    m_SkeletonHolder->SetLocalScale(0);
    Tween::On(m_SkeletonHolder.Get()).Scale(m_OriginScale, kGrowsIn); // it also grows when it hits at once
}
void Z_GunnerBullet::ComeToFront() { m_AnimFly->m_SortingOrder = kOrder; }

bool Z_GunnerBullet::DoBoomWithHero(Collider& touched) {
    if (!ZombieBulletController::DoBoomWithHero(touched)) return false;
    SoundManager::getInstance()->PlaySound(SoundConfig::getInstance()->sfx_bullet_hit_ground);
    return true;
}
