/*
 * Runs the settings dialog, both from the menus and as a mission's pause. ShowSettings draws the
 * state, hooks up the toggles and pauses a mission; closing goes through RemovePopup, which asks
 * the game to resume. While enabled, the dialog listens for language changes and Facebook logins,
 * and OnDisable ends both.
 */
#include "shell/dialogs/PopupSettings.h"

#include "data/facade/Account.h"
#include "data/state/GameDataManager.h"
#include "engine/app/WebPage.h"
#include "engine/values/Case.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/LinkKeys.h"
#include "services/social/MyFacebookUtil.h"
#include "shell/account/AccountLink.h"
#include "shell/dialogs/PopupFeedback.h"
#include "shell/dialogs/PopupLanguage.h"

REFLECT_COMPONENT(PopupSettings, PopupBase,
                  FIELDS(m_ToggleMusic, m_ToggleSound, txtLanguage, m_BtnLocalize, m_BtnExitBattle, m_BtnLoginFB,
                         layoutIngame, Links, m_BtnSupport, m_BtnFacebook, m_BtnDiscord, btnHideIngames),
                  METHODS(OnClickActionButton, OnClickExit, LinkWithFacebook, OnLocalizeChange))

namespace {

constexpr float kCountdown = 3;
constexpr char kLocation[] = "setting";

// The address is read again at the click, so an emptied entry opens nothing even if its button is
// still shown.
void OpenIfGiven(const MyFirebase::TextKey& page) {
    const Text address = GetRemoteConfigString(page);
    if (!address.empty()) WebPage::Open(address);
}

}

void PopupSettings::ShowSettings(bool isInMission) {
    Show();
    // Both toggles are set silently, because a telling Set could run a handler left from an
    // earlier showing and store the setting again.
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
    layoutIngame->SetActive(isInMission);
    for (const auto& element : btnHideIngames) element->SetActive(!isInMission);
    // After the loop above, so that ShowLinks and the language check have the last word on an
    // object that btnHideIngames also holds.
    if (!isInMission) ShowLinks();
    if (MyFirebase::GetEnableLanguages().Count() <= 1) m_BtnLocalize->SetActive(false);
    if (isInMission) InGameManager::PauseGame();
}

// Only those that lead somewhere.
void PopupSettings::ShowLinks() {
    bool hasAny = false;
    for (const auto& [button, page] : {std::pair(m_BtnSupport, MyFirebase::SUPPORT_URL),
                                       {m_BtnFacebook, MyFirebase::FACEBOOK_URL},
                                       {m_BtnDiscord, MyFirebase::DISCORD_URL}}) {
        const bool hasAddress = !GetRemoteConfigString(page).empty();
        button->SetActive(hasAddress);
        hasAny |= hasAddress;
    }
    // One address out of three keeps the group visible with a single button; with none, the group
    // goes too.
    Links->SetActive(hasAny);
}

void PopupSettings::UpdateOntutorial(bool isTutorial) {
    const auto player = DBHelper::GetPlayer();
    // The login button takes the place of the exit button, so one of the two is active at a time.
    // It needs the tutorial, an offered login and a player without an fbid; a missing player
    // counts as unlinked. Otherwise the exit shows, not clickable during the tutorial.
    const bool offersLogIn = isTutorial && MyFacebookUtil::IsOffered() && (!player || player->fbid.empty());
    m_BtnLoginFB->SetActive(offersLogIn);
    m_BtnExitBattle->SetActive(!offersLogIn);
    m_BtnExitBattle->SetInteractable(!isTutorial);
}

void PopupSettings::RemovePopup() {
    InGameManager::ResumeGame(kCountdown);
    PopupBase::RemovePopup();
}

void PopupSettings::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE);
    MyFacebookUtil::getInstance()->OnLoginSuccess.Add(this, &PopupSettings::OnFBLoginSucess);
    OnLocalizeChange();
}
void PopupSettings::OnDisable() {
    Notifications::Leave(this);
    // Existing rather than getInstance, so that switching off doesn't create the singleton.
    if (MyFacebookUtil* network = MyFacebookUtil::Existing()) network->OnLoginSuccess.Remove(this);
}

void PopupSettings::OnLocalizeChange() {
    txtLanguage->SetText("[" + ToUpper(GamePlayerPrefs::GetLocalize()) + "] " +
                         LanguageUtils::GetLocalizeShort("LANGUAGE"));
}

void PopupSettings::OnClickActionButton(const Text& action) {
    if (action == "support") OpenIfGiven(MyFirebase::SUPPORT_URL);
    if (action == "facebook") OpenIfGiven(MyFirebase::FACEBOOK_URL);
    if (action == "discord") OpenIfGiven(MyFirebase::DISCORD_URL);
    if (action == "language") PopupLanguage::getInstance()->Show();
    if (action == "feedback") PopupFeedback::getInstance()->Show();
}

void PopupSettings::LinkWithFacebook() {
    HMGameLog::LogClickLoginFB(kLocation);
    MyFacebookUtil::getInstance()->DoLoginFB();
}

// Called for a login that succeeds while the dialog is enabled, wherever it was started.
void PopupSettings::OnFBLoginSucess(const FBUserInfo& user) {
    HMGameLog::LogLinkFbSuccess(kLocation);
    AccountLink::Begin(AccountLink::From::Settings, user);
}

void PopupSettings::OnClickExit() {
    const GameMode mode = GameDataManager::getInstance()->m_GameMode;
    // Mode and mission are read before the game is let go and the scene changes; without a current
    // mission no quit is logged.
    if (const auto mission = GameDataManager::getInstance()->GetCurMission()) HMGameLog::LogMissionQuit(*mission);
    InGameManager::GoOn(); // the fight itself stays asleep until its scene has gone
    RemovePopup();
    SceneMission::Open(SceneMission::SectionOf(mode));
    AdUtils::CheckShowAdQuitGame();
}
