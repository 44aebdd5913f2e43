#include "heroes/roster/mia/HeroMia.h"

#include "enemies/body/ZombieController.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(HeroMia, Component, FIELDS(m_HeroController, m_Trail), METHODS(DoEndSkillSilentSlash))

namespace {
constexpr int kBlinkTrack = kFirstSkillTrack, kSlashTrack = kSecondSkillTrack;
constexpr float kBlindsHeroes = 1.5f, kBlindsEnemies = 3; // seconds
constexpr float kSlashLasts = 1.5f;
constexpr float kFallsWith = 2;                         // after a slash in the air
constexpr float kFinishReach = 5, kFinishHeight = 1.5f; // of the slash that may end a boss
constexpr int kCritEvery = 4;                           // shots
}

void HeroMia::OnCreate() {
    if (m_Trail) m_Trail->SetActive(false);
    m_HeroController->m_OnLoadHeroDataFinish.Add(this, &HeroMia::LoadSkillData);
}

void HeroMia::OnStart() {
    HeroController& hero = *m_HeroController;
    hero.m_OnStartSkill.Add(this, &HeroMia::DoStartSkill);
    hero.m_OnEndSkill.Add(this, &HeroMia::DoEndSkill);
    hero.m_OnUndoSkills.Add(this, &HeroMia::UndoSkills);
    hero.m_OnShoot.Add(this, &HeroMia::OnShoot);
    hero.m_OnAimShoot.Add(this, &HeroMia::OnShoot);
    hero.m_SkeletonAnim->OnComplete(this, [this](const TrackEntry& entry) {
        if (entry.animation.starts_with("skill_SilentSlash")) DoEndSkillSilentSlash();
    });
}

void HeroMia::LoadSkillData() {
    const HeroModel& hero = *m_HeroController->m_HeroDataCurrent;
    m_SkillBlink = SkillKit::Find(hero, HeroSkill::NameCode::Blink);
    m_SkillSilentSlash = SkillKit::Find(hero, HeroSkill::NameCode::SilentSlash);
    m_SkillCritical = SkillKit::Find(hero, HeroSkill::NameCode::Critical);
    if (!m_SkillBlink || !m_SkillSilentSlash) {
        m_SpeedBlink = 30;
        m_TimeBlink = 0.2f;
        m_SilentSlashDamRatio = 1;
        return;
    }
    m_SpeedBlink = SkillKit::Read(*m_SkillBlink, "speed", m_SpeedBlink);
    m_TimeBlink = SkillKit::Read(*m_SkillBlink, "time", m_TimeBlink);
    m_BlinkCooldown = SkillKit::ActiveBonus(*m_SkillBlink, "blink");
    ShortenCooldown();
    m_SilentSlashDamRatio = SkillKit::Read(*m_SkillSilentSlash, "dmg", m_SilentSlashDamRatio);
    m_SilentSlashBonusDamRatio = SkillKit::ActiveBonus(*m_SkillSilentSlash, "silent_slash");
}

// Its button was given a copy before the bonus was known.
void HeroMia::ShortenCooldown() {
    m_SkillBlink->m_CoolDown *= 1 - m_BlinkCooldown;
    if (!m_HeroController->m_HeroControlEventHandler) return;
    for (const Ref<BtnSkill>& button : m_HeroController->m_HeroControlEventHandler->m_BtnSkills)
        if (button->m_SkillData && button->m_SkillData->m_NameCode == HeroSkill::NameCode::Blink)
            button->m_SkillData->m_CoolDown = m_SkillBlink->m_CoolDown;
}

// ---- the protocol

void HeroMia::DoStartSkill(const SkillRef& skill, const SkillCallback& onStarted) {
    if (m_HeroController->IsDead()) return;
    if (skill->m_NameCode == HeroSkill::NameCode::Blink)
        DoPrepareBlink();
    else if (skill->m_NameCode == HeroSkill::NameCode::SilentSlash)
        DoStartSkillSilentSlash();
    else
        return;
    onStarted();
}

void HeroMia::DoEndSkill(const SkillRef& skill, const SkillCallback&) {
    if (skill->m_NameCode == HeroSkill::NameCode::SilentSlash)
        m_HeroController->m_SkeletonAnim->ClearTrack(kSlashTrack);
}

void HeroMia::UndoSkills() {
    CancelCalls();
    IS_BLINK = m_IsSlashing = false;
    ShowTraces(false);
    m_HeroController->m_SkeletonAnim->ClearTrack(kBlinkTrack);
    m_HeroController->m_SkeletonAnim->ClearTrack(kSlashTrack);
}

void HeroMia::OnShoot() { m_HeroController->m_IsForceCrit = m_HeroController->m_CountShoot % kCritEvery == 0; }

// ---- blink

void HeroMia::ShowTraces(bool on) {
    m_HeroController->m_SkeletonAnim->m_IsAfterimageOn = on;
    if (m_Trail) m_Trail->SetActive(on);
}

void HeroMia::DoPrepareBlink() {
    HeroController& hero = *m_HeroController;
    hero.HoldInPlace();
    hero.m_CanHitted = false;
    hero.m_SkeletonAnim->SetAnimation(kBlinkTrack, "skill_Blink_start", false);
    hero.m_SkeletonAnim->AddAnimation(kBlinkTrack, "skill_Blink", true);
    ShowTraces(true);
    DoStartSkillBlink();
}

void HeroMia::DoStartSkillBlink() {
    HeroController& hero = *m_HeroController;
    const MoveDirect way = hero.m_MoveDirect == MoveDirect::None ? hero.m_TowardDirect : hero.m_MoveDirect;
    IS_BLINK = true;
    m_BlinkLeft = m_TimeBlink;
    hero.m_RigidBody->SetVelocity({m_SpeedBlink * static_cast<float>(way), 0});
    SoundConfig::PlaySoundSkillBlink();
}

// Counted in steps: a blink is as long at every frame rate.
void HeroMia::OnFixedUpdate() {
    if (!IS_BLINK) return;
    m_BlinkLeft -= Time::Delta();
    if (m_BlinkLeft <= 0) DoEndSkillBlink();
}

void HeroMia::DoEndSkillBlink() {
    HeroController& hero = *m_HeroController;
    if (hero.IsDead()) return;
    hero.m_RigidBody->SetVelocity({});
    hero.m_SkeletonAnim->ClearTrack(kBlinkTrack);
    OnBlinkFinish(); // first, for it resets the pose
    hero.m_SkeletonAnim->SetAnimation(kBlinkTrack, "skill_Blink_end", false);
}

void HeroMia::OnBlinkFinish() {
    IS_BLINK = false;
    ShowTraces(false);
    m_HeroController->FinishSkill();
}

void HeroMia::OnTriggerEnter(Collider& other) {
    if (!IS_BLINK || !m_HeroController->IS_ALIVE) return;
    const Target foe = Targets::FoeOf(m_HeroController.Get(), other);
    if (!foe) return;
    foe.Character()->DoBlindStart(foe.Hero() ? kBlindsHeroes : kBlindsEnemies);
    foe.Character()->DoHittedBySkillFX();
}

// ---- silent slash

float HeroMia::GetDamSilentSlash() const {
    return SkillKit::Damage(*m_HeroController, m_SilentSlashDamRatio, m_SilentSlashBonusDamRatio);
}

void HeroMia::DoStartSkillSilentSlash() {
    HeroController& hero = *m_HeroController;
    hero.HoldInPlace(); // it ends the burst, too: each bullet would hurt like the slash
    m_IsSlashing = true;
    hero.StartSwing(GetDamSilentSlash());
    const bool isInTheAir = !hero.IsOnGround() && hero.m_SkeletonAnim->HasAnimation("skill_SilentSlash_air");
    hero.m_SkeletonAnim->SetAnimation(kSlashTrack, isInTheAir ? "skill_SilentSlash_air" : "skill_SilentSlash", false);
    SoundConfig::PlaySoundSkillSlash();
    CallLater(&HeroMia::DoEndSkillSilentSlash, kSlashLasts);
    CheckFinishesBoss();
}

void HeroMia::CheckFinishesBoss() {
    HeroController& hero = *m_HeroController;
    const bool aimsByItself = hero.m_HeroControlEventHandler && hero.m_HeroControlEventHandler->m_AutoAim;
    if (!aimsByItself || !hero.m_ListEnemies.empty() || !hero.m_Boss) return;
    const Vec2 way = hero.m_Boss->Position() - Position();
    const bool isInFront = way.x * static_cast<float>(hero.m_TowardDirect) >= 0;
    if (way.Length() <= kFinishReach && way.y <= kFinishHeight && isInFront)
        hero.DoCanKillBossEffect(GetDamSilentSlash());
}

void HeroMia::DoEndSkillSilentSlash() {
    HeroController& hero = *m_HeroController;
    CancelCalls(&HeroMia::DoEndSkillSilentSlash);
    if (hero.IsDead() || !std::exchange(m_IsSlashing, false)) return;
    hero.m_SkeletonAnim->ClearTrack(kSlashTrack);
    hero.FinishSkill();
    if (!hero.IsOnGround()) hero.m_RigidBody->SetVelocity({0, -kFallsWith});
}
