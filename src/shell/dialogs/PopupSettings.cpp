#include "shell/dialogs/PopupSettings.h"

#include "data/state/GameDataManager.h"
#include "engine/values/Case.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundManager.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MyFirebase.h"
#include "shell/dialogs/PopupFeedback.h"
#include "shell/dialogs/PopupLanguage.h"

REFLECT_COMPONENT(PopupSettings, PopupBase,
                  FIELDS(m_ToggleMusic, m_ToggleSound, txtLanguage, m_BtnLocalize, m_BtnFeedback, m_BtnExitBattle),
                  METHODS(OnClickLanguage, OnClickFeedback, OnClickExit, OnLocalizeChange))

static constexpr float kCountdown = 3;

void PopupSettings::ShowSettings(bool isInMission) {
    Show();
    m_ToggleMusic->Set(SoundManager::GetMusicOn(), /*tells*/ false);
    m_ToggleSound->Set(SoundManager::GetSoundOn(), /*tells*/ false);
    m_ToggleMusic->SetChange(this, [](bool isOn) {
        SoundManager::SetMusicOn(isOn);
        SoundManager::UpdateSoundMusicSetup();
    });
    m_ToggleSound->SetChange(this, [](bool isOn) {
        SoundManager::SetSoundOn(isOn);
        SoundManager::UpdateSoundMusicSetup();
    });
    m_BtnExitBattle->SetActive(isInMission);
    m_BtnLocalize->SetActive(!isInMission && MyFirebase::GetEnableLanguages().Count() > 1);
    m_BtnFeedback->SetActive(!isInMission);
    if (isInMission) InGameManager::PauseGame();
}

void PopupSettings::UpdateOntutorial(bool isTutorial) { m_BtnExitBattle->SetInteractable(!isTutorial); }

void PopupSettings::RemovePopup() {
    InGameManager::ResumeGame(kCountdown);
    PopupBase::RemovePopup();
}

void PopupSettings::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE);
    OnLocalizeChange();
}
void PopupSettings::OnDisable() { Notifications::Leave(this); }

void PopupSettings::OnLocalizeChange() {
    txtLanguage->SetText("[" + ToUpper(GamePlayerPrefs::GetLocalize()) + "] LANGUAGE");
}

void PopupSettings::OnClickLanguage() { PopupLanguage::getInstance()->Show(); }
void PopupSettings::OnClickFeedback() { PopupFeedback::getInstance()->Show(); }

void PopupSettings::OnClickExit() {
    const GameMode mode = GameDataManager::getInstance()->m_GameMode;
    if (const auto mission = GameDataManager::getInstance()->GetCurMission()) HMGameLog::LogMissionQuit(*mission);
    InGameManager::ResumeGame(); // at once: the countdown would end with the mission's scene
    RemovePopup();
    SceneMission::Open(SceneMission::SectionOf(mode));
    AdUtils::CheckShowAdQuitGame();
}
