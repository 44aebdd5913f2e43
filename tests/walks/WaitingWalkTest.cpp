/*
 * Walks through the screens that a player sees while waiting. Several are gone within moments, so
 * the looks come after 0.05 or 0.1 seconds instead of the usual two.
 */
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "shell/header/UIHeader.h"
#include "walks/ScreenWalk.h"

using LanguageUtils::GetLocalizeShort;

WALK(Waiting, "PopupLoading", "ScreenLoading", "TestRange", "AssetBundleManager", "SceneCheckAssets", "SceneSplash") {
    Visit("Home", "SceneHome");
    PopupLoading::Show(GetLocalizeShort("check_resource"));
    Look("PopupLoading");
    PopupLoading::Hide();
    UIHeader::ForceHide(); // no menu leads to the range
    SceneConfig::LoadSceneWithLoadingScreen("TestRange", /*disableAds*/ true);
    // Two looks at one change of scene: the first while it still loads, the second once the range
    // is there.
    Look("ScreenLoading", 0.1);
    Look("TestRange", 3);
    AssetBundleManager* downloads = AssetBundleManager::getInstance();
    downloads->m_PanelUI->SetActive(true);
    Look("AssetBundleManager", 0.1);
    downloads->m_PanelUI->SetActive(false);
    Visit("SceneCheckAssets", "SceneCheckAssets", 0.05);
    // Lets the check run its course before the next scene is asked for.
    Wait(3);
    Visit("SplashScreen", "SceneSplash", 0.05);
}
