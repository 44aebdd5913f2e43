/*
 * Moves a pet after its hero and, unless TYPE_ATTACK is off, lets it choose a target, turn and
 * shoot, in that order within each fixed step. A shot has two halves: UpdateAttack starts the
 * animation and the cooldown, and SpawnBullet fires m_DelayAtk seconds later at whatever
 * m_CurrentTarget is by then. The hero's death halts the steps and cancels a shot that is still
 * due, and a revive notice from that same hero sets the pet going again. m_CurrentAnim tells
 * FollowHero when to switch between the idle and run loops.
 */
#include "heroes/pets/PetController.h"

#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "framework/objects/Notices.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/pets/PetBulletController.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(PetController, Component,
                  FIELDS(TYPE_ATTACK, m_AtkSpeed, m_DelayAtk, m_AttackRange, m_BulletSpeed, m_LerpMovementSpeed,
                         m_MinMovementSpeed, m_SkeletonAnim, m_BodyHolder, m_PetParticle, m_BulletPrefab),
                  METHODS(OnHeroRevive))

namespace {
constexpr int kActionTrack = 0, kFlightTrack = 1;
constexpr int kReserve = 10; // shots made in advance
constexpr float kSlowestCatchUp = 0.02f;
constexpr double kLooksEvery = 0.2; // seconds
}

void PetController::OnStart() {
    m_Hero->m_OnDie.Add(this, &PetController::OnHeroDie);
    // Observe gets a key and no method: OnHeroRevive is listed in METHODS under the key's own
    // name, so the two must stay alike.
    Notifications::Observe(this, NotificationKey::OnHeroRevive);
    // With a share of zero the eager step would never exceed the even one, and a pet left far
    // behind would only crawl.
    if (m_LerpMovementSpeed <= 0) m_LerpMovementSpeed = kSlowestCatchUp;
    if (m_PetParticle) m_PetParticle->Play();
    SetAnimIdle();
    LoadPrefab();
}

void PetController::OnDestroy() { Notifications::Leave(this); }

void PetController::LoadPrefab() { Stock(m_BulletPrefab, kReserve); }

void PetController::Stock(const Ref<PetBulletController>& original, int count) {
    if (!original) return;
    Pool::Prepare(*original->GetObject(), count);
    original->LoadPrefabs();
}

void PetController::OnFixedUpdate() {
    if (!m_Hero || m_Hero->IsDead()) return;
    FollowHero();
    if (!TYPE_ATTACK) return;
    UpdateTarget();
    UpdateFacing();
    UpdateAttack();
}

// Fast while it is far, and the last bit at an even speed.
void PetController::FollowHero() {
    if (!m_TargetMovement) return;
    const Vec2 way = m_TargetMovement->Position() - Position();
    // At 5 units away, with a share of 0.1, a speed of 4 and steps of 0.02 seconds, the eager step
    // is 0.5 and the even one 0.08, so it moves 0.5. Within 0.8 units the even step takes over,
    // cut to the way that is left so that it can't overshoot.
    const float evenStep = m_MinMovementSpeed * Time::Delta(), eagerStep = way.Length() * Clamp01(m_LerpMovementSpeed);
    const bool isFar = eagerStep > evenStep;
    SetPosition(Position() + way.Normalized() * (isFar ? eagerStep : std::min(evenStep, way.Length())));
    // Switches only on a crossing between near and far, so the loops don't restart at each step.
    if (isFar && m_CurrentAnim == PetAnim::idle) SetAnimRun();
    if (!isFar && m_CurrentAnim == PetAnim::run) SetAnimIdle();
}

void PetController::ForceTeleToHero() { SetPosition(m_Hero->Position()); }

// ---- attacks

// While the player points by hand, it takes whom automatic aim would.
void PetController::UpdateTarget() {
    if (m_Hero->Aim().AimsByItself()) {
        m_CurrentTarget = m_Hero->Aim().CurAimTarget();
    } else if (Time::Now() - m_TimeLookedAround >= kLooksEvery) {
        m_TimeLookedAround = Time::Now();
        m_CurrentTarget = m_Hero->Aim().FindAutoTarget();
    }
    // Checked at each step, as a target kept between two looks may have stopped being one.
    if (!Target::Of(m_CurrentTarget.Get())) m_CurrentTarget = nullptr;
}

void PetController::UpdateFacing() {
    const bool facesRight = m_CurrentTarget ? m_CurrentTarget->Position().x > Position().x
                                            : m_Hero->Legs().TowardDirect() != MoveDirect::Left;
    m_BodyHolder->SetLocalScale({facesRight ? 1.0f : -1.0f, 1});
}

void PetController::UpdateAttack() {
    // Runs down without a target too, so a foe who turns up after a pause is shot at in that same
    // step.
    if (m_CurrentAtkCooldown > 0) m_CurrentAtkCooldown -= Time::Delta();
    if (m_CurrentAtkCooldown > 0 || !m_CurrentTarget || !m_CanAttack) return;
    SetAnimAtk();
    CallLater(&PetController::SpawnBullet, m_DelayAtk);
    RestartCooldown();
}

void PetController::SpawnBullet() {
    if (m_Hero && m_CanAttack && m_BulletPrefab) Shoot(m_BulletPrefab, FirePoint(), TargetPoint(), m_AtkDam);
}

PetBulletController& PetController::Shoot(const Ref<PetBulletController>& original, Vec2 from, Vec2 to, float damage) {
    PetBulletController& bullet = *Pool::Spawn(original, from);
    // A pooled bullet may still hold an earlier shot's values, so these are written anew each
    // time, and before StartMove sets it off.
    bullet.m_Hero = m_Hero;
    bullet.m_Pet = this;
    bullet.m_Dmg = damage;
    bullet.StartMove(to);
    return bullet;
}

Vec2 PetController::FirePoint() const { return m_SkeletonAnim->BonePosition(kBoneFirePoint); }
Vec2 PetController::TargetPoint() const {
    return (m_CurrentTarget ? *m_CurrentTarget : m_Hero->Aim().FarAhead()).Position();
}

// ---- its hero's death

void PetController::OnHeroDie() {
    CancelCalls(); // whatever it was winding up for
    SetAnimDie();
}

void PetController::OnHeroRevive(const Notification& revive) {
    if (revive.sender.Get() == m_Hero.Get()) OnOwnHeroRevive();
}

void PetController::OnOwnHeroRevive() {
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    // Also takes m_CurrentAnim out of die, a state that FollowHero never leaves by itself.
    SetAnimIdle();
    m_CanAttack = true;
}

// ---- animations

void PetController::SetAnimIdle() {
    m_OnIdle();
    m_CurrentAnim = PetAnim::idle;
    m_SkeletonAnim->SetAnimation(kFlightTrack, "idle", true);
}
void PetController::SetAnimRun() {
    m_OnRun();
    m_CurrentAnim = PetAnim::run;
    m_SkeletonAnim->SetAnimation(kFlightTrack, "run", true);
}
// The wings go on as they were.
void PetController::SetAnimAtk() {
    m_SkeletonAnim->SetAnimation(kActionTrack, "attack", false);
    m_SkeletonAnim->AddAnimation(kActionTrack, "idle", true);
}
void PetController::SetAnimDie() {
    m_CurrentAnim = PetAnim::die;
    if (m_PetParticle) m_PetParticle->Stop();
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetAnimation(kActionTrack, "die", false);
}
