/*
 * Shows the terms and leads the player on after agreement. ClickAgree passes through OnlineRule
 * first, and GoToHome then clears leftovers of the start and chooses between a download scene and
 * going straight on. Both ways end in DoGoToHome, which picks the home scene or the campaign map.
 */
#include "shell/startup/PopupTerm.h"

#include "backend/account/ConfigSync.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Config.h"
#include "data/state/PlayerToken.h"
#include "data/tuning/MissionTuning.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/app/WebPage.h"
#include "engine/core/UnlessGone.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/PopupError.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/scenes/ScreenLoading.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "hub/map/SceneMission.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/LinkKeys.h"
#include "services/social/OneSignalManager.h"
#include "shell/startup/OnlineRule.h"
#include "shell/startup/SceneCheckAssets.h"

REFLECT_COMPONENT(PopupTerm, PopupBase, FIELDS(), METHODS(ClickAgree, ClickPrivacy, ClickTOS))

void PopupTerm::Show() {
    PopupBase::Show();
    // Read once at opening; ClickAgree uses it only to choose which event is logged.
    import_ok = !APIHelper::GetPlayerToken().empty();
    OfflineMgr::SetOnline();
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_COMPLETE_OFFLINE, 1);
    APIHelper::UpdateGameVersion(HMGameLog::LogLoadConfig);
}

void PopupTerm::ClickPrivacy() {
    WebPage::Open(GetRemoteConfigString(MyFirebase::KEY_APP_POLICY_URL, Constants::URL_POLICY));
}
void PopupTerm::ClickTOS() { WebPage::Open(GetRemoteConfigString(MyFirebase::KEY_APP_TOS_URL, Constants::URL_POLICY)); }

void PopupTerm::ClickAgree() {
    import_ok ? HMGameLog::LogAcceptTerm() : HMGameLog::LogAcceptTermFail();
    // If the rule lets the player pass at once, GoToHome can run within this call, before
    // OneSignalManager::Init below.
    OnlineRule::CheckInternet("term", this, UnlessGone(this, &PopupTerm::GoToHome));
    OneSignalManager::Init();
}

void PopupTerm::GoToHome() {
    UpdateTaskMgr::getInstance()->ClearCallback();
    OfflineMgr::SetOnline();
    GamePlayerPrefs::SetIsSaveOneSignalID(false);
    GamePlayerPrefs::SaveCurHeroID("");
    if (PopupError* error = PopupError::Existing()) error->RemovePopup();
    Hide();
    // DoGoToHome is static and needs no popup, so it can still run as the next step once the
    // download scene has replaced this one.
    if (AssetBundleManager::CheckNeedDownloadAssets())
        return SceneCheckAssets::DownloadAsset(/*isAdditional*/ false, DoGoToHome);
    DoGoToHome();
    AssetBundleManager* bundles = AssetBundleManager::getInstance();
    // Reached only when no download was needed first; the update then starts after the next scene
    // was asked for.
    if (bundles->CheckCanUpdateByAssetBundle() && bundles->IS_FORCE_UPDATE) bundles->StartDownloadAsync();
}

void PopupTerm::DoGoToHome() {
    if (DBHelper::GetConfigInt(Tuning::MISSION12_TO_HOME) != 1)
        return SceneMission::Open("campaign", /*showChest*/ false, /*useLoadingScreen*/ true);
    ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_HOME, /*disableAds*/ false);
}
