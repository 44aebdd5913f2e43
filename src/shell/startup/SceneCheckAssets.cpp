/*
 * Downloads the common or the additional content in a scene of its own and then runs the step that
 * the caller left behind. DownloadAsset stores the choice and the next step in statics and loads
 * the scene; OnStart hooks callbacks into AssetBundleManager, which report preparation, progress,
 * success and failure. Success leads to DoActionNext. Failures go through RetryDownload, which
 * counts the attempts in m_CountRetry and decides whether to check again or to return to the
 * splash scene.
 */
#include "shell/startup/SceneCheckAssets.h"

#include "data/state/GameDataManager.h"
#include "engine/core/UnlessGone.h"
#include "engine/templates/Templates.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/HMGameLogCode.h"

REFLECT_COMPONENT(SceneCheckAssets, MyScene, FIELDS(txtTip, m_PrgBar),
                  METHODS(CheckToDownloadAssets, DoActionNext, RetryDownload, GoToSplash, GoToHome))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<SceneCheckAssets>, Templates::Frame::Overlay);

using LanguageUtils::GetLocalizeString;

namespace {
// Counts start at 0, so failed preparations at counts 0 and 1 are retried without asking, and the
// third, at count 2, brings up LastRetry.
constexpr int kAutomaticRetries = 2;

Text CheckingText() { return GetLocalizeString("check_resource", "Checking resources"); }
Text RetryText() { return ToUpper(GetLocalizeString("retry", "Retry")); }
Text FailureText(bool isOffline) {
    return isOffline ? GetLocalizeString("ask_internet", "Please turn on your internet connection and retry!")
                     : GetLocalizeString("download_resource_fail",
                                         "Download resources fail. Please turn on your internet connection or retry "
                                         "later!");
}
std::string Megabytes(std::int64_t bytes) { return Decimals(MyUtils::ConvertBytesToMb(bytes), 2, 2); }
}

void SceneCheckAssets::DownloadAsset(bool isAdditional, std::function<void()> next) {
    // The scene object doesn't exist yet, so both values travel in statics and have to be set
    // before the scene is loaded.
    IS_ADDITIONAL_ASSETS = isAdditional;
    ActionNext = std::move(next);
    SceneConfig::LoadScene(SceneConfig::SCENE_CHECK_ASSETS, /*showLoading*/ false);
}

void SceneCheckAssets::OnStart() {
    MyScene::OnStart();
    CheckToDownloadAssets();
    HMGameLog::LogEvent(HMGameLogCode::start_check_bundle);
}

void SceneCheckAssets::CheckToDownloadAssets() {
    txtTip->SetText(CheckingText());
    m_PrgBar->SetActive(false);
    DoDownloadAsset();
}

// Hooks up all callbacks before it asks for the download, so that even an immediate answer finds
// them. It runs again on a retry and simply replaces them.
void SceneCheckAssets::DoDownloadAsset() {
    AssetBundleManager* manager = AssetBundleManager::getInstance();
    m_PrgBar->SetFill(0);
    // Downloading starts only after the preparation has succeeded.
    manager->m_OnPrepareSuccess = [manager] { manager->StartDownloadAssets(0); };
    manager->m_OnPrepareFail = [this](const Failure* failure) { OnPrepareFail(failure); };
    manager->m_OnDownloadStart = nullptr;
    manager->m_OnProgress = [this](float) { OnDownloadProgress(); };
    manager->m_OnDownloadComplete = [this] { OnDownloadSuccess(); };
    manager->m_OnDownloadFail = [this](const Failure* failure) { OnDownloadFail(failure); };
    if (IS_ADDITIONAL_ASSETS)
        manager->DownloadAdditionalAssets();
    else
        manager->DownloadCommonAssets();
}

void SceneCheckAssets::OnDestroy() {
    // Asks for an existing manager, so that tearing down the scene doesn't create one.
    AssetBundleManager* manager = AssetBundleManager::Existing();
    if (!manager) return;
    // The callbacks hold a plain pointer to this scene and would call into a destroyed object if
    // the manager used them later.
    manager->m_OnPrepareSuccess = manager->m_OnDownloadComplete = nullptr;
    manager->m_OnPrepareFail = manager->m_OnDownloadFail = nullptr;
    manager->m_OnProgress = nullptr;
}

void SceneCheckAssets::OnDownloadProgress() {
    const AssetBundleManager& manager = *AssetBundleManager::getInstance();
    // Until the total is known there is nothing to divide by, and the bar stays empty.
    if (manager.m_TotalDownloadBytes <= 0) return m_PrgBar->SetFill(0);
    // With 5 of 20 MB loaded the share is 0.25: the bar is a quarter full and the text says 25
    // percent.
    const double share = double(manager.m_CurDownloadedBytes) / double(manager.m_TotalDownloadBytes);
    m_PrgBar->SetActive(true);
    m_PrgBar->SetFill(static_cast<float>(share));
    txtTip->SetText(GetLocalizeString("download_resource", "Downloading resources") + ": " +
                    Megabytes(manager.m_CurDownloadedBytes) + "/" + Megabytes(manager.m_TotalDownloadBytes) + "(MB) (" +
                    Decimals(share * 100, 2, 2) + " %)");
}

void SceneCheckAssets::OnDownloadSuccess() {
    const AssetBundleManager& manager = *AssetBundleManager::getInstance();
    if (!manager.m_HasCache)
        HMGameLog::LogEvent(
            manager.m_IsDownloadAdditional ? HMGameLogCode::finish_check_bundle_2 : HMGameLogCode::finish_check_bundle,
            {{"time_download", manager.m_TotalTimeDownload}});
    SoundConfig::getInstance()->CheckReloadSounds();
    CallLater(&SceneCheckAssets::DoActionNext, 0.5f);
}
void SceneCheckAssets::DoActionNext() {
    // Emptied before the call, because the next step may itself call DownloadAsset and store a new
    // one, which clearing afterwards would wipe out.
    const auto next = std::exchange(ActionNext, nullptr);
    // Without a stored step the home scene is the way on.
    next ? next() : GoToHome();
}

// ---- failures

void SceneCheckAssets::TrackDownloadFail(const Failure* failure) const {
    // The failure may be null; it is then logged as not offline and with an empty address.
    const AssetBundleManager& manager = *AssetBundleManager::getInstance();
    HMGameLog::LogEvent(
        manager.m_IsDownloadAdditional ? HMGameLogCode::error_check_bundle_2 : HMGameLogCode::error_check_bundle,
        {{"time_download", manager.m_TotalTimeDownload},
         {"downloaded_percent", m_PrgBar->m_FillAmount * 100},
         {"total_size", Text(Megabytes(manager.m_TotalDownloadBytes))},
         {"is_offline", int(failure && failure->isNetworkError)},
         {"url", failure ? Text(failure->url) : Text("")}});
}

void SceneCheckAssets::OnPrepareFail(const Failure* failure) {
    AssetBundleManager* manager = AssetBundleManager::getInstance();
    // With a cache, a failed preparation is no obstacle: the download starts as after a successful
    // one, and no failure is logged or retry counted.
    if (manager->m_HasCache) return manager->StartDownloadAssets(0);
    TrackDownloadFail(failure);
    if (m_CountRetry >= kAutomaticRetries)
        LastRetry(FailureText(failure && failure->isNetworkError));
    else
        CallLater(&SceneCheckAssets::RetryDownload, 1);
}

void SceneCheckAssets::OnDownloadFail(const Failure* failure) {
    TrackDownloadFail(failure);
    // Unlike a failed preparation, a failed download asks the player at once, whatever the count.
    PopupMessage::Show(FailureText(failure && failure->isNetworkError), CheckingText(), RetryText(),
                       UnlessGone(this, &SceneCheckAssets::RetryDownload));
}

void SceneCheckAssets::LastRetry(const Text& message) {
    const Text title = GetLocalizeString("notice_download_fail", "Download resources fail!");
    const auto retry = UnlessGone(this, &SceneCheckAssets::RetryDownload);
    // Common content leaves only the retry button, since the player can't go on without it.
    if (!IS_ADDITIONAL_ASSETS) return PopupMessage::Show(message, title, RetryText(), retry);
    // Outside the story mode the stored next step runs even though the additional content is
    // missing.
    if (GameDataManager::getInstance()->m_GameMode != GameMode::StoryMode) return DoActionNext();
    PopupMessage::getInstance()->m_LbTitle->SetText(ToUpper(title)); // first: the box hides an empty one
    PopupMessage::Show2Btns(message, ToUpper(GetLocalizeString("later", "Later")),
                            UnlessGone(this, &SceneCheckAssets::GoToHome), RetryText(), retry);
}

void SceneCheckAssets::RetryDownload() {
    // Automatic and requested retries share this count.
    m_CountRetry++;
    HMGameLog::LogEvent(
        HMGameLogCode::retry_check_bundle,
        {{"time_download", AssetBundleManager::getInstance()->m_TotalTimeDownload}, {"retry_count", m_CountRetry}});
    m_PrgBar->SetActive(false);
    // For common content, counts 1 and 2 check again and count 3 goes back to the splash scene.
    // Additional content may be retried without limit.
    if (m_CountRetry <= kAutomaticRetries || IS_ADDITIONAL_ASSETS)
        CallLater(&SceneCheckAssets::CheckToDownloadAssets, 1);
    else
        CallLater(&SceneCheckAssets::GoToSplash, 1.2f);
}
void SceneCheckAssets::GoToSplash() { SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH); }
void SceneCheckAssets::GoToHome() { SceneConfig::LoadScene(SceneConfig::SCENE_HOME); }
