#pragma once
#include "bosses/kit/Boss.h"
#include "enemies/kinds/Z_Runner.h"

// A shark that swims through the ground. It hunts on foot, glides across the arena with only its fin showing, or bites
// from below. Under the ground it can't be hit.
class BossSharky : public Boss<Z_Runner> {
    COMPONENT(BossSharky)
public:
    enum class Skill : std::int32_t { None, Smash, Dive, Sharkbite };

    void LoadConfig() override;
    bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) override;
    void ShowShadow() override;

protected:
    void OnCreate() override;
    void StartFight() override;
    BossSkill ChooseSkill() override;

private:
    Routine DoSkill_Smash();

    Routine DoSkill_Dive();
    Tween Glide();

    Routine DoSkill_Sharkbite();
    void Bite();
    void DoSharkbiteEnd();

    void Submerge(); // until the skill ends
    void Surface();
    void MoveToX(float x);

    Ref<ZombieDamBox> m_DamBox; // of the glide and of the bite from below
    float m_DiveMoveSpeed = 20;
    float m_DamSharkBite = 0, m_DamDive = 0;
    bool m_HasDrawn = false, m_IsSubmerged = false;
};
