#include "heroes/run/PlatformController.h"

#include "engine/figures/Ground.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/ColliderDetector.h"
#include "ingame/pieces/MovablePlatform.h"

REFLECT_COMPONENT(PlatformController, Component,
                  FIELDS(m_PlatformType, m_IsMovablePlatform, m_MovablePlatform, m_TriggerDistance, m_RangeDetect,
                         m_Collider),
                  METHODS())

void PlatformController::OnCreate() {
    lastPos = Position();
    if (!m_Collider) m_Collider = GetComponent<Collider>();
    if (!m_IsMovablePlatform) return;
    if (!m_MovablePlatform) m_MovablePlatform = GetComponent<MovablePlatform>();
    if (!m_MovablePlatform) return;
    m_PlatformType = PlatformType::Ground;
    if (!m_TriggerDistance) return;
    m_TriggerDistance->m_OnTriggerEnter2D = [this](Collider& other) { DetectHero(other); };
    m_TriggerDistance->SetupRangeDetect(m_RangeDetect);
}

void PlatformController::DetectHero(const Collider& other) {
    if (other.GetObject()->Tag() != GameTag::HERO_HITBOX) return;
    StartMove();
    Object::Destroy(m_TriggerDistance->GetObject());
}

void PlatformController::StartMove() {
    if (m_MovablePlatform) m_MovablePlatform->StartMove();
    lastPos = Position(); // the jump to the start of its route is no speed
}

void PlatformController::EndMove() {
    if (m_MovablePlatform) m_MovablePlatform->EndMove();
}

void PlatformController::OnFixedUpdate() {
    if (!m_MovablePlatform) return;
    m_Velocity = (Position() - std::exchange(lastPos, Position())) / static_cast<float>(Time::kFixedDelta);
}

void PlatformController::MakeSolid(GroundBlock& block) {
    using Kind = figures::Level::Block::Kind;
    if (block.Block().kind == Kind::Behind) return;
    Object& object = *block.GetObject();
    auto* collider = object.AddComponent<BoxCollider>();
    collider->m_Size = block.Block().area.Size();
    collider->m_IsOneWay = block.Block().kind == Kind::Open;
    const char* tag = collider->m_IsOneWay ? GameTag::PLATFORM : GameTag::GROUND;
    object.SetTag(tag);
    object.SetLayer(Layers::Index(tag));
    if (collider->m_IsOneWay) object.AddComponent<PlatformController>()->m_PlatformType = PlatformType::CanJumpDown;
}
