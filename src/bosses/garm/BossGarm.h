#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Dog.h"

class GarmFireBullet;

// A hound with two heads. He leaps and bites as a dog does, spits fire in arcs, and howls for his pack.
class BossGarm : public Boss<Z_Dog> {
    COMPONENT(BossGarm)
public:
    enum class Skill : std::int32_t { None, Slam, FireBreath, CallOfThePack };

    Ref<GarmFireBullet> m_PrefBullet;
    List<Ref<Particles>> m_ListFireFX; // they burn from his first howl on
    std::vector<Ref<Z_Dog>> m_ListDogs;

    void LoadPrefabs() override;
    void LoadAudio() override;
    void LoadConfig() override;
    void UpdateRenderOrder() override;
    void OnLanding() override;
    void OnJumpFinish() override;

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;
    void OnPhase(int phase) override;
    void OnDeath() override;

private:
    void BeginSkill(float damage, float range);

    Routine DoSkill_Slam();
    void OnEndSlam();

    Routine DoSkill_FireBreath();
    void SpawnFireBullet(int number);

    Routine DoSkill_CallOfThePack();
    void OnHowl();
    void SpawnDogs(int index);
    Vec2 PlaceOfDog(int index) const;
    void OnDogDie(ZombieController* dog);

    void StartFireFX() { StartRoutine(ISwitchFlames(true)); }
    void StopFireFX() { StartRoutine(ISwitchFlames(false)); }
    Routine ISwitchFlames(bool on);

    Ref<ZombieDamBox> m_DamBox; // the ground around his landing
    Ref<Z_Dog> m_PrefDog;
    Ref<Particles> m_PrefFXLand;
    float m_RangeSlam = 30, m_RangeFireBreath = 100;
    int maxDog = 2; // he calls no more while so many live
    float m_DamSlam = 0, m_DamFireBreath = 0;
    float m_TimeSkill_Slam = 0; // seconds
    int roundFireBreath = 0;    // bursts after the first
    int numberBullet = 0, numberDog = 0;
    ClipRef m_SoundBreath;
};
