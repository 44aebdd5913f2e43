#include "framework/scenes/SceneConfig.h"

#include "engine/core/Notifications.h"
#include "engine/resources/Resources.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/Notices.h"
#include "framework/rules/Unlocks.h"
#include "framework/scenes/RectUtils.h"
#include "framework/scenes/ScreenLoading.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "shell/startup/SceneCheckAssets.h"

REFLECT_COMPONENT(SceneConfig, Component, FIELDS(), METHODS())

namespace {
// The bar moves at once, before anything is loaded.
constexpr double kFakeSeconds = 0.1;
constexpr int kFakeSteps = 5;
constexpr float kFakeStep = 0.1f;

// The last tenth isn't worth waiting for.
float Shown(float progress) { return progress >= 0.9f ? 1 : progress; }

// Unlike other content, a downloaded scene also updates a build that has everything built in.
bool LoadDownloadedScene(const Text& sceneName) {
    const AssetBundleManager* bundles = AssetBundleManager::Existing();
    const Ref<Object> scene = bundles ? bundles->LoadSceneAsset(sceneName) : nullptr;
    if (scene) World::Get().LoadScene(sceneName, [scene] { Object::Instantiate(*scene); });
    return static_cast<bool>(scene);
}

void StartLoading(const Text& sceneName) {
    const SoundConfig* sounds = SoundConfig::Existing();
    if (SoundManager* manager = SoundManager::Existing())
        manager->StopAllLoopsBut(sounds ? sounds->currentMusic : nullptr);
    if (!LoadDownloadedScene(sceneName) && !Resources::LoadScene(sceneName))
        Log::Error("there is no scene " + sceneName);
}
}

bool SceneConfig::CheckSceenNeedDownloadAsset(const Text& sceneName) {
    if (!AssetBundleManager::CheckNeedDownloadAssets()) return false;
    if (sceneName == SCENE_STORY_MODE) return GameUtils::IsUnlockNewThemeAct();
    return sceneName == SCENE_ARENA || sceneName == SCENE_CHALLENGE_MODE || sceneName == SCENE_STRIKE_MODE ||
           sceneName == SCENE_SURVIVAL_MODE;
}

// Goes on once the scene's content is on the device.
static void WithAssets(const Text& sceneName, const SceneConfig::Action& goOn) {
    const bool isMissing =
        SceneConfig::CheckSceenNeedDownloadAsset(sceneName) && !AssetBundleManager::getInstance()->m_HasFullAsset;
    if (isMissing)
        SceneCheckAssets::DownloadAsset(/*additional*/ true, goOn);
    else
        goOn();
}

void SceneConfig::LoadScene(const Text& sceneName, bool showLoading) {
    Time::SetScale(1);
    WithAssets(sceneName, [=] {
        if (showLoading) PopupLoading::Show("Loading");
        getInstance()->LoadSceneAsyncSimple(sceneName, [] { PopupLoading::Hide(); });
    });
}

void SceneConfig::LoadSceneWithLoadingScreen(const Text& sceneName, bool disableAds) {
    WithAssets(sceneName, [=] { ScreenLoading::getInstance()->LoadScene(sceneName, disableAds); });
}

void SceneConfig::GoToSplash() {
    Time::SetScale(1);
    Notifications::Post(GameEvent::LEAVE_MENUS);
    GamePlayerPrefs::SetReloadPlayerData(1);
    MyUtils::RemoveAllObjectsUI();
    ScreenLoading::getInstance()->LoadScene(SCENE_SPLASH, false);
}

void SceneConfig::LoadSceneAsyncSimple(const Text& sceneName, Action finishCallback) {
    StartRoutine(LoadSceneSimple(sceneName, std::move(finishCallback)));
}
void SceneConfig::LoadSceneAsync(const Text& sceneName, Progress progressCallback, Action finishCallback) {
    StartRoutine(DoLoadSceneAsync(sceneName, std::move(progressCallback), std::move(finishCallback)));
}

// A load that was asked for is done before the next frame begins.
Routine SceneConfig::LoadSceneSimple(Text sceneName, Action finishCallback) {
    StartLoading(sceneName);
    co_await NextFrame();
    Log::Info("load done");
    if (finishCallback) finishCallback();
}

Routine SceneConfig::DoLoadSceneAsync(Text sceneName, Progress progressCallback, Action finishCallback) {
    float progress = 0;
    progressCallback(progress);
    for (const double end = Time::Now() + kFakeSeconds; Time::Now() < end;) {
        progress += kFakeStep;
        Log::Info("Loading Scene: progress " + std::to_string(progress));
        progressCallback(Shown(progress));
        co_await Seconds(kFakeSeconds / kFakeSteps);
    }
    StartLoading(sceneName);
    co_await NextFrame();
    progressCallback(1);
    Log::Info("load done");
    if (finishCallback) finishCallback();
}
