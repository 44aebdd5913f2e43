/*
 * Runs a hero who blocks hits with a counted shield, throws a die with a random effect and has a
 * raised critical chance. The shield's state is one counter, which DoHitted counts down before
 * damage can reach the base class. A throw picks the colour first; the grenade carries it and
 * calls back on its burst, where damage and the colour's effect are applied. The ratios and
 * chances come from LoadSkillData, which has to run before a roll can follow the configured odds.
 */
#include "heroes/roster/rediro/HeroRediro.h"

#include "data/facade/Config.h"
#include "data/models/SkillCodes.h"
#include "data/tuning/SkillTuning.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "heroes/roster/rediro/RollTheDiceGrenade.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/status/StatusEffect.h"

REFLECT_COMPONENT(HeroRediro, HeroController,
                  FIELDS(m_RollTheDiceGrenadePref, m_RedDiceIgnitePref, m_WhiteDiceSlowPref), METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kShieldTrack = kFirstLookTrack, kDiceTrack = kSecondSkillTrack;
constexpr int kDiceReserve = 5, kEffectReserve = 10;
constexpr float kShieldRises = 1, kThrowLasts = 0.2f; // seconds
constexpr int kHighestRoll = 100;
constexpr float kSlack = 1e-5f; // of a sum of chances
constexpr char kSoundBlock[] = "Audio/Character/Hero/skill/luck_block";
constexpr char kSoundRoll[] = "Audio/Character/Hero/skill/dice_roll";

Text ShieldLoop(int blocks) { return "skill_luckshield_loop" + std::to_string(blocks); }
}

void HeroRediro::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(LuckShield, this, &HeroRediro::DoStartSkill_LuckShield);
    m_Skills.Add(RollTheDice, this, &HeroRediro::DoStartSkill_RollTheDice);
    m_OnLoadHeroDataFinish.Add(this, &HeroRediro::LoadSkillData);
}

void HeroRediro::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_RollTheDiceGrenadePref, kDiceReserve);
    SkillKit::Stock(*this, m_RedDiceIgnitePref, kEffectReserve);
    SkillKit::Stock(*this, m_WhiteDiceSlowPref, kEffectReserve);
}

void HeroRediro::LoadSkillData() {
    m_SkillLuckShield = SkillKit::Find(*m_HeroDataCurrent, LuckShield);
    m_LuckShieldDuration = SkillKit::Read(*m_SkillLuckShield, "time", 5);
    SkillKit::ShortenCooldown(*this, *m_SkillLuckShield, SkillKit::ActiveBonus(*m_SkillLuckShield, "luck_shield"));

    m_SkillRollTheDice = SkillKit::Find(*m_HeroDataCurrent, RollTheDice);
    m_DmgRatioRollTheDice = SkillKit::Read(*m_SkillRollTheDice, "dmg", 1);
    SkillKit::ShortenCooldown(*this, *m_SkillRollTheDice, SkillKit::ActiveBonus(*m_SkillRollTheDice, "roll_the_dice"));
    LoadDice();

    m_SkillLucky = SkillKit::Find(*m_HeroDataCurrent, Lucky);
    m_BaseBonusCritChance = SkillKit::Read(*m_SkillLucky, "passive", 0.2f);
    m_BonusBonusCritChance = SkillKit::PassiveBonus(*m_SkillLucky);
    // From the model's own chance, for the arena loads twice.
    m_HeroDataCurrent->m_CritChance = m_HeroData->m_CritChance + m_BaseBonusCritChance + m_BonusBonusCritChance;
}

void HeroRediro::LoadDice() {
    const auto number = [](const Tuning::TextKey& key, DiceType dice) {
        // The config is indexed by the enum's value: Red reads entry 0, White 1 and Black 2.
        return DBHelper::GetConfigNumber(key, static_cast<int>(dice));
    };
    m_DmgRatioRedDice = number(Tuning::ROLL_THE_DICE_DMG, DiceType::Red);
    m_DmgRatioWhiteDice = number(Tuning::ROLL_THE_DICE_DMG, DiceType::White);
    m_DmgRatioBlackDice = number(Tuning::ROLL_THE_DICE_DMG, DiceType::Black);
    // The data can be loaded more than once, and old sums left in front would spoil the lookup in
    // GetDiceType.
    m_RollTheDiceRate.clear();
    float sum = 0;
    // Pushes running sums, in the order of the enum: chances of 0.5, 0.3 and 0.2 become 0.5, 0.8
    // and 1. GetDiceType turns a position in this list back into a colour, so the order mustn't
    // change.
    for (const DiceType dice : {DiceType::Red, DiceType::White, DiceType::Black})
        m_RollTheDiceRate.push_back(sum += number(Tuning::ROLL_THE_DICE_RATE, dice));
}

// ---- luck shield

void HeroRediro::DoStartSkill_LuckShield(RunningSkill& shield) {
    shield.OutlastFalls();
    shield.Play(kShieldTrack, "skill_luckshield_start", ShieldLoop(m_LuckShieldBlockCount));
    SoundConfig::PlaySoundSkillShieldStart();
    // The counter is still 0 while the shield rises, so hits in this first second go through.
    shield.After(kShieldRises, [this, &shield] { DoEndSkill_LuckShield(shield); });
}

void HeroRediro::DoEndSkill_LuckShield(RunningSkill& shield) {
    shield.Linger();
    // This is what makes DoHitted block. From here the shield lasts until the time or the blocks
    // run out, and both ways lead to DoRemoveLuckShield.
    shield.Set(m_CurrentLuckShieldBlockCount, m_LuckShieldBlockCount);
    shield.After(m_LuckShieldDuration, [this] { DoRemoveLuckShield(); });
}

void HeroRediro::DoRemoveLuckShield() {
    // The counter isn't cleared by hand, since it was set through the skill that ends here. The
    // closing animation comes after that and is played by the hero himself.
    m_Skills.End(LuckShield);
    PlayAtOnce(kShieldTrack, "skill_luckshield_end");
    SoundConfig::PlaySoundSkillShieldEnd();
}

bool HeroRediro::DoHitted(const DamModel& dam) {
    // Without blocks left, a hit takes the usual way through the base class.
    if (m_CurrentLuckShieldBlockCount <= 0) return HeroController::DoHitted(dam);
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundBlock));
    // A block costs one count however strong the hit is. From 3 the loop changes to the picture
    // for 2, then 1, and the third hit takes the shield down.
    if (--m_CurrentLuckShieldBlockCount > 0)
        m_Skills.Running(LuckShield)->Loop(kShieldTrack, ShieldLoop(m_CurrentLuckShieldBlockCount));
    else
        DoRemoveLuckShield();
    return true;
}

// ---- roll the dice

void HeroRediro::DoStartSkill_RollTheDice(RunningSkill& skill) {
    // The + 1 is there so that 100 can be rolled too; GetDiceType expects 0 to 100.
    SpawnRollTheDiceGrenade(GetDiceType(Random::Range(0, kHighestRoll + 1)));
    SoundManager::getInstance()->PlaySound(Clip::Load(kSoundRoll));
    skill.Play(kDiceTrack, "skill_rollthedice");
    skill.EndAfter(kThrowLasts);
}

DiceType HeroRediro::GetDiceType(int roll) const {
    const float luck = static_cast<float>(roll) / kHighestRoll;
    // Finds the first sum that reaches the roll. With sums of 0.5, 0.8 and 1, rolls up to 50 are
    // red, 51 to 80 white and the rest black. The slack makes up for rounding, as 0.5 + 0.3 in
    // floats may fall just short of 0.8.
    const auto reached = std::ranges::find_if(m_RollTheDiceRate, [&](float sum) { return sum + kSlack >= luck; });
    // Covers an empty list and chances that add up to less than the roll.
    if (reached == m_RollTheDiceRate.end()) return DiceType::Black;
    return static_cast<DiceType>(reached - m_RollTheDiceRate.begin());
}

void HeroRediro::SpawnRollTheDiceGrenade(DiceType dice) {
    RollTheDiceGrenade* grenade = Pool::Spawn(m_RollTheDiceGrenadePref, SkillKit::FirePoint(*this));
    // Hero and colour go in before the die starts, because its burst reports to this hero with
    // this colour.
    grenade->m_Hero = this;
    grenade->SetDice(dice);
    grenade->StartActive(SkillKit::AimedAt(*this));
}

float HeroRediro::GetDmgRollTheDice(DiceType dice) const {
    // In the order of DiceType, whose value is the index. A DPS of 100 with a skill ratio of 1
    // makes 180 for red, 100 for white and 50 for black.
    const float factors[] = {m_DmgRatioRedDice, m_DmgRatioWhiteDice, m_DmgRatioBlackDice};
    return GetDPS() * m_DmgRatioRollTheDice * factors[static_cast<int>(dice)];
}

void HeroRediro::OnExplosionEnemy(const Target& foe, DiceType dice) {
    // The damage is worked out at the burst and not at the throw, and the position passed along is
    // the hero's own, not the die's.
    foe.HitBySkill(this, GetDmgRollTheDice(dice), Position());
    if (dice == DiceType::Red) ApplyRedDiceIgnite(foe);
    if (dice == DiceType::White) ApplyWhiteDiceSlow(foe);
}

// Things take the damage alone; burning and slowing are for foes.
void HeroRediro::OnExploseObj(const Target& thing, DiceType dice) { thing.Hit({.m_Dam = GetDmgRollTheDice(dice)}); }

void HeroRediro::ApplyRedDiceIgnite(const Target& foe) {
    // Doesn't use the skill's own ratio: a DPS of 100 burns for 10, whatever the die's hit was
    // worth.
    const float dps = m_HeroDataCurrent->GetDPS() * m_DmgRatioRedDiceIgnite;
    EffectIgnite::Put(m_RedDiceIgnitePref, this, foe, dps, m_RedDiceIgniteDuration);
}

void HeroRediro::ApplyWhiteDiceSlow(const Target& foe) {
    // The buff is negative to slow: a ratio of 0.6 is passed as -0.6.
    const SpeedBuff slow{.m_NameCode = REDIRO_WHITE_DICE_SLOW,
                         .m_SpeedBuff = -m_SlowRatioWhiteDice,
                         .m_Duration = m_WhiteDiceSlowDuration};
    EffectSpeed::Put(m_WhiteDiceSlowPref, this, foe, slow);
}
