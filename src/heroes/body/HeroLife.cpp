// How a hero dies and comes back.
#include "data/state/GameDataManager.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/InGameManager.h"
#include "services/analytics/HMGameLog.h"

constexpr float kImmortalAfterRevive = 3; // seconds

void HeroController::DoHittedBySkillFX() { m_SkeletonAnim->SetAnimation(kSkillHitTrack, "hitted_skill", false); }
bool HeroController::DoHitted(const DamModel& dam) { return m_Health->DoHitted(dam); }
void HeroController::PlaySoundHitted() { SoundConfig::PlaySoundHitHero(IS_FEMALE); }

void HeroController::ApplyItem(ItemInGame::ItemType type) {
    if (IsDead()) return;
    type == ItemInGame::ItemType::ItemSpeed ? m_Legs->ApplySpeedItem() : m_Health->Heal();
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
    m_Health->EndHeal();
    m_Legs->ResetSpeedBuff();
    m_Health->DoEndImmortal();
}

void HeroController::DoDie() {
    if (!CanDie()) return;
    Collapse();
    m_OnDie();
    Notifications::Post(NotificationKey::OnHeroDie, Ref<HeroController>(this), this);
    m_OnHeroDie(this);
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
    m_Health->CancelCalls();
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
    if (IsDead() && !isForced) return;
    if (m_HasWon) { // there is no run left to wait for
        m_Legs->SetVelocity({});
        return m_Legs->ComeBack();
    }
    EndEffects();
    m_CurrentState = HeroState::None;
    m_Legs->DoIdle(/*isForced*/ true);
    StopControl();
    m_Legs->SetSimulated(false);
    m_WaitRespawnFinish = m_WaitRespawn = true;
    Show(m_SkeletonHolder, false);
    m_Legs->HideShadow();
    m_Aim->ShowAimingLine(true);
    m_Health->FillBar();
    m_Health->SetImmortal(isForced);
    if (isForced) Notifications::Post(NotificationKey::OnHeroRevive, {}, this);
    if (m_HeroControlEventHandler) m_HeroControlEventHandler->SetActive(true);
    m_Health->ShowBloodOnScreen();
    CallLater(&HeroController::DoRespawnEnd, timeWait);
}

void HeroController::DoRespawnEnd() {
    CancelCalls(&HeroController::DoRespawnEnd);
    m_WaitRespawn = false;
    Show(m_SkeletonHolder, true);
    m_Legs->SetSimulated(true);
    m_Legs->SetVelocity({});
    m_Legs->ComeBack();
    Notifications::Post(NotificationKey::OnHeroRespawn, {}, this);
    StartControl();
    if (m_Health->IsImmortal()) m_Health->DoImmortal(kImmortalAfterRevive);
    if (IS_PAUSE) DoPause(); // the scene shows who is back, then counts down: the control waits for that
}

// After the countdown, if there is one.
void HeroController::FinishRespawn() {
    if (IS_PAUSE || !std::exchange(m_WaitRespawnFinish, false)) return;
    Notifications::Post(NotificationKey::OnHeroRespawnFinish, {}, this);
    m_Legs->SetGravity(true);
    StartControl();
}
