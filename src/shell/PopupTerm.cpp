/*
 * Shows the terms and, once the player agrees, leads on into the game. Show notes whether a player
 * token exists and marks the game as online; agreeing leads to GoToHome, which tidies up and
 * either downloads needed assets first or opens the next scene directly.
 */
#include "shell/PopupTerm.h"

#include "backend/ConfigSync.h"
#include "backend/PlayerToken.h"
#include "backend/UpdateTaskMgr.h"
#include "data/facade/Config.h"
#include "economy/OfflineMgr.h"
#include "engine/app/WebPage.h"
#include "framework/AssetBundleManager.h"
#include "framework/Constants.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/SceneConfig.h"
#include "framework/ScreenLoading.h"
#include "hub/SceneMission.h"
#include "services/HMGameLog.h"
#include "services/MyFirebase.h"
#include "services/OneSignalManager.h"
#include "shell/OnlineRule.h"
#include "shell/PopupError.h"
#include "shell/SceneCheckAssets.h"

REFLECT_COMPONENT(PopupTerm, PopupBase, FIELDS(), METHODS(ClickAgree, ClickPrivacy, ClickTOS))

void PopupTerm::Show() {
    PopupBase::Show();
    // Only selects which event ClickAgree logs; a missing token doesn't stop the player here.
    import_ok = !APIHelper::GetPlayerToken().empty();
    OfflineMgr::SetOnline();
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_COMPLETE_OFFLINE, 1);
    APIHelper::UpdateGameVersion(HMGameLog::LogLoadConfig);
}

void PopupTerm::ClickPrivacy() {
    WebPage::Open(MyFirebase::GetRemoteConfigString("policy_url", Constants::URL_POLICY));
}
void PopupTerm::ClickTOS() { WebPage::Open(MyFirebase::GetRemoteConfigString("tos_url", Constants::URL_POLICY)); }

void PopupTerm::ClickAgree() {
    import_ok ? HMGameLog::LogAcceptTerm() : HMGameLog::LogAcceptTermFail();
    OnlineRule::CheckInternet("term", this, [self = Ref(this)] { self->GoToHome(); });
    OneSignalManager::Init();
}

void PopupTerm::GoToHome() {
    UpdateTaskMgr::getInstance()->ClearCallback();
    OfflineMgr::SetOnline();
    GamePlayerPrefs::SetIsSaveOneSignalID(false);
    GamePlayerPrefs::SaveCurHeroID("");
    if (PopupError* error = PopupError::Existing()) error->RemovePopup();
    Hide();
    // A needed download takes DoGoToHome as its continuation, and this method ends. DoGoToHome is
    // passed as a plain function, so it has to stay static and can't use the popup's fields.
    if (AssetBundleManager::CheckNeedDownloadAssets())
        return SceneCheckAssets::DownloadAsset(/*isAdditional*/ false, DoGoToHome);
    DoGoToHome();
    AssetBundleManager* bundles = AssetBundleManager::getInstance();
    // Reached only when no download was needed: the update starts after the next scene has been
    // requested, and only if both conditions hold.
    if (bundles->CheckCanUpdateByAssetBundle() && bundles->IS_FORCE_UPDATE) bundles->StartDownloadAsync();
}

void PopupTerm::DoGoToHome() {
    // A missing setting counts as 1 and leads home; any other value opens the campaign.
    if (DBHelper::GetConfigInt("mission12_to_home", 1) != 1)
        return SceneMission::Open("campaign", /*showChest*/ false, /*useLoadingScreen*/ true);
    ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_HOME, /*disableAds*/ false);
}
