/*
 * Flies a pooled soul to its hero's hit box and heals him on touch. StartFX resets the flight, the
 * fixed steps move it, and a touch, a lost hero or, in smooth flight, the end of _MoveTime leads
 * to Terminated. _IsActive guards the steps and the touch, so a soul that is over does nothing
 * more while it waits to return to the pool.
 */
#include "heroes/roster/dracula/FXSoul.h"

#include "engine/draw/Renderers.h"
#include "engine/physics/Collider.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"

REFLECT_COMPONENT(FXSoul, Component, FIELDS(_MoveTime, _SmoothMove, _Speed, _Image, _Smoke, _Trail), METHODS())

namespace {
constexpr float kShrinksFrom = 0.75f; // of its flight
constexpr float kSmallest = 0.025f;
constexpr float kSmokeFadesIn = 1; // seconds
}

void FXSoul::StartFX(HeroController* hero, float heal, Vec2 place) {
    _MainHero = hero;
    m_HPRecover = heal;
    _TimeCount = 0;
    _IsActive = true;
    // Moved before ShowOrb clears the trail, so no streak is drawn from where it last was.
    SetPosition(place);
    ShowOrb(true);
    if (!hero) Terminated();
}

void FXSoul::OnFixedUpdate() {
    if (_IsActive) _MainHero ? UpdateMovement() : Terminated();
}

void FXSoul::UpdateMovement() {
    const Vec2 toHero = _MainHero->m_HitBox->Position() - Position();
    GetObject()->SetRotation(toHero.Angle());
    if (!_SmoothMove) return SetPosition(Position() + toHero.Normalized() * _Speed * Time::Delta());

    _TimeCount += Time::Delta();
    // Time running out ends it without a heal.
    if (_TimeCount >= _MoveTime) return Terminated();
    const float flown = _TimeCount / _MoveTime;
    // At 87.5% of the flight half of the shrinking is done, so the scale is 0.5.
    const float shrunk = Eased(Ease::InOutSine, Clamp01((flown - kShrinksFrom) / (1 - kShrinksFrom)));
    GetObject()->SetLocalScale(std::max(1 - shrunk, kSmallest));
    // Goes a share of the way that is left, not of the whole: halfway through the time, one step
    // already covers half the remaining distance.
    SetPosition(Position() + toHero * Eased(Ease::InOutSine, flown));
}

// The dead don't count: in the arena it is born inside one.
void FXSoul::OnTriggerEnter(Collider& other) {
    if (!_IsActive || other.GetObject()->Tag() != GameTag::HERO) return;
    auto* hero = other.GetComponent<HeroController>();
    if (!hero || hero->IsDead()) return;
    if (hero == _MainHero.Get()) hero->Health().SetHPChange(m_HPRecover, /*showsNumber*/ true);
    Terminated();
}

void FXSoul::Terminated() {
    _IsActive = false;
    ShowOrb(false);
    Pool::Return(GetObject(), kSmokeFadesIn);
}

void FXSoul::ShowOrb(bool on) {
    _Image->m_IsVisible = _Trail->m_IsVisible = on;
    _Trail->Clear();
    _Smoke->SetEmitting(on);
}
