/*
 * Lays out a boss on top of Z_Gunner: the protected overrides hook into the fight, and the private
 * routines carry out the skills. Their settings come in two ways, references and speeds as fields,
 * damages through LoadConfig.
 */
#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Gunner.h"

class LineController;
class WarningBomb;
class ZombieBomb;

// A gunslinging woodpecker. He dashes beak first, empties his revolvers at a marker, and leaps across dropping eggs.
class BossSheriff : public Boss<Z_Gunner> {
    COMPONENT(BossSheriff)
public:
    enum class Skill : std::int32_t { None, WoodPicking, Rulo6, FireInTheEgg };

    void LoadPrefabs() override;
    void LoadConfig() override;

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void ShowIdle(bool isForce) override;
    void OnDeath() override;

private:
    Routine IShine();

    Routine DoSkill_WoodPicking();

    Routine DoSkill_Rulo6();
    void UpdateAimTarget();
    void ShowAimLockTarget(bool isShow) const;
    void DoFollowTarget();
    void DoRulo6Fire();
    Routine OnRulo6Fire(Ref<Object> muzzle);

    Routine DoSkill_FireInTheEgg();
    void JumpToPos(Vec2 target);
    // Runs until it is stopped from outside.
    Routine DoFireInTheEggDropBomb();
    void OnDropBomb();

    Ref<ZombieDamBox> m_DamBox;
    float m_WoodPickingMoveSpeed = 16;
    int numberRulo6 = 6; // he fires one volley more
    Ref<Object> m_FirePoint1, m_FirePoint2, m_BombSpawnPoint;
    Ref<LineController> m_AimingLine;
    Ref<Skeleton> m_AnimLockTarget, m_WarningRulo6;
    Ref<ZombieBomb> m_PrefEgg;
    Ref<WarningBomb> m_PrefabWarningBomb;
    // Zero until LoadConfig has read them.
    float m_DamRulo6 = 0, m_DamWoodPicking = 0, m_DamFireInTheEgg = 0;
    // While set, the marker and m_PosGunDirect stay put, so the hero can step out of the aim.
    bool IS_LOCK_AIM = false;
};
