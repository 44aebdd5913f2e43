/*
 * Declares a boss with four attack routines, the helpers that spawn their shots and the two ground
 * lists they share.
 */
#pragma once
#include "bosses/kit/HoveringBoss.h"

class EvilMechRocket;
class LineController;
class MovableGround;
class Z_IceBomb;
class ZombieBomb;
class ZombieBulletController;

// The ice giant. He stands behind the level, sinks and raises its grounds, and pelts those that are left.
class BossYmir : public HoveringBoss {
    COMPONENT(BossYmir)
public:
    // OnCreate ties each value except None to its routine.
    enum class Skill : std::int32_t { None, ChasingBullet, GroundingMissile, IceShard, Earthquake };

    void LoadPrefabs() override;
    void LoadConfig() override;
    void UpdateRenderOrder() override;
    void Appear() override;
    void OnHeroRespawn();

protected:
    void OnCreate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override;
    void OnDeath() override;
    void ShowIdle(bool isForce) override;

private:
    Routine DoSkill_ChasingBullet();
    void UpdateAiming();
    void SpawnChasingBullet();

    Routine DoSkill_GroundingMissile();
    void SpawnGroundingMissile();

    Routine DoSkill_IceShard();
    Routine RainShards();
    void SpawnIceShard(std::size_t countIceShard);

    Routine DoSkill_Earthquake();
    void DoEarthquakeFX();
    // Gives places in m_ListMovableGround, so they hold only until that list is collected again.
    std::vector<int> DrawSinkingGrounds() const;

    void UpdateListMovableGround();
    void RandomGroundActive();
    Vec2 GetRandomGroundPos() const;

    Ref<Object> m_ThrowPoint, m_ChasingBulletPoint;
    Ref<LineController> m_AimingLine;
    Ref<Skeleton> m_AnimFire;
    Ref<ZombieBulletController> m_PrefabYmirBullet; // he never fires it
    Ref<Z_IceBomb> m_PrefabIceShard;
    Ref<EvilMechRocket> m_PrefabGroundingMissile;
    Ref<ZombieBomb> m_PrefabSnowBomb;
    // Keeps the sunken ones as well, so that an earthquake can raise them.
    std::vector<Ref<MovableGround>> m_ListMovableGround;        // from left to right
    std::vector<Ref<MovableGround>> m_ListMovableGround_Active; // those that stand, shuffled
    // Filled by LoadConfig and written into each shot as it spawns.
    float m_DamGroundingMissile = 0, m_DamIceShard = 0, m_DamChasingBullet = 0;
    // Set by OnPhase. The missiles' number counts volleys, and it is checked after a volley, so
    // even 0 gives one.
    int numberIceShard = 0, numberGroundingMissile = 0, numberChasingBullet = 0;
    // The next missile's place in the standing list; it starts from 0 with each volley.
    std::size_t rocketIndex = 0;
};
