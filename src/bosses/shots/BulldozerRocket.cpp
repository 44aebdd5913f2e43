/*
 * Flies a rocket in stages chained by tweens: it rises to a given point, turns to the marker,
 * waits and flies there to burst. m_State joins the tweens to OnFixedUpdate, which lets the marker
 * chase the hero in Prepare alone. From LockTarget on m_TargetPos is fixed, and the turn and the
 * flight both rest on it.
 */
#include "bosses/shots/BulldozerRocket.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "framework/objects/Show.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(BulldozerRocket, EvilMechRocket, FIELDS(m_AnimLockTarget, m_LineAim, m_MoveSpeed), METHODS())

namespace {
constexpr float kRises = 1, kTurns = 0.25f, kAims = 0.25f; // seconds
constexpr float kMarkerFollows = 0.25f;                    // of the way, each step
}

void BulldozerRocket::ThrowToPos(HeroController* hero, Vec2 preparePos) {
    m_Hero = hero;
    m_PreparePos = preparePos;
    m_State = State::Prepare;
    m_RigidBody2D->SetGravityScale(0);
    ShowMarker();
    Launch();
    m_Root->SetRotation((preparePos - Position()).Angle());
    Tween::On(this).Move(preparePos, kRises).Then([this] { LockTarget(); });
}

void BulldozerRocket::ShowMarker() {
    m_TargetPos = HeroPoint();
    m_LineAim->SetActive(false);
    // Left on the rocket, it would be carried along and turned with it.
    m_AnimLockTarget->GetObject()->SetParent(nullptr);
    m_AnimLockTarget->SetPosition(m_TargetPos);
    m_AnimLockTarget->SetActive(true);
    m_AnimLockTarget->ClearTracks();
    m_AnimLockTarget->PlayOnce("appear");
    m_AnimLockTarget->AddAnimation(0, "idle", true);
}

// Without a hero the target is its own goal, so the marker stops where it is.
Vec2 BulldozerRocket::HeroPoint() const { return m_Hero ? m_Hero->m_HitBox->Position() : m_TargetPos; }

void BulldozerRocket::OnFixedUpdate() {
    if (!IS_ALIVE) return;
    // Closes a quarter of the gap each step: 8 units shrink to 6, then to 4.5.
    if (m_State == State::Prepare) m_TargetPos = m_TargetPos + (HeroPoint() - m_TargetPos) * kMarkerFollows;
    m_AnimLockTarget->SetPosition(m_TargetPos);
}

void BulldozerRocket::LockTarget() {
    m_State = State::Lock;
    m_AnimLockTarget->ClearTracks();
    m_AnimLockTarget->PlayOnce("focus");
    const Vec2 way = m_TargetPos - m_PreparePos;
    Tween::On(m_Root.Get()).OwnedBy(this).Rotate(way.Angle(), kTurns);
    Tween::On(this)
        .Wait(kTurns)
        .Then([this] {
            m_State = State::Fly;
            m_LineAim->SetActive(true);
        })
        .Wait(kAims)
        .Move(m_TargetPos, way.Length() / m_MoveSpeed, Ease::Linear)
        .Then([this] { DoBoom(); });
}

void BulldozerRocket::DoBoom() {
    EvilMechRocket::DoBoom();
    HideAim();
    m_State = State::Boom;
}

void BulldozerRocket::HideAim() {
    // ShowMarker took the marker off the rocket, so it has to be hidden by itself.
    Show(m_AnimLockTarget, false);
    Show(m_LineAim, false);
}
