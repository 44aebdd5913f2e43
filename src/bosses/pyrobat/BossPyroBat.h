#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_DragonFly.h"

// A giant bat. In turns it spits fans of fire, and dives at the hero and rebounds from the walls of its roost.
class BossPyroBat : public Boss<Z_FireBat> {
    COMPONENT(BossPyroBat)
public:
    enum class Skill : std::int32_t { None, Fire, Dive };

    Vec2 m_DiveDirect;

    void InitEnemy() override {} // it stays a boss
    void LoadPrefabs() override;
    void LoadConfig() override;
    void DoSpawnBullet(Vec2 posSpawn) override;
    void OnLanding() override;
    void OnHeroDie() override {}

    virtual bool DoReflectWithGround(const Collider& wall);

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;
    void StartFight() override;
    BossSkill ChooseSkill() override { return InTurn(Skill::Fire, Skill::Dive); }
    void OnPhase(int phase) override;
    void DieAsItsKind(float dam, DamType damType, bool animDie) override { DieOrigin(dam, damType, animDie); }
    void OnDeath() override { HangInAir(); }

private:
    Routine DoSkill_Fire();

    Routine DoSkill_Dive();
    void PrepareDive();
    void MoveByPhysics(Vec2 point);
    void UpdateDive();
    void StopDive();
    void EndSkillDive();
    void LookToHero();
    std::optional<Vec2> NormalOf(const Collider& wall) const;

    Ref<ZombieDamBox> m_DiveDamBox; // with a model of its own
    Ref<TrailRenderer> m_Trail;
    float m_DiveSpeed = 18;
    int m_DiveNumber = 0, m_DiveCount = 0; // of a series, and left of it
    bool m_WaitForDiveEnd = false;         // it is on its way home
    Vec2 m_SpawnPos, m_DiveTarget;
    Ref<Object> m_LastCollider;
};
