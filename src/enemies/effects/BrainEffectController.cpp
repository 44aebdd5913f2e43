/*
 * Throws a pooled chunk upwards in a random direction, turns it along its flight and swaps its
 * sprite when it touches ground or a platform. Landing or a timeout leads to Disappear, which
 * stops the physics, waits, fades the landing sprite and returns the chunk to the pool.
 */
#include "enemies/effects/BrainEffectController.h"

#include "engine/core/Random.h"
#include "engine/draw/Renderers.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"

REFLECT_COMPONENT(BrainEffectController, Component,
                  FIELDS(m_RigidBody, m_StateFlying, m_StateLanding, m_TrailRender, m_Color), METHODS())

namespace {
constexpr float kFliesAtMost = 5; // seconds

// The root spreads the points evenly over the area; without it they would crowd near the centre. A
// value of 0.25 gives the radius 0.5.
Vec2 PointInUpperHalfCircle() { return Vec2::FromAngle(Random::Range(0.f, 180.f)) * std::sqrt(Random::Value()); }
}

BrainEffectController* BrainEffectController::Spawn(const BrainEffectController& original, Vec2 position,
                                                    float strength) {
    auto* chunk = Pool::Spawn(*original.GetObject(), position)->GetComponent<BrainEffectController>();
    chunk->ThrowBrain(strength);
    return chunk;
}

void BrainEffectController::SetColor(Color color) {
    m_StateFlying->m_Color = m_StateLanding->m_Color = m_Color = color;
    if (m_TrailRender) m_TrailRender->m_Color = m_TrailRender->m_EndColor = color;
}

void BrainEffectController::ThrowBrain(float strength) {
    // A reused chunk may still have a fade or a timeout from its last throw, which would end the
    // new flight early.
    Tween::KillOn(GetObject());
    CancelCalls(&BrainEffectController::Disappear);
    GetObject()->SetLocalScale(Random::Range(0.5f, 1.f));
    IS_LANDED = false;
    oldPos = Position();
    m_RigidBody->SetSimulated(true);
    m_RigidBody->SetGravityScale(Random::Range(2.f, 4.f));
    m_RigidBody->SetVelocity(PointInUpperHalfCircle() * (Random::Range(10.f, 20.f) * std::abs(strength)));
    // The last fade left this sprite transparent.
    m_StateLanding->m_Color = m_Color;
    m_StateLanding->SetActive(false);
    m_StateFlying->SetActive(true);
    // Otherwise the trail would stretch from where the chunk lay before.
    if (m_TrailRender) m_TrailRender->Clear();
    CallLater(&BrainEffectController::Disappear, kFliesAtMost);
}

void BrainEffectController::OnUpdate() {
    // Without movement there is no direction to turn to.
    if (IS_LANDED || Position() == oldPos) return;
    m_StateFlying->GetObject()->SetRotation((Position() - oldPos).Angle());
    oldPos = Position();
}

void BrainEffectController::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    if (IS_LANDED || (tag != GameTag::GROUND && tag != GameTag::PLATFORM)) return;
    IS_LANDED = true;
    m_StateFlying->SetActive(false);
    m_StateLanding->SetActive(true);
    Disappear();
}

void BrainEffectController::Disappear() {
    // After a landing the timeout is still pending and would start a second fade.
    CancelCalls(&BrainEffectController::Disappear);
    m_RigidBody->SetSimulated(false);
    Tween::On(this)
        .Wait(Random::Range(2.f, 3.f))
        .Value(m_Color.a, 0, Random::Range(2.f, 3.f), [this](float alpha) { m_StateLanding->m_Color.a = alpha; })
        .Then([this] { Pool::Return(GetObject()); });
}
