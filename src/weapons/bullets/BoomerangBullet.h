#pragma once
#include "weapons/bullets/BulletController.h"
#include "weapons/bullets/Homing.h"

enum class BoomerangPhase : std::int32_t { MoveForward, MoveBackward };

// What would end another bullet turns this one back to its shooter; on that way it hurts more.
class BoomerangBullet : public BulletController {
    COMPONENT(BoomerangBullet)
public:
    void UpdateRenderOrder() override;
    void StartMove(Vec2 target, int bulletIndex, float timeLife, bool isScale) override;
    Routine IEndMove() override { co_return; }
    void ForceDestroy() override;
    void DoBoomWithGround() override;
    bool DoCollideWithFoe(const Target& foe) override;

protected:
    void OnFixedUpdate() override;

private:
    bool IsReturning() const { return m_CurPhase == BoomerangPhase::MoveBackward; }
    void UpdateDam();
    void DoMoveBackward();
    void UpdateBoomerangMovement();

    bool m_IsMoveBackByEnemy = false; // at its first hit, whatever it could pierce
    BoomerangPhase m_CurPhase = BoomerangPhase::MoveForward;
    float m_DamCache = 100;
    Homing m_WayHome{/*looksEvery*/ 0.25f, /*reach*/ 0.5f};
};
