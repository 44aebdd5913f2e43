#include "heroes/body/HeroHealth.h"

#include "data/state/GameDataManager.h"
#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "engine/resources/Resources.h"
#include "engine/values/Number.h"
#include "framework/objects/Show.h"
#include "framework/settings/Constants.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/hud/BloodScreen.h"
#include "heroes/hud/TextDamEffect.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(HeroHealth, Component, FIELDS(m_BloodBar, m_FXHPUp), METHODS(DoEndImmortal))

namespace {
constexpr char kShield[] = "Prefabs/GamePlay/Characters/Heroes/Common/HeroImmortalShield";
constexpr float kWakesUpAfter = 1.5f; // seconds after a hit
constexpr int kHealSteps = 8;
constexpr float kHealGap = 0.25f, kHealShare = 0.3f, kLeastHeal = 500;
constexpr float kShieldWarns = 2, kShieldEnds = 0.5f; // seconds
}

void HeroHealth::SetHero(HeroController& hero) {
    m_Hero = &hero;
    Show(m_FXHPUp, false);
}

void HeroHealth::LoadPrefabs() {
    if (const Object* shield = Resources::LoadTemplate(kShield))
        m_AnimImmortalShield = Make<Skeleton>(shield, m_Hero->m_HitBox->GetObject());
    Show(m_AnimImmortalShield, false);
}

// ---- hits

bool HeroHealth::DoHitted(const DamModel& dam) {
    if (Constants::HERO_IMMORTAL || m_IsImmortal) return true;
    if (!m_Hero->CanDie() || !TakeHit(dam.m_InstanceID)) return false;
    if (!m_CanHitted || Time::Now() < m_SparedUntil || !m_Hero->CanHitted()) return false;
    m_HasFallen = dam.m_DamType == DamType::Chasm;
    float& health = m_Hero->m_HeroDataCurrent->m_HP;
    health -= dam.m_Dam * (1 + InGameManager::FAKE_DAM_ENEMY);
    ShowHealth(/*isTrailing*/ true);
    if (m_Hero->SHOW_BLOOD)
        TextDamEffect::Spawn(m_Hero->GetTextFXPosition(), ToInt(-dam.m_Dam), dam.m_IsCrit, dam.m_DamBySkill);
    m_OnHitted(dam);
    AnimHitted();
    if (health <= 0) m_Hero->DoDie();
    if (m_Hero->IS_SLEEPING) m_Hero->CallLater(&HeroController::DoSleepEnd, kWakesUpAfter);
    return true;
}

void HeroHealth::Spare(float seconds) { m_SparedUntil = Time::Now() + seconds; }

void HeroHealth::AnimHitted() {
    if (GameDataManager::IsPvP()) {
        m_Hero->m_SkeletonAnim->SetAnimation(kHitTrack, "hitted", false);
        return;
    }
    InGameManager::ShakeCamSmall();
    m_Hero->PlaySoundHitted();
    m_Hero->m_SkeletonAnim->SetAnimation(kHitTrack, "hitted_skill", false);
}

// ---- what shows it

void HeroHealth::ShowHealth(bool isTrailing) {
    const float full = m_Hero->m_HeroData->m_HP;
    if (m_BloodBar) m_BloodBar->SetValue(full > 0 ? m_Hero->m_HeroDataCurrent->m_HP / full : 0, isTrailing);
}

void HeroHealth::ShowBar(bool on) {
    if (m_BloodBar) m_BloodBar->SetColor(m_Hero->m_PlayTeam);
    Show(m_BloodBar, on);
}

void HeroHealth::FillBar() {
    if (m_BloodBar) m_BloodBar->Show();
    ShowHealth(/*isTrailing*/ false);
}

void HeroHealth::ShowBloodOnScreen() {
    const auto& controls = m_Hero->m_HeroControlEventHandler;
    if (!controls || !controls->m_BloodScreen) return;
    controls->m_BloodScreen->UpdateHP(m_Hero->m_HeroDataCurrent->m_HP);
    controls->m_BloodScreen->ResetOpacity();
}

// ---- healing

void HeroHealth::SetHPChange(float change, bool showsNumber) {
    float& health = m_Hero->m_HeroDataCurrent->m_HP;
    health = std::min(health + change, m_Hero->m_HeroData->m_HP);
    ShowHealth(/*isTrailing*/ false);
    if (showsNumber)
        TextDamEffect::Spawn(m_Hero->GetTextFXPosition(), ToInt(change), /*isCrit*/ false, /*isBySkill*/ false);
    m_OnHeal();
}

void HeroHealth::Heal() {
    Show(m_FXHPUp, true);
    CancelCalls(&HeroHealth::EndHeal);
    for (int i = 0; i < kHealSteps; i++) CallLater(&HeroHealth::HealABit, static_cast<float>(i) * kHealGap);
    CallLater(&HeroHealth::EndHeal, kHealSteps * kHealGap);
}
void HeroHealth::HealABit() {
    SetHPChange(std::max(kLeastHeal, kHealShare * m_Hero->m_HeroData->m_HP) / kHealSteps, /*showsNumber*/ true);
}
void HeroHealth::EndHeal() {
    CancelCalls(&HeroHealth::HealABit);
    Show(m_FXHPUp, false);
}

// ---- immortality

void HeroHealth::DoImmortal(float duration) {
    DoEndImmortal();
    m_IsImmortal = true;
    m_Hero->AllowAttacks(false);
    Show(m_AnimImmortalShield, true);
    const bool hasShield = m_AnimImmortalShield && m_AnimImmortalShield->HasAnimation("immortal_start");
    if (!hasShield) return CallLater(&HeroHealth::DoEndImmortal, duration);
    m_AnimImmortalShield->ClearTracks();
    m_AnimImmortalShield->SetAnimation(0, "immortal_start", false);
    m_AnimImmortalShield->AddAnimation(0, "immortal_loop", true);
    CallLater(&HeroHealth::WarnOfShieldEnd, duration);
    CallLater(&HeroHealth::CloseShield, duration + kShieldWarns);
    CallLater(&HeroHealth::DoEndImmortal, duration + kShieldWarns + kShieldEnds);
}
void HeroHealth::WarnOfShieldEnd() { m_AnimImmortalShield->SetAnimation(0, "immortal_warning", true); }
void HeroHealth::CloseShield() { m_AnimImmortalShield->SetAnimation(0, "immortal_end", false); }

void HeroHealth::DoEndImmortal() {
    CancelCalls(&HeroHealth::WarnOfShieldEnd);
    CancelCalls(&HeroHealth::CloseShield);
    CancelCalls(&HeroHealth::DoEndImmortal);
    m_IsImmortal = false;
    m_Hero->AllowAttacks(true);
    Show(m_AnimImmortalShield, false);
    ShowBloodOnScreen();
}
