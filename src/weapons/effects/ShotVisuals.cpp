/*
 * Shows two short-lived visuals of a shot: a line along it and a casing thrown out behind it. Each
 * static spawn function takes an object from the pool, stores the direction on it and starts the
 * effect, which also books the object's return to the pool. As the objects are reused, the
 * casing's fade has to be undone before it is thrown again.
 */
#include "weapons/effects/ShotVisuals.h"

#include "engine/draw/Renderers.h"
#include "engine/physics/Body.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "weapons/beams/LineController.h"

REFLECT_COMPONENT(BulletLine, Component, FIELDS(length, m_LineController), METHODS(Disappear))
REFLECT_COMPONENT(CartoucheController, Component, FIELDS(m_RigidBody, m_Sprite), METHODS(Dissappear))

namespace {
constexpr float kLineSeconds = 0.1f;
constexpr float kCasingSeconds = 3, kCasingSpeed = 2.5f;
}

BulletLine* BulletLine::Spawn(const BulletLine& original, Vec2 position, MoveDirect direction) {
    auto* line = Pool::Spawn(*original.GetObject(), position)->GetComponent<BulletLine>();
    line->CastLine(direction);
    return line;
}

void BulletLine::CastLine(MoveDirect direction) {
    m_FireDirect = direction;
    UpdateLine();
    CallLater(&BulletLine::Disappear, kLineSeconds);
}

void BulletLine::UpdateLine() {
    m_LineController->m_PointStart->SetPosition(Position());
    // The direction is used as a factor, so its number gives the side: at 1 and a length of 10 the
    // line ends 10 units further along x.
    m_LineController->m_PointEnd->SetPosition(Position() + Vec2{length * static_cast<float>(m_FireDirect), 0});
    m_LineController->UpdateLine();
}

void BulletLine::Disappear() { Pool::Return(GetObject()); }

CartoucheController* CartoucheController::SpawnCartouche(const CartoucheController& original, Vec2 position,
                                                         MoveDirect direction) {
    auto* casing = Pool::Spawn(*original.GetObject(), position)->GetComponent<CartoucheController>();
    casing->m_FireDirect = direction;
    casing->ThrownCartouche();
    return casing;
}

void CartoucheController::ThrownCartouche() {
    ResetData();
    // The minus sends the casing against the shot: with a direction of 1 it leaves at -2.5
    // sideways and at 2 to 5 upwards.
    m_RigidBody->SetVelocity({-static_cast<float>(m_FireDirect) * kCasingSpeed, Random::Range(2.0f, 5.0f)});
    m_RigidBody->SetSpin(static_cast<float>(Random::Range(360, 720)));
    Tween::On(m_Sprite.Get()).Fade(0, kCasingSeconds, Ease::Linear);
    CallLater(&CartoucheController::Dissappear, kCasingSeconds);
}

void CartoucheController::ResetData() {
    // Tweens are stopped before the alpha goes back to 1, as a fade still running could lower it
    // again.
    Tween::KillOn(m_Sprite->GetObject());
    m_Sprite->m_Color.a = 1;
}

void CartoucheController::Dissappear() { Pool::Return(GetObject()); }
