/*
 * Keeps a marker and an aiming line on the hero until an attack begins, then holds them where he
 * stood. DoAttack locks the mark before it starts the inherited attack, whose animation events
 * fire the barrels in pairs at m_Marked. OnAttackFinish schedules the return to following. Sleep,
 * blindness and death put both figures out.
 */
#include "enemies/kinds/Z_Quadrone.h"

#include "data/models/EnemyKinds.h"
#include "enemies/body/Gunnery.h"
#include "engine/figures/Skeleton.h"
#include "framework/objects/Show.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(Z_Quadrone, Z_DragonFly, FIELDS(m_AnimLockTarget, m_LineAim), METHODS())

namespace {
constexpr int kShotsInStock = 12;
constexpr float kThinLine = 0.1f, kThickLine = 0.3f;
constexpr float kFollowsAfter = 0.5f; // seconds
}

void Z_Quadrone::InitEnemy() {
    SetClass(EnemyClass::Quadrone);
    ShowAimLockTarget(false);
}

void Z_Quadrone::LoadPrefabs() { StockOwnShots(kShotsInStock); }

// ---- the marker

void Z_Quadrone::OnFixedUpdate() {
    Z_DragonFly::OnFixedUpdate();
    const bool marks = m_CurAimTarget && IS_APPEAR_FINISH && IS_ALIVE && !IS_BLINDING && !IS_SLEEPING && IsOnScreen();
    if (!marks) return ShowAimLockTarget(false);
    // A marker about to reappear is first set back to its idle loop and thin line. After that the
    // marked place is renewed on each fixed step until the lock.
    if (!IS_LOCK_AIM) {
        if (!m_AnimLockTarget->GetObject()->IsActive()) DoFollowTarget();
        m_Marked = m_CurAimTarget->Position();
    }
    m_AnimLockTarget->SetPosition(m_Marked); // a locked marker stays when the drone flies on
    ShowAimLockTarget(true);
}

void Z_Quadrone::ShowAimLockTarget(bool isShow) {
    Show(m_AnimLockTarget, isShow);
    Show(m_LineAim, isShow);
}

void Z_Quadrone::DoFollowTarget() {
    if (!IS_ALIVE) return;
    // An attack may begin within the half second after the last one. Without this, the old timer
    // would end the new lock early: one begun 0.3 seconds after the finish would lose it 0.2
    // seconds later.
    CancelCalls(&Z_Quadrone::DoFollowTarget);
    IS_LOCK_AIM = false;
    m_AnimLockTarget->ClearTracks();
    m_AnimLockTarget->SetAnimation(0, "idle", true);
    m_LineAim->m_Line->m_Width = kThinLine;
}

void Z_Quadrone::DoLockTarget() {
    DoFollowTarget(); // it may attack before it has shown the marker
    UpdateAiming();
    // Without a target the last marked place stays in use.
    if (m_CurAimTarget) m_Marked = m_CurAimTarget->Position();
    m_SkeletonAnim->SetBonePosition(Gunnery::kAimBone, m_Marked);
    IS_LOCK_AIM = true;
    m_AnimLockTarget->SetAnimation(1, "focus", false);
    m_LineAim->m_Line->m_Width = kThickLine;
}

// ---- shooting

void Z_Quadrone::DoAttack() {
    DoLockTarget();
    Z_DragonFly::DoAttack();
}

void Z_Quadrone::OnAttackFinish() {
    Z_DragonFly::OnAttackFinish();
    CallLater(&Z_Quadrone::DoFollowTarget, kFollowsAfter);
}

void Z_Quadrone::OnAnimEvent(const TrackEntry& entry, const Text& event) {
    Z_DragonFly::OnAnimEvent(entry, event);
    if (event == "fire1_2") OnFireTop();
    if (event == "fire3_4") OnFireBottom();
}

void Z_Quadrone::FireBarrels(int first, int second) {
    m_PosGunDirect = m_Marked;
    for (const int barrel : {first, second}) {
        // The member holds one muzzle at a time: after barrels 1 and 2 it is left at fire_point_2.
        // So each routine is handed its own.
        m_PosSpawnPoint = m_SkeletonAnim->BonePosition("fire_point_" + std::to_string(barrel));
        StartRoutine(ISpawnBullet(m_PosSpawnPoint));
    }
}

// ---- what puts the marker out

void Z_Quadrone::DoSleepStart(float timeSleep) {
    Z_DragonFly::DoSleepStart(timeSleep);
    // The flag decides, as it shows whether the inherited call has put the drone to sleep.
    if (IS_SLEEPING) ShowAimLockTarget(false);
}

void Z_Quadrone::DoBlindStart(float timeBlind) {
    Z_DragonFly::DoBlindStart(timeBlind);
    if (IS_BLINDING) ShowAimLockTarget(false);
}

void Z_Quadrone::DoDie(float dam, DamType damType, bool animDie) {
    Z_DragonFly::DoDie(dam, damType, animDie);
    ShowAimLockTarget(false);
}
