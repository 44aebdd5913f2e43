/*
 * Gives a rocket its smoke, sounds, camera shake and a rotation that follows its path. StartMove
 * stores the position from which the first rotation step measures. DoBoom only shows the blast and
 * leaves IS_ALIVE as it is.
 */
#include "weapons/explosives/RocketController.h"

#include "engine/draw/Renderers.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(RocketController, Component,
                  FIELDS(m_Smoke, m_Root, SHAKE_WHEN_BOOM, UPDATE_ROTATION, COLLIDE_WITH_SHOOTABLE_OBJ), METHODS())

constexpr float kMostTurn = 10; // degrees a step

void RocketController::OnCreate() {
    if (!m_Root) m_Root = GetObject();
    if (m_Smoke) m_Smoke->Clear();
}

void RocketController::StartMove() {
    m_LastPos = Position();
    if (m_Smoke) m_Smoke->Play();
    PlaySoundFire();
}
void RocketController::PlaySoundFire() { SoundConfig::PlaySoundRocketFly(); }
void RocketController::PlaySoundBoom() { SoundConfig::PlaySoundRocketBoom(); }

void RocketController::DoBoom() {
    if (m_Smoke) m_Smoke->Stop();
    if (SHAKE_WHEN_BOOM) InGameManager::ShakeCamBig();
    PlaySoundBoom();
}

void RocketController::OnFixedUpdate() {
    if (UPDATE_ROTATION) UpdateRotation(false);
}

void RocketController::UpdateRotation(bool isImmediate) {
    if (!IS_ALIVE) return;
    // The exchange stores the present position and returns the one before, so this is the way
    // since the last step. A rocket that hasn't moved has no direction to turn to and keeps its
    // rotation.
    const Vec2 way = Position() - std::exchange(m_LastPos, Position());
    if (way == Vec2{}) return;
    const float turn = DeltaAngle(m_Root->Rotation(), way.Angle());
    m_Root->SetRotation(m_Root->Rotation() + (isImmediate ? turn : std::clamp(turn, -kMostTurn, kMostTurn)));
}
