/*
 * Registers two skills and a passive, reads their numbers from the hero's data, and throws pooled
 * projectiles. Each skill starts its animation first, and an event in that animation lets the
 * projectile go. The chakram ties the skill to the blade in both directions: a blade that comes
 * home ends the skill through OnChakramBack, and a skill that ends earlier takes its blade out of
 * the air.
 */
#include "heroes/roster/zozuzi/HeroZozuzi.h"

#include "data/models/SkillCodes.h"
#include "engine/pool/Pool.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/roster/zozuzi/ChakramController.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/explosives/GrenadeController.h"

REFLECT_COMPONENT(HeroZozuzi, HeroController, FIELDS(m_PrefabFlashBang, m_PrefabChakram, m_ChakramRoot), METHODS())

namespace {
using enum HeroSkill::NameCode;

// The catch has a track beside the throw's, so that OnChakramBack can play an animation on each at
// the same time.
constexpr int kFlashBangTrack = kFirstSkillTrack, kThrowTrack = kSecondSkillTrack, kCatchTrack = kThrowTrack + 1;
constexpr int kCarriedTrack = kFirstLookTrack, kAwayTrack = kSecondLookTrack;
constexpr int kReserve = 5;
constexpr float kThrowLasts = 0.5f; // seconds
constexpr float kLeastSubRange = 4;
constexpr float kCatchVolume = 0.25f;
}

void HeroZozuzi::OnCreate() {
    HeroController::OnCreate();
    m_Skills.Add(FlashBang, this, &HeroZozuzi::DoStartSkill_FlashBang);
    m_Skills.Add(Chakram, this, &HeroZozuzi::DoStartSkill_Chakram);
    m_Skills.AddPassive(TakeAdvantage, this, &HeroZozuzi::CarryChakram);
    m_OnLoadHeroDataFinish.Add(this, &HeroZozuzi::LoadSkillData);
    m_SoundFlashBang = GameUtils::LoadAudio("zombie_melee_attack_1", "Audio/Character/enemy/zombie_melee_attack_1");
    m_SoundChakram = GameUtils::LoadAudio("zombie_melee_attack_2", "Audio/Character/enemy/zombie_melee_attack_2");
    m_SoundChakramEnd = GameUtils::LoadAudio("shield_end", "Audio/Character/Hero/skill/shield_end");
}

void HeroZozuzi::LoadPrefabs() {
    HeroController::LoadPrefabs();
    SkillKit::Stock(*this, m_PrefabFlashBang, kReserve);
    SkillKit::Stock(*this, m_PrefabChakram, kReserve);
    // Stocks the blade's own hit effect, which the blades spawn at every burst.
    if (IS_INGAME) m_PrefabChakram->LoadPrefabs();
}

void HeroZozuzi::LoadSkillData() {
    m_SkillFlashBang = SkillKit::Find(*m_HeroDataCurrent, FlashBang);
    m_FlashBangDamRatio = SkillKit::ReadRatio(*m_SkillFlashBang, 1);
    m_BonusTimeFlashBang = SkillKit::ActiveBonus(*m_SkillFlashBang, "flash_bang"); // the screen's key is "flashbang"

    m_SkillChakram = SkillKit::Find(*m_HeroDataCurrent, Chakram);
    m_ChakramDamRatio = SkillKit::ReadRatio(*m_SkillChakram, 1);
    m_BonusChakramDamRatio = SkillKit::ActiveBonus(*m_SkillChakram, "chakram");
    // A range of 3 in the data is raised to 4, while 6 stays 6.
    m_ChakramSubRange = std::max(SkillKit::Read(*m_SkillChakram, "range", 6), kLeastSubRange);
}

void HeroZozuzi::CarryChakram(RunningSkill& passive) { passive.Loop(kCarriedTrack, "chakram_idle"); }

void HeroZozuzi::BeginThrow(RunningSkill& skill) {
    ResetAnim(/*endsAim*/ true);
    skill.Take(Hold::Pose);
    skill.FollowAim();
}

// ---- flash bang

void HeroZozuzi::DoStartSkill_FlashBang(RunningSkill& skill) {
    BeginThrow(skill);
    // Comes on top of the pose taken in BeginThrow. The chakram throw does without it.
    skill.Take(Hold::Turning);
    skill.Play(kFlashBangTrack, "skill_Flashbang");
    skill.OnEvent("flashbang", [this] { SpawnFlashBang(); });
    skill.EndWith("skill_Flashbang");
    skill.EndAfter(kThrowLasts);
}

void HeroZozuzi::SpawnFlashBang() {
    Aim().ShowAimingLine(false);
    SoundManager::getInstance()->PlaySound(m_SoundFlashBang);
    FlashBangController* flashBang = Pool::Spawn(m_PrefabFlashBang, SkillKit::FirePoint(*this));
    // No bonus enters the damage here: this skill's bonus goes to the blindness below.
    flashBang->Throw(this, SkillKit::AimedAt(*this), GetDPS() * m_FlashBangDamRatio);
    // Written at every throw, as a pooled grenade may still hold the value of an earlier one.
    flashBang->m_BonusBlindTime = m_BonusTimeFlashBang;
}

// ---- chakram

// The skill lingers until the chakram is back.
void HeroZozuzi::DoStartSkill_Chakram(RunningSkill& skill) {
    BeginThrow(skill);
    skill.Play(kThrowTrack, "skill_Chakram_go", "skill_Chakram_idle");
    // The callbacks keep the skill by reference, so it has to live for as long as they can run.
    skill.OnEvent("chakram_go", [this, &skill] { ThrowChakram(skill); });
    skill.After(kThrowLasts, [&skill] { skill.Linger(); });
}

void HeroZozuzi::ThrowChakram(RunningSkill& skill) {
    Aim().ShowAimingLine(false);
    SoundManager::getInstance()->PlaySound(m_SoundChakram);
    skill.Loop(kAwayTrack, "chakram_off");
    ChakramController* chakram = Pool::Spawn(m_PrefabChakram, m_ChakramRoot->Position());
    // NextTarget compares squared distances, so a range of 6 is handed over as 36. It is set for
    // each throw because the blade may have been used before.
    chakram->m_SqrBouncingRange = m_ChakramSubRange * m_ChakramSubRange;
    chakram->StartMove(this, *m_ChakramRoot, SkillKit::Damage(*this, m_ChakramDamRatio, m_BonusChakramDamRatio),
                       SkillKit::AimedAt(*this));
    // StartMove clears this event, so if this came before it, the hero would never learn of the
    // return and the skill wouldn't end with it.
    chakram->m_OnMoveBack.Add(this, &HeroZozuzi::OnChakramBack);
    // Covers a skill that ends while the blade is still out. ForceDestroy doesn't fire
    // m_OnMoveBack, so this path plays no catch and doesn't try to end the skill a second time.
    skill.OnEnd([thrown = Ref(chakram)] {
        if (thrown) thrown->ForceDestroy();
    });
}

void HeroZozuzi::OnChakramBack(ChakramController&) {
    // The skill ends before the catch starts, because the catch uses two tracks that the skill
    // itself has played on.
    m_Skills.End(Chakram);
    PlayAtOnce(kThrowTrack, "skill_Chakram_end");
    PlayAtOnce(kCatchTrack, "skill_Chakram_back");
    PlayAtOnce(kAwayTrack, "chakram_on");
    SoundManager::getInstance()->PlaySound(m_SoundChakramEnd, /*isLoop*/ false, kCatchVolume);
}
