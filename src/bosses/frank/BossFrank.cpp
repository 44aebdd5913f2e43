/*
 * Gives a boss two timed stances, one that chases and punches and one that stands and throws
 * bombs. Both enter through BeginSkill, which sets damage and range and then lets the inherited
 * fighting behaviour run until the time is up. The movement overrides look at m_CurSkill to decide
 * whether the chaser's behaviour applies. The blows come from animation events: one refreshes the
 * damage box, the other spawns a bomb.
 */
#include "bosses/frank/BossFrank.h"

#include "enemies/body/Gunnery.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/pool/Pool.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(BossFrank, Z_Chaser_B,
                  FIELDS(m_DamBox, m_TimeSkill_Punch, m_TimeSkill_Throw, m_RangePunch, m_RangeThrow), METHODS())

namespace {
constexpr int kThornTrack = 100;
}

void BossFrank::OnCreate() {
    Boss::OnCreate();
    m_PrefThrowerBullet = Gunnery::ComponentOf<Z_ThrowerBullet>(GamePrefabManager::getInstance()->m_PrefZThrowerBullet);
    AddSkill(Skill::Punch, &BossFrank::DoSkill_Punch);
    AddSkill(Skill::Throw, &BossFrank::DoSkill_Throw);
    Whenever("dame", [this] { OnPunch(); });
    Whenever(ZombieAnimEvent::Fire, [this] { SpawnBouncerBullet(); });
}

void BossFrank::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages({{"Slam", m_DamPunch}, {"FireBreath", m_DamThrow}});
}

// Idling clears all tracks.
void BossFrank::ShowIdle(bool isForce) {
    Boss::ShowIdle(isForce);
    // The test of the track lets thorns that are still playing go on, and a dead boss gets none.
    if (!IsDead() && !m_SkeletonAnim->Current(kThornTrack)) Play(kThornTrack, "eff_thorn", /*isLoop*/ true);
}

// ---- the stances

Routine BossFrank::DoSkill_Throw() {
    BeginSkill(m_DamThrow, m_RangeThrow);
    co_await Seconds(m_TimeSkill_Throw);
    Rest(0);
}

Routine BossFrank::DoSkill_Punch() {
    BeginSkill(m_DamPunch, m_RangePunch);
    co_await Seconds(m_TimeSkill_Punch);
    Rest(0);
}

void BossFrank::BeginSkill(float damage, float range) {
    // The order matters: the old call has to go before the new stance starts fighting, or it would
    // end the first blow of this one.
    CancelCalls(&ZombieController::OnAttackFinish); // of a blow that the last stance left half done
    TakeStance(damage, range);
    FightAsItsKind();
    if (m_TargetAttack) Gunnery::FaceTarget(*this);
}

// A chaser would jump for ever below a hero on a platform, and throw nothing; or beside it, and punch nobody.
void BossFrank::UpdateFindTargetAttack() {
    if (m_CurSkill == Skill::Punch)
        Z_Chaser_B::UpdateFindTargetAttack();
    else if (IsOnGround())
        ZombieController::UpdateFindTargetAttack();
    // Steers it towards the target in the air. This has an effect only in the punch stance, since
    // UpdateMove ignores the call in any other.
    if (!IsOnGround() && m_TargetAttack) UpdateMove(DirectionOf(m_TargetAttack->Position() - Position()));
}

void BossFrank::UpdateMove(MoveDirect direction) {
    // Outside the punch stance neither this nor UpdateKeepMoving does anything, which is what
    // keeps the thrower in its place.
    if (m_CurSkill == Skill::Punch) Z_Chaser_B::UpdateMove(direction);
}

void BossFrank::UpdateKeepMoving() {
    if (m_CurSkill == Skill::Punch) Z_Chaser_B::UpdateKeepMoving();
}

void BossFrank::OnLanding() {
    Z_Chaser_B::OnLanding();
    ShakeCamera(Shake::Strong);
}

// ---- the blows

void BossFrank::OnPunch() {
    m_DamBox->RefreshDamBox();
    ShakeCamera(Shake::Soft);
}

void BossFrank::SpawnBouncerBullet() {
    // Without a bomb prefab the throw stance still runs its time, but nothing is thrown.
    if (!m_PrefThrowerBullet) return;
    const Vec2 from = m_SkeletonAnim->BonePosition(Gunnery::kMuzzleBone);
    Z_ThrowerBullet* bomb = Pool::Spawn(m_PrefThrowerBullet, from);
    // Written at each spawn, because the bomb comes from a pool and carries its own data.
    bomb->m_ZombieData->m_Dmg = m_DamThrow;
    bomb->m_ShakeWhenBoom = true;
    // The launch direction is the line from the muzzle bone to the barrel bone at this moment, so
    // it follows the pose of the animation.
    bomb->ThrowToPos(AimPoint(), m_SkeletonAnim->BonePosition(Gunnery::kBarrelBone) - from);
}
