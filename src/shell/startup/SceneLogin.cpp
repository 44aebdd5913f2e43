/*
 * Clears the previous player's data and begins a new game, as a guest or through the social
 * network. A guest gets the initial values and goes directly to GoToHomeScene. A log-in is
 * registered first; a new user with a save passes through LoadEquipment and LoadGears to the same
 * place, while anyone else is sent to the splash scene with the reload flag set.
 */
#include "shell/startup/SceneLogin.h"

#include "backend/account/AccountCalls.h"
#include "backend/account/Unheard.h"
#include "backend/api/WhenDone.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "data/state/PlayerToken.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/missions/MissionUtils.h"
#include "engine/app/WebPage.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/scenes/ScreenLoading.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "ingame/mission/FirstGame.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/LinkKeys.h"
#include "services/social/MyFacebookUtil.h"
#include "services/social/OneSignalManager.h"
#include "shell/account/AccountLink.h"
#include "shell/startup/SceneCheckAssets.h"
#include "shell/startup/StartupCheck.h"

REFLECT_COMPONENT(SceneLogin, MyScene, FIELDS(panelLogin, panelTerms),
                  METHODS(ClickPlayNow, ClickLoginFB, ClickPrivacy, ClickTOS))

static void LoadCurrentHero() {
    GameDataManager::getInstance()->loaded_gears = true;
    GameDataManager::getInstance()->LoadHeroData();
}

void SceneLogin::OnEnable() { MyFacebookUtil::getInstance()->OnLoginSuccess.Add(this, &SceneLogin::OnFBLoginSucess); }
void SceneLogin::OnDisable() {
    // Asks for an existing object, so that leaving the scene doesn't create the social network
    // just to unsubscribe from it.
    if (MyFacebookUtil* network = MyFacebookUtil::Existing()) network->OnLoginSuccess.Remove(this);
}

void SceneLogin::OnStart() {
    MyScene::OnStart();
    GameDataManager::getInstance()->loaded_gears = false;
    GamePlayerPrefs::SetIsSaveOneSignalID(false);
    GamePlayerPrefs::SaveCurHeroID("");
    // Has to come before the next line, which clears the data of the old game.
    Unheard::KeepOldGame(Unheard::Next::NewGame);
    DBHelper::ClearAllPlayerData();
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_SENT_ADS_ID_TO_SERVER, 0);

    // A missing token isn't enough: someone who has logged out has none either, and the stored
    // click tells the two apart.
    const bool isNewcomer =
        APIHelper::GetPlayerToken().empty() && GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT) < 1;
    const bool showsTerms = isNewcomer && GetRemoteConfigInt(MyFirebase::LOGIN_ONLY_AGREE_TERM) > 0;
    panelTerms->SetActive(showsTerms);
    // Exactly one of the two panels is shown.
    panelLogin->SetActive(!showsTerms);
    HMGameLog::LogRawEvent("load_login_screen");
}

void SceneLogin::ClickPrivacy() {
    WebPage::Open(GetRemoteConfigString(MyFirebase::KEY_APP_POLICY_URL, Constants::URL_POLICY));
}
void SceneLogin::ClickTOS() { WebPage::Open(GetRemoteConfigString(MyFirebase::KEY_APP_TOS_URL, Constants::URL_TOS)); }

void SceneLogin::ClickPlayNow() {
    // Offline mode and the initial values come first, because the hero data is loaded from what
    // they set up.
    OfflineMgr::SetOffline();
    OfflineMgr::InitData();
    GameConfigManager::getInstance()->LoadInitValues();
    DBHelper::ForceReloadHeroConfigs();
    LoadCurrentHero();
    GoToHomeScene();
}

void SceneLogin::ClickLoginFB() { MyFacebookUtil::getInstance()->DoLoginFB(); }

void SceneLogin::OnFBLoginSucess(const FBUserInfo& user) {
    const auto goOn = [this](const FBRegisterResponse& answer) {
        is_new_user = answer.data.is_new_user;
        // A registration brings neither heroes nor missions: the splash screen loads an older account whole.
        if (is_new_user && DBHelper::GetGameData()) return LoadEquipment();
        // Set before the splash scene is loaded, so that the flag is already there when that scene
        // starts.
        GamePlayerPrefs::SetReloadPlayerData(1);
        SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH);
    };
    APIHelper::RegisterWithFB(AccountLink::LoginInfoOf(user), WhenDone(this, goOn).Behind("Logging in"));
}

void SceneLogin::LoadEquipment() {
    // Used below without a check: the caller comes here only when there is a save.
    const auto save = DBHelper::GetGameData();
    DBHelper::ForceReloadHeroConfigs();
    OneSignalManager::SetUserID(std::to_string(DBHelper::GetPlayerId()));
    OneSignalManager::SendTag("player_level", std::to_string(save->level));
    OneSignalManager::ReSendIdToServer();
    HMGameLog::SetFirebaseUserProperty();
    LoadGears();
}

void SceneLogin::LoadGears() {
    StartupCheck::CheckOnOpenGame();
    // GoToHomeScene hides this again, whichever way it takes.
    PopupLoading::Show("Load equipments");
    OfflineMgr::GiveFirstHero();
    LoadCurrentHero();
    GoToHomeScene();
}

void SceneLogin::GoToHomeScene() {
    PopupLoading::Hide();
    // Home is open only after missions 1 and 2 of the first act. With 1 complete and 2 not,
    // mission 2 starts here.
    for (const int mission : {1, 2})
        if (!MissionUtils::CheckMissionComplete(1, mission)) return MissionUtils::PlayFirstGame(1, mission);
    // Captures nothing of this scene, so it can run after the download scene has replaced it.
    const auto goHome = [] { ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_HOME, /*disableAds*/ false); };
    if (AssetBundleManager::CheckNeedDownloadAssets())
        return SceneCheckAssets::DownloadAsset(/*isAdditional*/ false, goHome);
    goHome();
    AssetBundleManager* bundles = AssetBundleManager::getInstance();
    // Reached only when no download was needed; the update starts after the home scene was asked
    // for.
    if (bundles->CheckCanUpdateByAssetBundle() && bundles->IS_FORCE_UPDATE) bundles->StartDownloadAsync();
}
