/*
 * Carries out the hero's two orders on top of what a pet does. The ice flower is a delayed shot
 * that bursts into a ring of fragments where it ends. The chilling touch is a wind-up followed by
 * a breath, which OnFixedUpdate turns into hits at a steady rate. m_CanAttack keeps the two apart:
 * the breath clears it, a spit is dropped while it is clear, and StopChilling sets it again.
 */
#include "heroes/roster/virezav/VirezavDragon.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/pets/PetBulletController.h"
#include "heroes/roster/virezav/HeroVirezav.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(VirezavDragon, PetController,
                  FIELDS(m_IceFlowerBulletPref, m_IceFlowerFragBulletPref, m_ChillingTouchHitArea, m_ChillingTouchFX),
                  METHODS())

namespace {
constexpr int kFlowers = 5, kFragments = 10; // made in advance
constexpr float kSpitsAfter = 0.25f;         // seconds
}

void VirezavDragon::LoadPrefab() {
    PetController::LoadPrefab();
    Stock(m_IceFlowerBulletPref, kFlowers);
    Stock(m_IceFlowerFragBulletPref, kFragments);
}

void VirezavDragon::OnHeroDie() {
    // Without this, a wind-up still pending could start the breath after the hero's death.
    StopChilling();
    PetController::OnHeroDie();
}

// ---- ice flower

// It can't spit while it breathes.
void VirezavDragon::DoSkillIceFlower() {
    if (m_CanAttack) SetAnimAtk();
    // A second order within the quarter second restarts the wait, so the two give one flower.
    CancelCalls(&VirezavDragon::FireIceFlower);
    CallLater(&VirezavDragon::FireIceFlower, kSpitsAfter);
}

void VirezavDragon::FireIceFlower() {
    // Tested now and not only at the order, as a chilling touch may have begun in between.
    if (!m_CanAttack || !m_Virezav) return;
    PetBulletController& flower =
        Shoot(m_IceFlowerBulletPref, FirePoint(), TargetPoint(), m_Virezav->GetDmgIceFlower());
    // The flower may outlast the dragon, so the callback tests a Ref of its own.
    flower.m_OnBulletEndMove = [self = Ref(this)](Vec2 place) {
        if (self && self->m_Virezav) self->Burst(place);
    };
    SoundConfig::PlaySoundSkillDash();
    RestartCooldown();
}

void VirezavDragon::Burst(Vec2 place) {
    for (int i = 0; i < m_FragCount; i++) {
        // Six fragments leave at 0, 60 and so on up to 300 degrees. A count of zero skips the loop
        // and with it the division.
        const int degrees = 360 / m_FragCount * i;
        const Vec2 way = Vec2::FromAngle(static_cast<float>(degrees));
        Shoot(m_IceFlowerFragBulletPref, place, place + way, m_Virezav->GetDmgIceFlowerFrag());
    }
}

// ---- chilling touch

void VirezavDragon::DoSkillChillingTouch(float damagePerSecond, float duration) {
    // Ends a breath or wind-up already under way. It also sets m_CanAttack, so the flag has to be
    // cleared after it.
    StopChilling();
    m_CanAttack = false;
    m_ChillingTouchDPS = damagePerSecond;
    m_ChillingTouchDuration = duration;
    m_SkeletonAnim->ClearTrack(0);
    m_SkeletonAnim->PlayOnce("skill_chillingtouch_start");
    m_SkeletonAnim->AddAnimation(0, "skill_chillingtouch_loop", true);
    CallLater(&VirezavDragon::StartChilling, m_PrepareTimeChillingTouch);
}

void VirezavDragon::StartChilling() {
    IS_CHILLINGTOUCH = true;
    // With no cooldown left, the first hit falls in the very next step.
    m_TimeChilled = m_ChillingTouchCooldownTime = 0;
    m_ChillingTouchFX->Play();
    SoundConfig::PlaySoundRocketFly();
}

// Its time is counted in the same steps as its hits: there are as many at every frame rate.
void VirezavDragon::OnFixedUpdate() {
    PetController::OnFixedUpdate();
    if (!IS_CHILLINGTOUCH) return;
    m_TimeChilled += Time::Delta();
    // Half a step of slack keeps rounding in the sum from adding a step, and perhaps a hit, at the
    // end.
    if (m_TimeChilled >= m_ChillingTouchDuration - Time::Delta() / 2) return DoEndChillingTouch();
    m_ChillingTouchCooldownTime -= Time::Delta();
    if (m_ChillingTouchCooldownTime > 0) return;
    // Adding to the remainder, not replacing it, keeps the rate true: at 4 hits a second and steps
    // of 0.02, 3 seconds hold 12 hits.
    m_ChillingTouchCooldownTime += 1 / m_ChillingTouchTimeRate;
    Chill();
}

void VirezavDragon::Chill() {
    const Rect area = m_ChillingTouchHitArea->Bounds();
    // Each hit carries its share of a second's damage: 100 a second at 4 hits gives 25.
    for (const Target& foe : Targets::FoesInBox(m_Hero.Get(), area.Center(), area.Size()))
        foe.HitBySkill(m_Hero.Get(), m_ChillingTouchDPS / m_ChillingTouchTimeRate, Position());
}

void VirezavDragon::StopChilling() {
    CancelCalls(&VirezavDragon::StartChilling);
    IS_CHILLINGTOUCH = false;
    m_CanAttack = true;
    m_ChillingTouchFX->Stop();
}

void VirezavDragon::DoEndChillingTouch() {
    StopChilling();
    RestartCooldown();
    m_SkeletonAnim->PlayOnce("skill_chillingtouch_end");
    m_SkeletonAnim->AddAnimation(0, "idle", true);
}
