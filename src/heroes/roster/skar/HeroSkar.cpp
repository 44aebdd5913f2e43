/*
 * Runs two timed buffs, one for the rate of fire and one for the critical chance, and turns
 * critical hits into health. Both skills begin with StartBuff and then change weapon or hero
 * values through the RunningSkill, to which the change belongs. The heal takes another path:
 * OnBulletFired hangs a callback on the bullet, which reports its hit later. The two meet in that
 * a higher critical chance brings more heals.
 */
#include "heroes/roster/skar/HeroSkar.h"

#include "data/models/SkillCodes.h"
#include "engine/core/UnlessGone.h"
#include "engine/draw/Renderers.h"
#include "engine/physics/Body.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/bullets/BulletController.h"

REFLECT_COMPONENT(HeroSkar, HeroMercBase, FIELDS(m_FXRage, m_FXPunish), METHODS())

namespace {
using enum HeroSkill::NameCode;

constexpr int kRageTrack = kFirstSkillTrack, kPunishTrack = kSecondSkillTrack;
constexpr int kEndless = 1000000; // bullets
constexpr float kUsualThirst = 0.1f;
}

void HeroSkar::OnCreate() {
    HeroMercBase::OnCreate();
    m_Skills.Add(BerserkerRage, this, &HeroSkar::DoStartSkillBerserkerRage);
    m_Skills.Add(Punish, this, &HeroSkar::DoStartSkillPunish);
    m_OnLoadHeroDataFinish.Add(this, &HeroSkar::LoadSkillData);
    m_SoundRage = GameUtils::LoadAudio("berserk", "Audio/Character/Hero/skill/berserk");
    m_SoundPunish = GameUtils::LoadAudio("punish", "Audio/Character/Hero/skill/punish");
}

void HeroSkar::LoadSkillData() {
    const SkillRef rage = SkillKit::Find(*m_HeroDataCurrent, BerserkerRage);
    // The field's present value serves as the fallback, so a row without this entry leaves it as
    // it is.
    m_SpeedAttackBuff = SkillKit::Read(*rage, "value", m_SpeedAttackBuff);
    m_TimeBerserkerRage = SkillKit::Read(*rage, "time", m_TimeBerserkerRage);
    m_BonusTimeBerserkerRage = SkillKit::ActiveBonus(*rage, "berserker_rage");

    const SkillRef punish = SkillKit::Find(*m_HeroDataCurrent, Punish);
    m_CritBuff = SkillKit::Read(*punish, "value", m_CritBuff);
    m_TimePunish = SkillKit::Read(*punish, "time", m_TimePunish);
    m_BonusTimePunish = SkillKit::ActiveBonus(*punish, "punish");

    const float thirst = SkillKit::Read(*rage, "passive", 0); // it stands in the rage's row
    // A missing or zero share falls back to a tenth, so the heal is never switched off by the
    // data.
    m_PassiveValue = thirst > 0 ? thirst : kUsualThirst;
    m_BonusBerserkerThirst = SkillKit::PassiveBonus(*SkillKit::Find(*m_HeroDataCurrent, BerserkerThirst));
}

// He comes out of a roll, but keeps his momentum.
void HeroSkar::StartBuff(RunningSkill& buff, const Ref<Particles>& glow, const ClipRef& sound) {
    const Vec2 velocity = Legs().Velocity();
    Legs().DoIdle(/*isForced*/ true);
    Legs().SetVelocity(velocity);
    buff.Linger();
    buff.Take(Hold::Pose);
    buff.Emit(glow);
    SoundManager::getInstance()->PlaySound(sound);
}

// ---- berserker rage

void HeroSkar::DoStartSkillBerserkerRage(RunningSkill& rage) {
    StartBuff(rage, m_FXRage, m_SoundRage);
    // The rate starts from the weapon in m_HeroData and not from the current one, so a raised rate
    // is not raised again. A buff of 1 doubles it.
    rage.Set(Gun().CurrentWeapon()->m_Rate, m_HeroData->m_Weapon->m_Rate * (1 + m_SpeedAttackBuff));
    rage.Set(Gun().CurrentWeapon()->m_Bullets, kEndless);
    // The magazine is filled after its size has changed, and a reload under way is broken off
    // because it has nothing left to do.
    Gun().FillMagazine();
    if (Gun().IsReloading()) Gun().EndReload();
    rage.Loop(kRageTrack, "skill_BerserkerRage_loop");
    // The bonus stretches the time: 5 seconds with a bonus of 0.2 become 6.
    rage.EndAfter(m_TimeBerserkerRage * (1 + m_BonusTimeBerserkerRage));
    rage.OnEnd([this] {
        Gun().FillMagazine();
        PlayAtOnce(kRageTrack, "skill_BerserkerRage_end");
    });
}

// ---- punish

void HeroSkar::DoStartSkillPunish(RunningSkill& punish) {
    StartBuff(punish, m_FXPunish, m_SoundPunish);
    // The buff multiplies the chance instead of adding to it: 0.15 with a buff of 1 becomes 0.3.
    punish.Set(m_HeroDataCurrent->m_CritChance, m_HeroData->m_CritChance * (1 + m_CritBuff));
    punish.Play(kPunishTrack, "skill_Punish_start", "skill_Punish_loop");
    punish.EndAfter(m_TimePunish * (1 + m_BonusTimePunish));
    punish.OnEnd([this] { PlayAtOnce(kPunishTrack, "skill_Punish_end"); });
}

// ---- berserker thirst

void HeroSkar::OnBulletFired(BulletController& bullet) {
    // A bullet may outlive the hero who fired it; UnlessGone keeps its callback from reaching him
    // then.
    bullet.m_OnBulletHitEnemy = UnlessGone(this, &HeroSkar::OnBulletHitEnemy);
}

void HeroSkar::OnBulletHitEnemy(const BulletHit& hit) {
    // A bullet still in flight can hit after his death and must not heal him. Otherwise a critical
    // hit of 200 with a share of 0.1 and a bonus of 0.5 gives 30.
    if (IsDead() || !hit.dam_model.m_IsCrit) return;
    Health().SetHPChange(hit.dam_model.m_Dam * m_PassiveValue * (1 + m_BonusBerserkerThirst), /*showsNumber*/ true);
}
