// How a hero takes damage, heals, dies and comes back.
#include "data/state/GameDataManager.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/settings/Constants.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/hud/BloodScreen.h"
#include "heroes/hud/TextDamEffect.h"
#include "heroes/run/InGameManager.h"
#include "services/analytics/HMGameLog.h"
#include "weapons/damage/DamModel.h"

namespace {
constexpr float kWakesUpAfter = 1.5f; // seconds after a hit
constexpr int kHealSteps = 8;
constexpr float kHealGap = 0.25f, kHealShare = 0.3f, kLeastHeal = 500;
constexpr float kImmortalAfterRevive = 3, kShieldWarns = 2, kShieldEnds = 0.5f; // seconds
}

// ---- hits

bool HeroController::DoHitted(const DamModel& dam) {
    if (Constants::HERO_IMMORTAL || IS_IMMORTAL) return true;
    if (IsOver()) return false;
    if (!m_DamHistory->ReceiveDam(dam.m_InstanceID)) return false;
    const bool canHitKind = dam.m_DamType == DamType::Blade ? m_CanHittedMelee : m_CanHittedGun;
    if (!CAN_HITTED || !m_CanHitted || !canHitKind || m_Skills.Holds(Hold::Hits)) return false;
    m_LastEnemyHit = std::make_shared<DamModel>(dam);
    m_HeroDataCurrent->m_HP -= dam.m_Dam * (1 + InGameManager::FAKE_DAM_ENEMY);
    ShowHealth(/*isTrailing*/ true);
    if (SHOW_BLOOD) TextDamEffect::Spawn(GetTextFXPosition(), ToInt(-dam.m_Dam), dam.m_IsCrit, dam.m_DamBySkill);
    m_OnHitted(dam);
    AnimHitted();
    if (m_HeroDataCurrent->m_HP <= 0) DoDie();
    if (IS_SLEEPING) CallLater(&HeroController::DoSleepEnd, kWakesUpAfter);
    return true;
}

void HeroController::AnimHitted() {
    if (GameDataManager::IsPvP()) {
        m_SkeletonAnim->SetAnimation(kHitTrack, "hitted", false);
        return;
    }
    InGameManager::ShakeCamSmall();
    PlaySoundHitted();
    m_SkeletonAnim->SetAnimation(kHitTrack, "hitted_skill", false);
}
void HeroController::PlaySoundHitted() { SoundConfig::PlaySoundHitHero(IS_FEMALE); }
void HeroController::DoHittedBySkillFX() { m_SkeletonAnim->SetAnimation(kSkillHitTrack, "hitted_skill", false); }

void HeroController::ShowHealth(bool isTrailing) {
    const float full = m_HeroData->m_HP;
    if (m_BloodBar) m_BloodBar->SetValue(full > 0 ? m_HeroDataCurrent->m_HP / full : 0, isTrailing);
}

void HeroController::ShowBloodOnScreen() {
    if (!m_HeroControlEventHandler || !m_HeroControlEventHandler->m_BloodScreen) return;
    m_HeroControlEventHandler->m_BloodScreen->UpdateHP(m_HeroDataCurrent->m_HP);
    m_HeroControlEventHandler->m_BloodScreen->ResetOpacity();
}

// ---- healing and items

void HeroController::SetHPChange(float change, bool showsNumber) {
    m_HeroDataCurrent->m_HP = std::min(m_HeroDataCurrent->m_HP + change, m_HeroData->m_HP);
    ShowHealth(/*isTrailing*/ false);
    if (showsNumber) TextDamEffect::Spawn(GetTextFXPosition(), ToInt(change), /*isCrit*/ false, /*isBySkill*/ false);
}

void HeroController::ApplyItem(ItemInGame::ItemType type) {
    if (IsDead()) return;
    if (type == ItemInGame::ItemType::ItemSpeed) return m_Legs->ApplySpeedItem();
    Show(m_FXHPUp, true);
    CancelCalls(&HeroController::EndHeal);
    for (int i = 0; i < kHealSteps; i++) CallLater(&HeroController::HealABit, static_cast<float>(i) * kHealGap);
    CallLater(&HeroController::EndHeal, kHealSteps * kHealGap);
}
void HeroController::HealABit() {
    SetHPChange(std::max(kLeastHeal, kHealShare * m_HeroData->m_HP) / kHealSteps, /*showsNumber*/ true);
}
void HeroController::EndHeal() {
    CancelCalls(&HeroController::HealABit);
    Show(m_FXHPUp, false);
}

// ---- immortality

void HeroController::DoImmortal(float duration) {
    DoEndImmortal();
    IS_IMMORTAL = true;
    AllowAttacks(false);
    Show(m_AnimImmortalShield, true);
    const bool hasShield = m_AnimImmortalShield && m_AnimImmortalShield->HasAnimation("immortal_start");
    if (!hasShield) return CallLater(&HeroController::DoEndImmortal, duration);
    m_AnimImmortalShield->ClearTracks();
    m_AnimImmortalShield->SetAnimation(0, "immortal_start", false);
    m_AnimImmortalShield->AddAnimation(0, "immortal_loop", true);
    CallLater(&HeroController::WarnOfShieldEnd, duration);
    CallLater(&HeroController::CloseShield, duration + kShieldWarns);
    CallLater(&HeroController::DoEndImmortal, duration + kShieldWarns + kShieldEnds);
}
void HeroController::WarnOfShieldEnd() { m_AnimImmortalShield->SetAnimation(0, "immortal_warning", true); }
void HeroController::CloseShield() { m_AnimImmortalShield->SetAnimation(0, "immortal_end", false); }

void HeroController::DoEndImmortal() {
    CancelCalls(&HeroController::WarnOfShieldEnd);
    CancelCalls(&HeroController::CloseShield);
    CancelCalls(&HeroController::DoEndImmortal);
    IS_IMMORTAL = false;
    AllowAttacks(true);
    Show(m_AnimImmortalShield, false);
    ShowBloodOnScreen();
}

// ---- death

// What lasts for a while ends with death and falls.
void HeroController::EndEffects() {
    m_Gun->DoEndShootImmediate();
    m_Skills.EndCasts();
    m_Legs->SetGravity(true);
    m_Gun->ForceCrit(false);
    m_Gun->EndFinishing();
    if (IS_BLINDING) DoBlindEnd();
    if (IS_SLEEPING) DoSleepEnd();
    EndHeal();
    m_Legs->ResetSpeedBuff();
    DoEndImmortal();
}

void HeroController::DoDie() {
    if (IsOver()) return;
    Collapse();
    m_OnDie();
    Notifications::Post(NotificationKey::OnHeroDie, Ref<HeroController>(this), this);
    m_OnHeroDie(*this);
    LogEventHeroDie();
}

void HeroController::Collapse() {
    m_Skills.EndAll();
    EndEffects();
    IS_ALIVE = CAN_FOCUS = false;
    m_Life++;
    m_CurrentState = HeroState::None;
    m_Aim->ShowAimingLine(false);
    ResetAnim(/*endsAim*/ true);
    StopControl();
    StopAllRoutines();
    CancelCalls();
    m_Legs->DropAll();
    m_Aim->CancelCalls();
    m_Gun->DropAll();
    InGameManager::DoSlowMotionEnd();
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetActive(false);
    if (IsOnJetRace()) m_Legs->SetSimulated(false);
    HandleStateChanged(HeroState::Die);
    AllowAttacks(false);
    if (!GameDataManager::IsPvP()) InGameManager::VibrateDevice();
    InGameManager::ShakeCamSmall();
}

bool HeroController::IsOnJetRace() {
    const GameDataManager& play = *GameDataManager::getInstance();
    const auto mission = play.GetCurMission();
    return play.m_GameMode == GameMode::StoryMode && mission && mission->m_PlayType == PlayType::JetRace;
}

void HeroController::LogEventHeroDie() const {
    if (GameDataManager::IsPvP()) return;
    const GameDataManager& play = *GameDataManager::getInstance();
    HMGameLog::EventData data;
    data["game_mode"] = Text(EnumName(play.m_GameMode));
    data["pos_x"] = Position().x;
    data["pos_y"] = Position().y;
    if (play.m_CurMission) data["level"] = play.m_CurMission->m_Number;
    if (const auto mission = play.GetCurMission()) {
        data["mission_id"] = mission->m_MissionId;
        data["number"] = mission->m_Number;
    }
    if (play.m_GameMode != GameMode::Survival) {
        if (play.m_CurAct) data["act"] = play.m_CurAct->m_Number;
        if (m_CurZone) data["zone"] = Text(m_CurZone->GetObject()->Name());
    }
    HMGameLog::LogEvent(HMGameLogCode::hero_die_, data);
}

// ---- back again

void HeroController::DoRespawn(float timeWait, bool isForced) {
    if (m_CurrentState == HeroState::Win || (IsDead() && !isForced)) return;
    EndEffects();
    m_CurrentState = HeroState::None;
    m_Legs->DoIdle(/*isForced*/ true);
    StopControl();
    m_Legs->SetSimulated(false);
    m_WaitRespawnFinish = m_WaitRespawn = true;
    Show(m_SkeletonHolder, false);
    m_Legs->HideShadow();
    m_Aim->ShowAimingLine(true);
    if (m_BloodBar) m_BloodBar->Show();
    ShowHealth(/*isTrailing*/ false);
    IS_IMMORTAL = isForced;
    if (isForced) Notifications::Post(NotificationKey::OnHeroRevive, {}, this);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetActive(true);
    ShowBloodOnScreen();
    CallLater(&HeroController::DoRespawnEnd, timeWait);
}

void HeroController::DoRespawnEnd() {
    CancelCalls(&HeroController::DoRespawnEnd);
    m_WaitRespawn = false;
    Show(m_SkeletonHolder, true);
    m_Legs->SetSimulated(true);
    m_Legs->SetVelocity({});
    SetPosition(m_Legs->RespawnPos());
    Notifications::Post(NotificationKey::OnHeroRespawn, {}, this);
    StartControl();
    m_Legs->OnFall();
    if (IS_IMMORTAL) DoImmortal(kImmortalAfterRevive);
    if (IS_PAUSE) DoPause(); // the scene shows who is back, then counts down: the control waits for that
}

void HeroController::FinishRespawn() {
    if (!std::exchange(m_WaitRespawnFinish, false)) return;
    Notifications::Post(NotificationKey::OnHeroRespawnFinish, {}, this);
    m_Legs->SetGravity(true);
    StartControl();
}
