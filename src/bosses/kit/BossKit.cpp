#include "bosses/kit/BossKit.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/camera/MyCamera2DFollow.h"
#include "engine/physics/Body.h"
#include "heroes/body/HeroController.h"

std::vector<float> BossKit::SkillDamages(const ZombieModel& boss, std::initializer_list<const char*> keys) {
    std::vector<float> damages;
    for (const char* key : keys) {
        const DBEnemySkill* skill = boss.m_EnemyData ? boss.m_EnemyData->skills.Find(key) : nullptr;
        if (!skill) return std::vector<float>(keys.size(), boss.m_Dmg);
        damages.push_back(boss.m_Dmg * skill->dmg);
    }
    return damages;
}

int BossKit::DrawSkill(int count, int last) {
    int skill = 0;
    do {
        skill = Random::Range(1, 100) % count + 1;
    } while (skill == last && count > 1);
    return skill;
}

bool BossKit::IsInSecondPhase(const ZombieController& boss) { return boss.GetHPRatio() <= 0.5f; }

bool BossKit::IsCameraLocked() {
    const auto* camera = Object::FindOfType<GameCameraController>();
    if (!camera || !camera->m_TargetFollow || camera->m_CamProps->m_LockX) return true;
    const bool isFollowing = !camera->m_CameraFollow || camera->m_CameraFollow->m_EnableFollow;
    return !isFollowing || !camera->m_TargetFollow->GetComponent<HeroController>();
}

BossArena BossKit::FindArena(const ZombieController& boss, float margin, float halfWidthWithoutCamera) {
    constexpr float kEdges = 3; // of the view that nobody goes to
    const auto* camera = Object::FindOfType<GameCameraController>();
    const Vec2 centre{camera ? camera->Position().x : boss.Position().x, boss.Position().y};
    const Vec2 half{camera ? (camera->m_CamProps->m_CameraWidth - kEdges) / 2 - margin : halfWidthWithoutCamera, 0};
    return {centre - half, centre + half, centre};
}

BossDash BossKit::ChooseDash(const ZombieController& boss, const BossArena& arena, MoveDirect last,
                             bool isCameraLocked) {
    constexpr float kPastTarget = 8;
    const ZombieTargetAttack* target = boss.m_TargetAttack.Get();
    const bool isRight = target ? target->Position().x >= boss.Position().x : last != MoveDirect::Right;
    BossDash dash{isRight ? MoveDirect::Right : MoveDirect::Left, boss.Position(),
                  isRight ? arena.m_RightPos : arena.m_LeftPos};
    if (!target) dash.m_StartPos = isRight ? arena.m_LeftPos : arena.m_RightPos;
    const bool goesAlong = !isCameraLocked && GameDataManager::getInstance()->m_GameMode == GameMode::Strike;
    if (target && goesAlong)
        dash.m_EndPos = {target->Position().x + kPastTarget * static_cast<float>(dash.m_Direct), boss.Position().y};
    return dash;
}

void BossKit::KeepInside(const ZombieController& boss, const BossArena& arena) {
    Body& body = *boss.m_RigidBody;
    const float x = boss.Position().x, speed = body.Velocity().x;
    const bool isLeft = speed < 0 && x < arena.m_LeftPos.x;
    const bool isRight = speed > 0 && x > arena.m_RightPos.x;
    if (!isLeft && !isRight) return;
    body.SetVelocityX(0);
    boss.GetObject()->SetPosition({isLeft ? arena.m_LeftPos.x : arena.m_RightPos.x, boss.Position().y});
}
