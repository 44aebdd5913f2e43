/*
 * Flies a pooled rocket over its range, explodes it at the end or at a contact, and gives it back
 * to the pool. StartMove prepares it through ResetData, the fixed update or a trigger leads to
 * DoBoom, and EndMove follows once the blast has been shown. IS_ALIVE ties these together:
 * ResetData sets it, and the first DoBoom clears it, so the damage is done once. Derived classes
 * can bring their own movement while m_SecondsFlown stays negative.
 */
#include "weapons/explosives/RocketLauncherController.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(RocketLauncherController, RocketController,
                  FIELDS(m_WeaponData, m_DamRadius, m_SkeletonAnim, m_Collider), METHODS(EndMove, UpdateRenderOrder))
REFLECT_COMPONENT(RetreatController, RocketLauncherController, FIELDS(), METHODS())

namespace {
constexpr int kWaitingOrder = 99, kNewOrder = 101, kOrder = 121;
constexpr float kIsNew = 0.3f, kShowsBlast = 3; // seconds
}

void RocketLauncherController::StartMove(Vec2 target) {
    DoStartMove();
    ResetData();
    DoIdle();
    ReUpdateRenderOrder();
    m_MoveDirect = (target - Position()).Normalized();
    m_PosStart = Position();
    m_TargetPos = m_PosStart + m_MoveDirect * m_WeaponData->m_Range;
    if (m_Root) m_Root->SetRotation(m_MoveDirect.Angle());
    // ResetData has set this to -1, which keeps the fixed update from moving the rocket; 0 starts
    // the flight, now that both its ends are known.
    m_SecondsFlown = 0;
}

void RocketLauncherController::ResetData() {
    // An EndMove still pending from an earlier blast would otherwise take the object away in the
    // middle of its new use.
    CancelCalls();
    IS_ALIVE = true;
    m_SecondsFlown = -1;
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    if (m_Collider) m_Collider->SetEnabled(true);
    if (!m_SkeletonAnim) return;
    m_SkeletonAnim->m_SortingOrder = kWaitingOrder;
    m_SkeletonAnim->SetActive(false);
}

void RocketLauncherController::DoIdle() { PlayOnly(m_SkeletonAnim, "idle", /*isLoop*/ true); }

void RocketLauncherController::PlayOnly(const Ref<Skeleton>& figure, const Text& animation, bool isLoop) {
    if (!figure) return;
    figure->SetActive(true);
    // Clearing the tracks and the pose leaves nothing of the previous animation, and a mix of 0
    // seconds starts the new one without blending.
    figure->ClearTracks();
    figure->SetToSetupPose();
    figure->SetAnimation(0, GetAnimName(animation), isLoop).mixSeconds = 0;
}

void RocketLauncherController::ReUpdateRenderOrder() {
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = kNewOrder;
    CallLater(&RocketLauncherController::UpdateRenderOrder, kIsNew);
}
void RocketLauncherController::UpdateRenderOrder() {
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = kOrder;
}

// Faster and faster, at the weapon's bullet speed on the average.
void RocketLauncherController::OnFixedUpdate() {
    RocketController::OnFixedUpdate();
    if (!IS_ALIVE || m_SecondsFlown < 0) return;
    m_SecondsFlown += Time::Delta();
    const float speed = m_WeaponData->m_BulletSpeed;
    // A speed of 10 over a range of 20 gives 0.5 after one second, so the flight takes two.
    // Without a speed the rocket counts as arrived and explodes at once; the floor of 0.01 avoids
    // dividing by a range of 0.
    const float progress = speed > 0 ? m_SecondsFlown * speed / std::max(m_WeaponData->m_Range, 0.01f) : 1;
    // The cubic easing covers an eighth of the way in half the time, and the clamp keeps the last
    // step from passing the target.
    SetPosition(Vec2::Lerp(m_PosStart, m_TargetPos, Eased(Ease::InCubic, Clamp01(progress))));
    if (progress >= 1) DoBoom();
}

void RocketLauncherController::OnTriggerEnter(Collider& other) {
    if (IS_ALIVE && IsTriggeredBy(other)) DoBoom();
}

bool RocketLauncherController::IsTriggeredBy(Collider& other) const {
    const std::string& tag = other.GetObject()->Tag();
    if (tag == GameTag::GROUND) return m_WeaponData->m_CollideWithGround;
    if (tag == GameTag::SHOOTABLE_OBJ) return COLLIDE_WITH_SHOOTABLE_OBJ;
    return Targets::FoeOf(m_Hero.Get(), other).CanHitted();
}

void RocketLauncherController::DoBoom() {
    StopAllRoutines();
    RocketController::DoBoom();
    // Only a living rocket gets past this line, and the flag is cleared in the same step, so a
    // second contact does no second damage.
    if (!std::exchange(IS_ALIVE, false)) return;
    // Pending calls, such as a derived class's fuse, are dropped before EndMove is booked, or it
    // would be dropped with them.
    CancelCalls();
    if (m_Collider) m_Collider->SetEnabled(false);
    DoAnimBoom();
    CallLater(&RocketLauncherController::EndMove, kShowsBlast);
    DoDamage();
}

void RocketLauncherController::DoAnimBoom() {
    UpdateRenderOrder();
    PlayOnly(m_SkeletonAnim, "explosion", /*isLoop*/ false);
}

void RocketLauncherController::DoDamage() {
    const AreaDamage blast{.centre = Position(),
                           .radius = m_DamRadius,
                           .damage = m_Dam,
                           .instanceID = m_DamInstanceID,
                           .direction = m_MoveDirect,
                           .isBySkill = true,
                           .shooter = m_Hero};
    blast.HitFoes();
    blast.HitObjects();
}

// Takes the rocket away with no blast and no damage.
void RocketLauncherController::ForceDestroy() {
    if (m_Collider) m_Collider->SetEnabled(false);
    EndMove();
}

void RocketLauncherController::EndMove() {
    CancelCalls();
    IS_ALIVE = false;
    Pool::Return(GetObject());
}

void RetreatController::StartBoom() {
    // Without this IS_ALIVE could be false, and DoBoom would then stop after the smoke, shake and
    // sound.
    ResetData();
    DoBoom();
}
