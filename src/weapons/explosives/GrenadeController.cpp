/*
 * Throws grenades with a rigid body and explodes them by a fuse or at a contact, using the
 * launcher's blast and return to the pool. Throw resets the object, gives the body its velocity
 * and books the warning and the explosion. The flash bang replaces the aim and the contact rule,
 * and adds a blinding flash shortly after the blast.
 */
#include "weapons/explosives/GrenadeController.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(GrenadeController, RocketLauncherController,
                  FIELDS(m_TimeBoom, m_Speed, m_RigidBody, m_AnimBoom, m_SoundWarning, m_ObjFlying),
                  METHODS(DoBoom, DoWarning))
REFLECT_COMPONENT(FlashBangController, GrenadeController,
                  FIELDS(m_RangeBlind, m_BlindZombieTime, m_BlindHeroTime, m_AnimBoomBlind), METHODS(ShowBlindFX))

namespace {
constexpr float kSlope = 0.33584237f; // of every throw
constexpr float kSpin = 360;          // degrees a second
constexpr float kWarning = 1, kFlashDelay = 0.1f;
constexpr int kNewOrder = 101, kOrder = 121, kFlashOrder = 122;
constexpr int kWarningTrack = 1;
constexpr float kBounceBonus = 1.5f;

void SetVisible(const Ref<Skeleton>& figure, bool on) {
    if (figure) figure->SetActive(on);
}
}

// ---- thrown

void GrenadeController::Throw(HeroController* hero, const Object& target, float damage) {
    DoStartMove();
    // ResetData cancels pending calls, so it has to come before the drawing order and the fuse
    // book theirs. It also leaves the launcher's own flight switched off, so that doesn't compete
    // with the body.
    ResetData();
    DoIdle();
    ReUpdateRenderOrder();
    m_Hero = hero;
    m_Dam = damage;
    SetVisible(m_AnimBoom, false);
    if (m_ObjFlying) m_ObjFlying->SetActive(true);

    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetVelocity(GetThrowVelocity(target.Position() - Position()));
    m_RigidBody->SetSpin(kSpin);
    // The blast later passes this direction on with its damage; it stays that of the throw,
    // however the grenade falls.
    m_MoveDirect = m_RigidBody->Velocity().Normalized();

    // With a fuse of 2.5 seconds the warning comes after 1.5. An earlier explosion cancels it
    // along with the fuse.
    CallLater(&GrenadeController::DoWarning, m_TimeBoom - kWarning);
    CallLater(&GrenadeController::DoBoom, m_TimeBoom);
}

Vec2 GrenadeController::GetThrowVelocity(Vec2 toTarget) const {
    // The distance and the target's height drop out: for any target to the right the direction is
    // about (0.95, 0.32), so at a speed of 15 the grenade starts at about (14.2, 4.8).
    return Vec2{toTarget.x, std::abs(toTarget.x) * kSlope}.Normalized() * m_Speed;
}

void GrenadeController::DoWarning() {
    SoundManager::getInstance()->PlaySound(Clip::Load(m_SoundWarning), /*isLoop*/ false, /*volume*/ 1);
}

void GrenadeController::OnTriggerEnter(Collider& other) {
    // While the grenade still rises, a platform doesn't set it off here, and the contact goes to
    // the launcher's test instead.
    const bool isFallingOnPlatform = other.GetObject()->Tag() == GameTag::PLATFORM && m_RigidBody->Velocity().y <= 0;
    if (IS_ALIVE && isFallingOnPlatform && m_WeaponData->m_CollideWithGround) return DoBoom();
    RocketLauncherController::OnTriggerEnter(other);
}

// ---- the blast

void GrenadeController::DoBoom() {
    RocketLauncherController::DoBoom();
    // Otherwise the body would carry the object on while its blast is playing.
    m_RigidBody->SetSimulated(false);
}

void GrenadeController::DoAnimBoom() {
    UpdateRenderOrder();
    SetVisible(m_SkeletonAnim, false);
    if (m_ObjFlying) m_ObjFlying->SetActive(false);
    if (m_AnimBoom) m_AnimBoom->m_SortingOrder = kOrder;
    // PlayOnly switches the blast's figure back on, which Throw had hidden.
    PlayOnly(m_AnimBoom, "exp", /*isLoop*/ false);
}

void GrenadeController::UpdateRenderOrder() { SetOrder(kOrder); }
void GrenadeController::ReUpdateRenderOrder() {
    // The base changes the figure's order and books the later one; SetOrder also reaches the parts
    // of the flying object.
    RocketLauncherController::ReUpdateRenderOrder();
    SetOrder(kNewOrder);
}
void GrenadeController::SetOrder(int order) {
    if (m_SkeletonAnim) m_SkeletonAnim->m_SortingOrder = order;
    if (!m_ObjFlying) return;
    for (Renderer* part : m_ObjFlying->GetComponentsInChildren<Renderer>()) part->m_SortingOrder = order;
}

// ---- the flash bang

void FlashBangController::ResetData() {
    GrenadeController::ResetData();
    m_CurPhase = Phase::OnTheAir;
    SetVisible(m_AnimBoomBlind, false);
}

Vec2 FlashBangController::GetThrowVelocity(Vec2 toTarget) const { return toTarget.Normalized() * m_Speed; }

void FlashBangController::DoWarning() {
    GrenadeController::DoWarning();
    // A track of its own lets the warning play over the idle animation, which runs on track 0.
    if (m_SkeletonAnim) m_SkeletonAnim->SetAnimation(kWarningTrack, "warning", /*loop*/ true);
}

void FlashBangController::OnTriggerEnter(Collider& other) {
    if (!IS_ALIVE) return;
    // The first touch of the ground raises the damage by half, from 20 to 30 for instance, and the
    // grenade goes on. The change of phase allows this once a throw; after that the ground is
    // judged by the launcher's test.
    if (m_CurPhase == Phase::OnTheAir && other.GetObject()->Tag() == GameTag::GROUND) {
        m_CurPhase = Phase::OnGround;
        m_Dam *= kBounceBonus;
        return;
    }
    RocketLauncherController::OnTriggerEnter(other);
}

void FlashBangController::DoBoom() {
    // This is read before the base call clears it, so a repeated call books no second flash. The
    // flash is booked after that call, which cancels whatever is pending.
    const bool explodes = IS_ALIVE;
    GrenadeController::DoBoom();
    if (explodes) CallLater(&FlashBangController::ShowBlindFX, kFlashDelay);
}

void FlashBangController::DoAnimBoom() {
    GrenadeController::DoAnimBoom();
    if (m_AnimBoomBlind) m_AnimBoomBlind->m_SortingOrder = kFlashOrder;
}

void FlashBangController::ShowBlindFX() {
    // A bonus of 0.5 makes the share 1.5: a zombie's 3 seconds become 4.5 and a hero's 2 become 3.
    const float share = 1 + m_BonusBlindTime;
    for (const Target& foe : Targets::Foes(m_Hero.Get(), Position(), m_RangeBlind))
        foe.Character()->DoBlindStart((foe.Hero() ? m_BlindHeroTime : m_BlindZombieTime) * share);
    PlayOnly(m_AnimBoomBlind, "stun", /*isLoop*/ false);
}
