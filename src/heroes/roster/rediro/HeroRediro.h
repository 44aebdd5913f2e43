#pragma once
#include "heroes/body/HeroController.h"

class EffectIgnite;
class EffectSpeed;
class RollTheDiceGrenade;
class Target;

enum class DiceType : std::int32_t { Red, White, Black };

// Rediro, the gambler: his shield takes the next three hits, his die burns, slows or only hurts, and he is lucky with
// critical hits.
class HeroRediro : public HeroController {
    COMPONENT(HeroRediro)
public:
    static constexpr char REDIRO_WHITE_DICE_SLOW[] = "rediro_white_dice_slow";

    std::vector<float> m_RollTheDiceRate; // running sums of the dice's chances

    void LoadPrefabs() override;
    bool DoHitted(const DamModel& dam) override;
    DiceType GetDiceType(int roll) const; // from 0 to 100
    void OnExplosionEnemy(const Target& foe, DiceType dice);
    void OnExploseObj(const Target& thing, DiceType dice);

protected:
    void OnCreate() override;

private:
    void LoadSkillData();
    void LoadDice();

    void DoStartSkill_LuckShield(RunningSkill& shield);
    void DoEndSkill_LuckShield(RunningSkill& shield);
    void DoRemoveLuckShield();

    void DoStartSkill_RollTheDice(RunningSkill& skill);
    void SpawnRollTheDiceGrenade(DiceType dice);
    float GetDmgRollTheDice(DiceType dice) const;
    void ApplyRedDiceIgnite(const Target& foe);
    void ApplyWhiteDiceSlow(const Target& foe);

    SkillRef m_SkillLuckShield, m_SkillRollTheDice, m_SkillLucky;
    float m_BaseBonusCritChance = 0.2f, m_BonusBonusCritChance = 0;

    int m_LuckShieldBlockCount = 3;
    int m_CurrentLuckShieldBlockCount = 0; // 0 while the shield isn't up
    float m_LuckShieldDuration = 5;        // seconds

    float m_DmgRatioRollTheDice = 1;
    float m_DmgRatioRedDice = 1.8f, m_DmgRatioWhiteDice = 1, m_DmgRatioBlackDice = 0.5f;
    float m_DmgRatioRedDiceIgnite = 0.1f, m_RedDiceIgniteDuration = 8;
    float m_SlowRatioWhiteDice = 0.6f, m_WhiteDiceSlowDuration = 8;
    Ref<RollTheDiceGrenade> m_RollTheDiceGrenadePref;
    Ref<EffectIgnite> m_RedDiceIgnitePref;
    Ref<EffectSpeed> m_WhiteDiceSlowPref;
};
