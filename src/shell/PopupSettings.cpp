/*
 * Lets the player switch music, sound and language, and leave a running mission. ShowSettings
 * fills the controls from the stored settings and pauses the game if a mission is on; RemovePopup
 * resumes it. Each change is stored at once, so there is nothing to confirm on closing.
 */
#include "shell/PopupSettings.h"

#include "data/state/GameDataManager.h"
#include "engine/values/Case.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/Notices.h"
#include "framework/SoundManager.h"
#include "heroes/InGameManager.h"
#include "hub/SceneMission.h"
#include "services/MyFirebase.h"

REFLECT_COMPONENT(PopupSettings, PopupBase,
                  FIELDS(m_ToggleMusic, m_ToggleSound, txtLanguage, m_BtnLocalize, m_BtnExitBattle),
                  METHODS(OnClickLanguage, OnClickExit))

static constexpr float kCountdown = 3;

static const char* SectionOf(GameMode mode) {
    switch (mode) {
        case GameMode::Survival:
            return "survival";
        case GameMode::Challenge:
            return "challenge";
        case GameMode::Strike:
            return "strike";
        default:
            return "campaign";
    }
}

void PopupSettings::ShowSettings(bool isInMission) {
    Show();
    // Both toggles take their stored state silently and before the new handlers are attached, so
    // merely opening the popup doesn't write the settings again.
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
    // Switching needs at least two enabled languages, and isn't offered during a mission.
    m_BtnLocalize->SetActive(!isInMission && MyFirebase::GetEnableLanguages().Count() > 1);
    ShowLanguage();
    if (isInMission) InGameManager::PauseGame();
}

void PopupSettings::UpdateOntutorial(bool isTutorial) { m_BtnExitBattle->SetInteractable(!isTutorial); }

void PopupSettings::RemovePopup() {
    // Runs on every closing through here, whether or not ShowSettings paused the game.
    InGameManager::ResumeGame(kCountdown);
    PopupBase::RemovePopup();
}

void PopupSettings::ShowLanguage() {
    txtLanguage->SetText("[" + ToUpper(GamePlayerPrefs::GetLocalize()) + "] LANGUAGE");
}

void PopupSettings::OnClickLanguage() {
    const List<Text> languages = MyFirebase::GetEnableLanguages();
    auto next = std::ranges::find(languages, GamePlayerPrefs::GetLocalize());
    // Steps through the list in a circle: with en, fr and de, en leads to fr and de back to en. A
    // language no longer in the list also leads to the first. The end test comes before the
    // increment because end itself must not be advanced; the list must not be empty.
    if (next == languages.end() || ++next == languages.end()) next = languages.begin();
    GamePlayerPrefs::SaveLocalize(*next);
    // Posted after saving, so that observers such as LocalizeText and RoomController look up their
    // texts with the choice already stored.
    Notifications::Post(GameEvent::EVENT_LOCALIZE_CHANGE, {}, this);
    ShowLanguage();
}

void PopupSettings::OnClickExit() {
    const GameMode mode = GameDataManager::getInstance()->m_GameMode;
    InGameManager::ResumeGame(); // at once: the countdown would end with the mission's scene
    RemovePopup();
    SceneMission::Open(SectionOf(mode));
}
