/*
 * Throws a pooled bomb each time m_SpawnPeriod has passed while IS_ACTIVE is set. OnCreate stocks
 * the pool and OnStart notes the direction to the target. SpawnKeg then throws either at random
 * heights or at the target, and a warning sign is placed where that noted direction meets the
 * camera's box.
 */
#include "ingame/traps/AutoSpawnBombTrap.h"

#include "engine/draw/Camera.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/PieceSound.h"

REFLECT_COMPONENT(AutoSpawnBombTrap, TrapController,
                  FIELDS(m_PrefKeg, m_SpawnPeriod, m_KegSpeed, RANDOM_DIRECT, m_TargetShoot, NEED_WARNING, m_Anim,
                         m_Sound),
                  METHODS())

namespace {
constexpr int kStock = 5;
constexpr float kHighestThrow = 10; // its upward speed
constexpr float kLooksAhead = 20, kSignWithinView = 1.8f;
constexpr float kSignBeside = 1, kSignBelow = 2; // from the edges of the picture, and from the buttons at its top
constexpr float kCutOff = 1;                     // so far beside the picture

// Where a sign is seen whole, unless it is seen later.
Vec2 IntoPicture(Vec2 place) {
    const Camera* camera = Camera::Main();
    if (!camera) return place;
    const Rect view = camera->View();
    const float x = std::clamp(place.x, view.x + kSignBeside, view.Right() - kSignBeside);
    // The sign is moved sideways by at most 2 units. With the right edge at 10, a place at 10.8
    // moves to 9, but one at 12 keeps its x. The height is always brought into view.
    return {std::abs(x - place.x) <= kSignBeside + kCutOff ? x : place.x,
            std::clamp(place.y, view.y + kSignBeside, view.Top() - kSignBelow)};
}

}

void AutoSpawnBombTrap::OnCreate() {
    TrapController::OnCreate();
    GamePrefabManager::CreateRecyleBin(m_PrefKeg->GetObject(), kStock);
}

void AutoSpawnBombTrap::OnStart() {
    TrapController::OnStart();
    // Noted once, for the facing and the sign; the throw itself aims anew at where the target is
    // then.
    if (m_TargetShoot) m_DirectShoot = m_TargetShoot->Position() - Position();
    if (m_Anim) m_Anim->SetFacing(RANDOM_DIRECT || !m_TargetShoot ? m_KegSpeed : m_DirectShoot.x);
}

void AutoSpawnBombTrap::OnUpdate() {
    if (!IS_ACTIVE) return;
    m_TimeCount += Time::Delta();
    if (m_TimeCount < m_SpawnPeriod) return;
    // Set to zero, not lowered by the period, so a long frame gives one bomb and no burst. It also
    // falls when SpawnKeg refuses, which costs a whole period.
    m_TimeCount = 0;
    SpawnKeg();
}

void AutoSpawnBombTrap::SpawnKeg() {
    if (!InGameManager::getInstance()->CAN_SPAWN_ENEMY) return;
    ZombieBomb* bomb = Pool::Spawn(m_PrefKeg, Position());
    bomb->DoDrop(Position());
    bomb->SHAKE_WHEN_BOOM = true;
    bomb->m_RigidBody2D->SetVelocity(
        RANDOM_DIRECT || !m_TargetShoot ? Vec2{m_KegSpeed, Random::Range(0.0f, kHighestThrow)}
                                        : (m_TargetShoot->Position() - Position()).Normalized() * std::abs(m_KegSpeed));
    if (m_Anim) {
        m_Anim->PlayOnce("attack").mixSeconds = 0;
        m_Anim->AddAnimation(0, "idle", true);
    }
    if (!m_Sound.empty()) PlayPieceSound(*this, m_Sound);
    ShowWarning();
}

void AutoSpawnBombTrap::ShowWarning() {
    if (!NEED_WARNING) return;
    const Vec2 place = IntoPicture(FindWarningPos());
    InGameManager::ShowWarning(place.x, place.y, /*delay*/ 0, /*scale*/ 1);
}

Vec2 AutoSpawnBombTrap::FindWarningPos() const {
    if (m_DirectShoot == Vec2{}) return Position();
    // Looks up to 20 units ahead. Shooting left with the box met at x 12, the sign goes 1.8
    // further, to 10.2; with nothing met it stays at the trap.
    const PhysicsHit view = Physics::RayCast(Position(), m_DirectShoot, kLooksAhead, Layers::Mask({GameTag::CAM_BOX}));
    return view ? view.point + m_DirectShoot.Normalized() * kSignWithinView : Position();
}
