/*
 * Declares a boss whose skill routines share a few fields as their settings. LoadConfig fills in
 * the damages, OnPhase the number of rounds, and StartFight the place that charges are measured
 * from.
 */
#pragma once
#include "bosses/kit/Boss.h"
#include "bosses/kit/LaserSounds.h"

class BulldozerRocket;

// An armoured vehicle at the left of its arena. It fires a laser along the ground and rockets that lock on, and
// charges.
class Bulldozer : public Boss<ZombieController> {
    COMPONENT(Bulldozer)
public:
    enum class Skill : std::int32_t { None, DozerBlast, DozerRocket, DozerCrush };

    void LoadPrefabs() override;
    void LoadConfig() override;
    void InitAnim() override;
    void UpdateRenderOrder() override;
    void Appear() override;
    // Left empty, so the base's own answer to the hero's death doesn't run for this boss.
    void OnHeroDie() override {}

protected:
    void OnCreate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override;
    void OnDeath() override;
    void ShowIdle(bool isForce) override;

private:
    Routine DoSkill_DozerBlast();
    void OnLaserEvent(const Text& event);
    void HideLaser();
    void LoadAudio() { m_Sounds = LaserSounds::Load(); }

    Routine DoSkill_DozerRocket();
    void SpawnDozerRocket(Vec2 from);

    Routine DoSkill_DozerCrush();
    void SpawnFootStepFX(const Ref<Skeleton>& dust);
    void MoveBack();

    Ref<ZombieDamBox> m_DamBox, m_DamBoxLaser;
    Ref<Object> m_FirePoint_1, m_FirePoint_2, m_FirePoint_3, m_FirePoint_4;
    Ref<BulldozerRocket> m_PrefRocket;
    Ref<Skeleton> m_AnimFootstepLeft, m_AnimFootstepRight, m_AnimLaser;
    // Must be set before the first charge, which takes both its ends from it.
    Vec2 m_FirstPos;
    float m_DamDozerRocket = 0, m_DamDozerCrush = 0, m_DamDozerBlast = 0;
    // Rounds within one skill. The routines compare after a round, so at least one is played
    // whatever stands here.
    int numberDozerRocket = 1, numberDozerCrush = 1, numberDozerBlast = 1;
    float m_DeltaTimeRocket = 2; // seconds between two salvos
    LaserSounds m_Sounds;
};
