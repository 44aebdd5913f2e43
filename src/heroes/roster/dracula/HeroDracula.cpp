/*
 * Ties Dracula's damage to his missing health and runs his two skills. LoadSkillData keeps his
 * plain damage aside, and UpdateDamage builds the current figure from it after hits, heals and
 * forced respawns. During the rage, kill notices go through SpawnSoul, which sends out an FXSoul
 * that heals him on arrival; that heal in turn can change his damage. The swamp is handed over to
 * the HeroAuraController, started and ended along with the skill.
 */
#include "heroes/roster/dracula/HeroDracula.h"

#include "data/models/SkillCodes.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/roster/dracula/FXSoul.h"
#include "heroes/roster/dracula/HeroAuraController.h"
#include "heroes/skills/SkillKit.h"

REFLECT_COMPONENT(HeroDracula, HeroController, FIELDS(m_FXBat, m_FXRage, m_HeroAura, m_PrefabFXSoul),
                  METHODS(OnBulletKillEnemy, OnHeroDie))

namespace {
using enum HeroSkill::NameCode;

// Separate tracks, so that one skill's animation doesn't replace the other's when both run.
constexpr int kRageTrack = kFirstSkillTrack, kSwampTrack = kSecondSkillTrack;
constexpr int kSouls = 5; // made in advance
constexpr float kUsualPassiveMax = 0.5f;
constexpr float kBloodlust = 2;
}

void HeroDracula::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(BloodseekerRage, this, &HeroDracula::DoStartSkill_BloodseekerRage);
    m_Skills.Add(SwampsOfDrainLiars, this, &HeroDracula::DoStartSkill_SwampsOfDrainLiars);
    m_OnLoadHeroDataFinish.Add(this, &HeroDracula::LoadSkillData);
    Health().m_OnHitted.Add(this, [this](const DamModel&) { UpdateDamage(); });
    Health().m_OnHeal.Add(this, &HeroDracula::UpdateDamage);
    Legs().m_OnJump.Add(this, [this] { m_FXBat->Play(); });
    m_SoundRage = GameUtils::LoadAudio("bloodseeker", "Audio/Character/Hero/skill/bloodseeker");
    m_SoundSwamp = GameUtils::LoadAudio("swamp", "Audio/Character/Hero/skill/swamp");
}

void HeroDracula::OnEnable() {
    // Both keys have a method of the same name in METHODS; Observe itself is told of none.
    Notifications::Observe(this, NotificationKey::OnBulletKillEnemy);
    Notifications::Observe(this, NotificationKey::OnHeroDie);
}
void HeroDracula::OnDisable() { Notifications::Leave(this); }

void HeroDracula::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_PrefabFXSoul, kSouls);
}

void HeroDracula::LoadSkillData() {
    // UpdateDamage overwrites m_HeroData->m_Dmg, so the plain value is saved here. Building on the
    // changed one would pile bonus upon bonus.
    m_OriginDam = m_HeroData->m_Dmg;

    const SkillRef rage = SkillKit::Find(*m_HeroDataCurrent, BloodseekerRage);
    // Never below 1, so the rage can't weaken him.
    m_DamRatioBloodseekerRage = std::max(SkillKit::ReadRatio(*rage, 1), 1.0f);
    // Without a "time" entry the value that the field already has stays.
    m_TimeBloodseekerRage = rage->m_SkillData.Get("time", m_TimeBloodseekerRage);
    m_BonusHealBloodseekerRage = SkillKit::ActiveBonus(*rage, "bloodseeker_rage");

    const SkillRef swamp = SkillKit::Find(*m_HeroDataCurrent, SwampsOfDrainLiars);
    m_DamRatioSwampsOfDrainLiars = SkillKit::ReadRatio(*swamp, 1);
    m_TimeSwampsOfDrainLiars = swamp->m_SkillData.Get("time", m_TimeSwampsOfDrainLiars);
    m_BonusSwampsOfDrainLiars = SkillKit::ActiveBonus(*swamp, "swamps_of_drain_liars");

    const SkillRef passive = SkillKit::Find(*m_HeroDataCurrent, Dracula);
    m_DamBonusByPassiveMax = passive->m_SkillData.Get("passive", kUsualPassiveMax) + SkillKit::PassiveBonus(*passive);
}

// ---- his damage

// Only a change of his health calls this: the rage enters and leaves his damage at the next hit or heal.
void HeroDracula::UpdateDamage() {
    const float full = m_HeroData->m_HP, left = m_HeroDataCurrent->m_HP;
    // Missing health is measured against what is left, so the bonus is at its full size from half
    // health down. With 800 of 1000 left and a maximum of 0.5 it is 200 / 800 * 0.5 = 0.125. At
    // zero health the old bonus stays, which avoids a division by zero.
    if (full > 0 && left > 0) m_DamBonusByPassive = Clamp01((full - left) / left) * m_DamBonusByPassiveMax;
    const float rage = m_Skills.Running(BloodseekerRage) ? m_DamRatioBloodseekerRage : 1;
    // Written to both sets of data, so whoever reads either one finds the same damage.
    m_HeroData->m_Dmg = m_HeroDataCurrent->m_Dmg = m_OriginDam * (1 + m_DamBonusByPassive) * rage;
}

// A revive has filled his health and found his rage ended.
void HeroDracula::DoRespawn(float timeWait, bool isForced) {
    HeroController::DoRespawn(timeWait, isForced);
    // Needed because the base class has changed his health by now, and the damage must be worked
    // out from the new amount.
    if (isForced) UpdateDamage();
}

float HeroDracula::GetDamBullet(bool isSpecial) {
    // Doubles what the base class returns, so its own rules for special bullets still count.
    return HeroController::GetDamBullet(isSpecial) * (isSpecial ? kBloodlust : 1);
}
float HeroDracula::GetSubDamRatioByHero() const { return kBloodlust; }

// ---- bloodseeker rage

void HeroDracula::DoStartSkill_BloodseekerRage(RunningSkill& rage) {
    rage.Linger();
    rage.Play(kRageTrack, "skill_BloodseekersRage_start", "skill_BloodseekersRage_loop");
    rage.Emit(m_FXRage);
    SoundManager::getInstance()->PlaySound(m_SoundRage);
    rage.EndAfter(m_TimeBloodseekerRage);
    // Played on the rage's own track, where it takes the place of the loop.
    rage.OnEnd([this] { PlayAtOnce(kRageTrack, "skill_BloodseekersRage_end"); });
}

void HeroDracula::OnBulletKillEnemy(const Notification& notification) {
    const Ref<ZombieController> enemy = notification.Data<EnemyKill>().enemy;
    // The soul starts at the hit box, or at the enemy's own position if there is none.
    if (enemy) SpawnSoul(enemy->m_HitBox ? enemy->m_HitBox->Position() : enemy->Position(), enemy->m_ZombieData->m_HP);
}

void HeroDracula::OnHeroDie(const Notification& notification) {
    const auto hero = notification.Data<Ref<HeroController>>();
    // The team check leaves out his mates and also his own death.
    if (hero && hero->m_PlayTeam != m_PlayTeam) SpawnSoul(hero->m_HitBox->Position(), hero->m_HeroData->m_HP);
}

void HeroDracula::SpawnSoul(Vec2 place, float fullHealth) {
    // Kills outside the rage give no soul.
    if (!m_PrefabFXSoul || !m_Skills.Running(BloodseekerRage)) return;
    // With the base share of 0.1 and a bonus of 0.2, a victim with 1000 full health gives back
    // 120. It is full health that counts, not what the last shot took.
    const float heal = m_BaseBloodSeekerHeal * fullHealth * (1 + m_BonusHealBloodseekerRage);
    Pool::Spawn(m_PrefabFXSoul, place)->StartFX(this, heal, place);
}

// ---- swamps of drain liars

void HeroDracula::DoStartSkill_SwampsOfDrainLiars(RunningSkill& swamp) {
    // Worked out once at the start, so hits and heals during the swamp don't alter its damage.
    const float dps = SkillKit::Damage(*this, m_DamRatioSwampsOfDrainLiars, m_BonusSwampsOfDrainLiars);
    swamp.Linger();
    swamp.Play(kSwampTrack, "skill_SwampsofDrainliar");
    SoundManager::getInstance()->PlaySound(m_SoundSwamp);
    m_HeroAura->SetData(this, dps, /*range*/ m_TimeSwampsOfDrainLiars);
    m_HeroAura->StartAuraEffect();
    swamp.EndAfter(m_TimeSwampsOfDrainLiars);
    // Switches off the ticks; without this the aura would go on after the skill, as it has no time
    // limit of its own.
    swamp.OnEnd([this] { m_HeroAura->EndAuraEffect(); });
}
