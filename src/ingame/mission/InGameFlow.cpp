// What comes between the start and the end of a run: bosses, pauses, falls and revives.
#include "bosses/kit/BossBanners.h"
#include "data/state/GameConfigManager.h"
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "engine/values/EnumName.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/hud/BloodScreen.h"
#include "heroes/run/InGameManager.h"
#include "ingame/mission/InGameBase.h"
#include "ingame/mission/PopupRevive.h"
#include "shell/dialogs/PopupSettings.h"

namespace {
constexpr float kBossActsAfter = 0.25f, kSlowMotionEndsAfter = 0.5f;
constexpr float kShownBack = 0.5f, kGetReady = 3; // seconds: the hero is back; the countdown
constexpr float kCatchUp = 1.5f, kCatchUpDamping = 0.5f;
constexpr float kGroundInView = 2; // at least, below the hero
constexpr int kTimeToRevive = 10;
}

// ---- kills and bosses

void InGameBase::OnBulletKillEnemy(const Notification& notification) {
    const auto enemy = notification.Data<EnemyKill>().enemy;
    enemy->IsBoss() ? OnBossDie(*enemy) : OnZombieDie(*enemy);
}

void InGameBase::OnBossAppear(const Notification& notification) {
    const auto boss = notification.Data<Ref<ZombieController>>();
    if (!boss->IsBoss()) return;
    m_Boss = m_Hero->m_Boss = boss;
    if (m_BossBloodBar) m_BossBloodBar->SetActive(true);
    boss->m_OnHitted.Remove(this);
    boss->m_OnHitted.Add(this, [this](ZombieController*) { OnBossHitted(); });
    ShowBossAppearFX();
}

void InGameBase::ShowBossAppearFX() {
    if (std::exchange(IS_SHOW_WARNING, true)) return;
    m_Boss->SetTarget(nullptr);
    HideUIInGame();
    m_UIBossWarning->ShowWarning();
}

void InGameBase::OnBossAppearFinish(const Notification& notification) {
    if (!notification.Data<Ref<ZombieController>>()->IsBoss()) return;
    m_UIBossWarning->HideWarning();
    if (!IS_ENDED_GAME) ShowBossIntro();
}

void InGameBase::ShowBossIntro() {
    m_Hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    UIFight::getInstance()->Show(UnlessGone(this, &InGameBase::DoBossIntroFinish));
}

void InGameBase::DoBossIntroFinish() {
    if (m_BossBloodBar) m_BossBloodBar->Show();
    CallLater(&InGameBase::BossIntroFinish, kBossActsAfter);
    if (!IS_ENDED_GAME) ShowUIInGame();
}

void InGameBase::BossIntroFinish() {
    m_Hero->m_ZombieTargetAttack->CAN_ATTACK = true;
    m_Boss->SetTarget(m_Hero->m_ZombieTargetAttack);
    m_Boss->OnBossIntroFinish();
}

void InGameBase::OnBossHitted() {
    if (m_BossBloodBar) m_BossBloodBar->SetValue(m_Boss->GetHPRatio(), /*isTrailing*/ true);
}

void InGameBase::OnBossDie(ZombieController&) {
    InGameManager::ShakeCamBig();
    InGameManager::getInstance()->CAN_SPAWN_ENEMY = false;
    InGameManager::DoSlowMotionEndAfter(kSlowMotionEndsAfter);
    if (m_BossBloodBar) m_BossBloodBar->Hide();
}

// ---- pauses

void InGameBase::PauseGame() {
    StopRoutine(m_Resume);
    m_TimerResume = 0;
    if (m_UITimerResume) m_UITimerResume->SetActive(false);
    for (CharacterBase* combatant : Object::FindAllOfType<CharacterBase>()) combatant->DoPause();
    HideUIInGame();
}

void InGameBase::ResumeGame(float countdown) {
    m_HasLostPad = false; // whoever goes on has something else at hand
    StopRoutine(m_Resume);
    m_Resume = StartRoutine(IDoResumeGame(countdown));
}

Routine InGameBase::IDoResumeGame(float countdown) {
    if (m_UITimerResume) m_UITimerResume->SetActive(countdown > 0);
    for (m_TimerResume = countdown; m_TimerResume > 0; m_TimerResume--) {
        ShowCountdown();
        co_await RealSeconds(1);
    }
    if (m_UITimerResume) m_UITimerResume->SetActive(false);
    InGameManager::GoOn();
    for (CharacterBase* combatant : Object::FindAllOfType<CharacterBase>()) {
        combatant->DoResume();
        if (InGameManager::IS_PAUSE) co_return; // a boss has ended its entrance, and its tutorial pauses again
    }
    if (m_IsStartMission && !IS_ENDED_GAME) ShowUIInGame();
}

void InGameBase::ShowCountdown() {
    if (!m_LbTimerResume) return;
    m_LbTimerResume->SetText(std::to_string(static_cast<int>(m_TimerResume)));
    m_LbTimerResume->GetObject()->SetLocalScale(2);
    Tween::On(m_LbTimerResume.Get()).Scale(1, 0.2f).RealTime();
}

void InGameBase::ShowSettings() { PopupSettings::getInstance()->ShowSettings(/*isInMission*/ true); }

// Nobody steers the hero while another window is in front, or once the pad is pulled out. What stood still by then goes
// on later, so each frame asks.
void InGameBase::PauseUnattended() {
    const bool usesPad = Input::LastDevice() == InputDevice::Pad;
    m_HasLostPad |= std::exchange(m_UsesPad, usesPad) && !usesPad && !Input::IsPadConnected();
    const bool isRunning = !InGameManager::IS_PAUSE || m_TimerResume > 0; // or will soon
    const bool isPlaying = m_IsStartMission && !IS_ENDED_GAME && isRunning && !World::Get().IsLoadingScene();
    if (isPlaying && (m_HasLostPad || !World::Get().HasFocus())) ShowSettings();
}

// ---- falls: the hero is shown where it comes back, then the countdown runs

void InGameBase::OnHeroRespawn() {
    if (m_Hero->HasWon()) return;
    m_Hero->Legs().SetSimulated(false);
    InGameManager::PauseGame();
    Time::SetScale(1); // for the call
    CallLater(&InGameBase::StartCooldownRespawn, kShownBack);
    SetupCamAfterRespawn();
}

void InGameBase::StartCooldownRespawn() {
    m_Hero->Legs().SetSimulated(true);
    if (m_CurCamProps && !m_CameraController->Shows(*m_Hero)) m_CameraController->JumpToTarget();
    InGameManager::PauseGame();
    InGameManager::ResumeGame(m_Hero->HasWon() ? 0 : kGetReady);
}

void InGameBase::OnHeroRespawnFinish() {
    m_Hero->StartControl();
    if (m_CurCamProps) StartRoutine(IFollowHeroRespawn());
}

void InGameBase::SetupCamAfterRespawn() {
    m_CurCamProps = nullptr;
    const EnemyZoneController* zone = m_Hero->m_CurZone.Get();
    if ((zone && zone->HoldsCamera()) || m_CameraController->Shows(*m_Hero)) return;
    m_CurCamProps = m_CameraController->m_CamProps->Clone();
    m_CameraController->StopFollow();
    m_CameraController->SetCanMoveBack(true);
    m_CameraController->StartFollow(m_Hero->GetObject());
}

// The zone's settings come back; where the hero stands below its ground, the view goes lower.
Routine InGameBase::IFollowHeroRespawn() {
    if (m_CurCamProps->m_LockX) co_return;
    const Shared<CameraProperty> settings = m_CurCamProps->Clone();
    const float toMiddle = m_CameraController->m_HeightToView / 2 - kGroundInView;
    settings->m_MinHeight = std::min(settings->m_MinHeight, m_Hero->Position().y + toMiddle);
    m_CameraController->SetCameraProperties(*settings);
    m_CameraController->SetCamLimitToCurPos();
    m_CameraController->SetDamping(kCatchUpDamping);
    co_await Seconds(kCatchUp);
    if (m_CurCamProps) m_CameraController->SetDamping(m_CurCamProps->m_Damping);
}

// ---- revives

void InGameBase::ShowSaveMe(float delay) {
    if (!IS_ENDED_GAME) CallLater(&InGameBase::DoShowSaveMe, delay);
}

void InGameBase::DoShowSaveMe() {
    if (Time::Scale() == 0) return ShowSaveMe(0); // a pause has begun in the same frame
    InGameManager::PauseGame();
    const Text location = std::string(EnumName(m_CurMission->m_MissionType)) + "_" +
                          std::to_string(m_CurMission->m_ActId) + "_" + std::to_string(m_CurMission->m_Number);
    PopupRevive::getInstance()->Show(location, UnlessGone(this, &InGameBase::OnSaveMeSuccess),
                                     UnlessGone(this, &InGameBase::OnSaveMeFail),
                                     UnlessGone(this, &InGameBase::OnSaveMeSkip), kTimeToRevive, m_CountSaveMe);
}

void InGameBase::OnSaveMeSuccess() {
    m_CountSaveMe++;
    const float share = GameConfigManager::getInstance()->CF_SAVE_ME_HP_RATIO;
    const float health = m_Hero->m_HeroData->m_HP * share;
    m_Hero->m_HeroDataCurrent->m_HP = health;
    m_Hero->ShowUIInfo(true);
    if (m_HeroControlEventHandler->m_BloodScreen) m_HeroControlEventHandler->m_BloodScreen->UpdateHP(health);
    DoHeroRespawn();
}
void InGameBase::OnSaveMeSkip() { DoMissionFail(); }

void InGameBase::DoHeroRespawn() {
    const Vec2 place = m_Hero->Legs().RespawnPos();
    if (!m_Hero->Health().HasFallen() && !InGameManager::CheckPointInsideScreen(place.x, place.y))
        m_Hero->Legs().SetRespawnPos(m_HeroDiePos, /*isForced*/ false);
    m_Hero->DoRespawn(0, /*isForced*/ true);
}
