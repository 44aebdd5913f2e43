/*
 * Throws a grenade with a rigid body and bursts it at a contact or after a delay. Launch switches
 * on the collider and the body and books the burst. Explose switches both off, books the return to
 * the pool and passes what it finds in range to HandOver, where derived classes decide the effect.
 */
#include "weapons/explosives/SkillGrenade.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(SkillGrenade, Component,
                  FIELDS(m_Rigid, m_Collider2D, m_StartSpeed, m_ExplsionRadius, m_DelayExploseTime, m_SoundBoom),
                  METHODS(Explose, Disapear))

namespace {
constexpr float kSlope = 0.66577375f;
constexpr float kSpin = 360;     // degrees a second
constexpr float kBlastLasts = 1; // seconds
}

void SkillGrenade::StartActive(const Object& target) {
    const float ahead = target.Position().x - Position().x;
    // A target 4 units to the left gives about (-0.83, 0.55), which at a speed of 15 is a start of
    // about (-12.5, 8.3).
    Launch(Vec2{ahead, kSlope * std::abs(ahead)}.Normalized());
    m_Rigid->SetSpin(kSpin);
}

void SkillGrenade::Launch(Vec2 direction) {
    ShowFlying(true);
    m_Collider2D->SetEnabled(true);
    m_Rigid->SetSimulated(true);
    m_Rigid->SetVelocity(direction * m_StartSpeed);
    CancelCalls();
    CallLater(&SkillGrenade::Explose, m_DelayExploseTime);
}

void SkillGrenade::OnTriggerEnter(Collider& other) {
    if (!m_Collider2D->IsEnabled()) return; // it has met two things in one step
    const std::string& tag = other.GetObject()->Tag();
    if (tag == GameTag::GROUND || tag == GameTag::PLATFORM || Targets::FoeOrThingOf(m_Hero.Get(), other)) Explose();
}

void SkillGrenade::Explose() {
    // After a contact the fuse is still pending and would burst the grenade again. Disapear is
    // booked after this, so it survives.
    CancelCalls();
    CallLater(&SkillGrenade::Disapear, kBlastLasts);
    m_Collider2D->SetEnabled(false);
    m_Rigid->SetSimulated(false);
    GetObject()->SetRotation(0);
    ShowFlying(false);
    SoundManager::getInstance()->PlaySound(Clip::Load(m_SoundBoom));
    // Without a hero the burst is still shown and heard, but nothing is handed over.
    if (!m_Hero) return;
    for (const Target& thing : Targets::Things(Position(), m_ExplsionRadius)) HandOver(thing);
    for (const Target& foe : Targets::Foes(m_Hero.Get(), Position(), m_ExplsionRadius)) HandOver(foe);
}

void SkillGrenade::Disapear() { Pool::Return(GetObject()); }
