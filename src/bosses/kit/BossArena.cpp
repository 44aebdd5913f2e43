/*
 * Works out where a boss may go, from the camera's view and its own position. FindEdges stores the
 * middle and both ends of the arena; ChooseDash and KeepInside then read them, so it has to run
 * first.
 */
#include "bosses/kit/BossArena.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/physics/Body.h"
#include "heroes/body/HeroController.h"

namespace {
constexpr float kEdges = 3; // of the view that nobody goes to
constexpr float kHalfWidthWithoutCamera = 10;
constexpr float kPastTarget = 8;
}

// The view counts as locked unless a camera that is free to move sideways is following a hero. No
// camera at all also means locked.
bool BossArena::IsCameraLocked() {
    const auto* camera = Object::FindOfType<GameCameraController>();
    if (!camera || !camera->m_TargetFollow || camera->m_CamProps->m_LockX) return true;
    return !camera->IsFollowing() || !camera->m_TargetFollow->GetComponent<HeroController>();
}

void BossArena::FindEdges(const ZombieController& boss, float margin) {
    const auto* camera = Object::FindOfType<GameCameraController>();
    // A view 33 wide and a margin of 2 give (33 - 3) / 2 - 2 = 13 to each side; without a camera
    // it is 10 - 2 = 8.
    const Vec2 half{(camera ? (camera->m_CamProps->m_CameraWidth - kEdges) / 2 : kHalfWidthWithoutCamera) - margin, 0};
    m_FirstPos = {camera ? camera->Position().x : boss.Position().x, boss.Position().y};
    m_LeftPos = m_FirstPos - half;
    m_RightPos = m_FirstPos + half;
}

BossDash BossArena::ChooseDash(const ZombieController& boss, MoveDirect last) const {
    const ZombieTargetAttack* target = boss.Target();
    // Without a target the dash goes against the last one, and below it starts from the opposite
    // end to cross the whole arena.
    const bool isRight = target ? target->Position().x >= boss.Position().x : last != MoveDirect::Right;
    BossDash dash{isRight ? MoveDirect::Right : MoveDirect::Left, boss.Position(), isRight ? m_RightPos : m_LeftPos};
    if (!target) dash.m_StartPos = isRight ? m_LeftPos : m_RightPos;
    const bool goesAlong = !m_IsLockCam && GameDataManager::getInstance()->m_GameMode == GameMode::Strike;
    if (target && goesAlong)
        dash.m_EndPos = {target->Position().x + kPastTarget * static_cast<float>(dash.m_Direct), boss.Position().y};
    return dash;
}

void BossArena::KeepInside(const ZombieController& boss) const {
    Body& body = *boss.m_RigidBody;
    const float x = boss.Position().x, speed = body.Velocity().x;
    // Only outward movement is stopped, so a boss that is still outside can come in.
    const bool isLeft = speed < 0 && x < m_LeftPos.x;
    const bool isRight = speed > 0 && x > m_RightPos.x;
    if (!m_IsLockCam || (!isLeft && !isRight)) return;
    body.SetVelocityX(0);
    boss.GetObject()->SetPosition({isLeft ? m_LeftPos.x : m_RightPos.x, boss.Position().y});
}
