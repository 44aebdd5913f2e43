#pragma once
#include "bosses/kit/HoveringBoss.h"

class GremlinBullet;
class Z_ThrowerBullet;

// Hovers in a stolen gift box and never turns. It sends homing shots, lobs gifts, and flies over the hero to drop more.
class BossGremlin : public HoveringBoss {
    COMPONENT(BossGremlin)
public:
    enum class Skill : std::int32_t { None, ChasingBullet, ThrowGift, DropGift };

    void LoadPrefabs() override;
    void LoadConfig() override;

protected:
    void OnCreate() override;
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override;

private:
    Routine DoSkill_ChasingBullet();
    void SpawnChasingBullet();

    Routine DoSkill_ThrowGift();
    void SpawnThrowGift();

    Routine DoSkill_DropGift();
    Tween FlyTo(float x);
    void SpawnDropGift();

    Ref<Object> m_ThrowPoint, m_ChasingBulletPoint;
    List<Ref<Object>> m_ListDropPoint;
    Ref<GremlinBullet> m_PrefabGremlinBullet;
    Ref<Z_ThrowerBullet> m_PrefabDropGift, m_PrefabThrowGift;
    Ref<TrailRenderer> m_Trail;
    int numberDropGift = 3, numberThrowGift = 3, numberChasingBullet = 3;
    float m_DamThrowGift = 0, m_DamDropGift = 0, m_DamChasingBullet = 0;
    std::uint32_t m_LayerGround = 0;
};
