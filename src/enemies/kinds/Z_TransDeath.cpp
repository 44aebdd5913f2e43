/*
 * Runs the patrol as one endless routine: find a target, fly a step, hover, drop bombs, and begin
 * again. The routine only sets the pace. Tweens do the moving, and events of the attack animation
 * release the bombs. DoActive starts it, and ResetData stops it and clears the flag, so that the
 * enemy can start afresh.
 */
#include "enemies/kinds/Z_TransDeath.h"

#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/ZombieBomb.h"
#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/SimpleLog.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(Z_TransDeath, Z_Flyer, FIELDS(m_StepMove, m_DeltaMove, m_BombSpawnPoint), METHODS())

namespace {
constexpr float kSetsOff = 0.1f, kLooksAgain = 1, kHovers = 0.25f, kBombs = 1.5f; // seconds
constexpr float kBrakesAt = 0.45f;                                                // of a step
}

void Z_TransDeath::OnStart() {
    Z_Flyer::OnStart();
    // A step of 5 at a speed of 2.5 takes 2 seconds. At a speed of zero the duration keeps its
    // default.
    if (m_ZombieData->m_RunSpeed != 0) m_DurationMove = m_DeltaMove / m_ZombieData->m_RunSpeed;
}

void Z_TransDeath::LoadPrefabs() {
    Z_Flyer::LoadPrefabs();
    GamePrefabManager::getInstance()->GetZTransDeadBomb(); // which stocks them
}

void Z_TransDeath::ResetData() {
    Z_Flyer::ResetData();
    StopAllRoutines();
    m_CurStep = 0;
    IS_STARTED_ATTACK = false;
}

void Z_TransDeath::DoActive() {
    Z_Flyer::DoActive();
    // The exchange sets the flag and returns its old value, so a second activation starts no
    // second routine.
    if (!IsDead() && !std::exchange(IS_STARTED_ATTACK, true)) StartRoutine(StartAttackSchedule());
}

Routine Z_TransDeath::StartAttackSchedule() {
    co_await Seconds(kSetsOff);
    while (!IS_APPEAR_FINISH) co_await Seconds(kSetsOff); // the hero's aim activates it earlier
    // Taken after it has finished appearing, since the steps are measured from this point.
    m_SpawnPos = Position();
    while (true) {
        while (!FindsTarget()) co_await Seconds(kLooksAgain);
        NextTarget();
        co_await Seconds(m_DurationMove + kHovers);
        DoDropBomb();
        co_await Seconds(kBombs + kSetsOff);
    }
}

bool Z_TransDeath::FindsTarget() {
    DoFindTargetAttack();
    if (m_TargetAttack && m_TargetAttack->CAN_ATTACK) return true;
    SimpleLog::Log("Z_TransDeath: Target Not Found !");
    return false;
}

void Z_TransDeath::NextTarget() {
    if (m_CurStep == 0) m_CountDirect = 1;
    if (m_CurStep == m_StepMove) m_CountDirect = -1;
    // With m_StepMove at 3, m_CurStep goes 1, 2, 3, 2, 1, 0 and then 1 again.
    m_CurStep += m_CountDirect;
    const int outwards = static_cast<int>(Spawned().m_Direct);
    const float x = m_SpawnPos.x + m_DeltaMove * static_cast<float>(m_CurStep * outwards);
    // On the way back of a patrol to the left, -1 * -1 gives 1, so it faces right.
    SetDirectToward(static_cast<MoveDirect>(m_CountDirect * outwards), /*force*/ false);
    m_SkeletonAnim->SetAnimation(0, GetAnimMove(), true);
    Tween::KillOn(GetObject());
    Tween::On(this).MoveX(x, m_DurationMove, Ease::InOutQuad);
    // The easing slows down from the middle of the step. "stop" begins just before that, 0.9
    // seconds into a step of 2.
    Tween::On(this).Wait(kBrakesAt * m_DurationMove).Then([this] { OnPrepareMoveEnd(); });
}

void Z_TransDeath::OnPrepareMoveEnd() { m_SkeletonAnim->PlayOnce("stop"); }

// Like every enemy it idles after the first round of its attack.
void Z_TransDeath::DoDropBomb() { m_SkeletonAnim->SetAnimation(0, GetAnimAttack(), true); }

void Z_TransDeath::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    Z_Flyer::OnAnimEvent(entry, event);
    if (event == ZombieAnimEvent::Fire && !IsDead()) OnFire();
}

void Z_TransDeath::OnFire() {
    const Object* original = GamePrefabManager::getInstance()->GetZTransDeadBomb();
    if (!original) return;
    auto& bomb = Need<ZombieBomb>(*Pool::Spawn(*original, m_BombSpawnPoint->Position()));
    bomb.SetData(*m_ZombieDataCurrent);
    bomb.DoDrop(m_BombSpawnPoint->Position());
}

void Z_TransDeath::DoDie(float dam, DamType damType, bool animDie) {
    Z_Flyer::DoDie(dam, damType, animDie);
    // Asked after the inherited call, which decides whether it is dead.
    if (IsDead()) HangInAir();
}
