/*
 * Declares the scene that stands between a caller and its next step while content is downloaded.
 * Callers enter through the static DownloadAsset; the statics carry the request across the change
 * of scene, while the other members belong to one visit.
 */
#pragma once
#include "engine/ui/UI.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/scenes/MyScene.h"

// Downloads missing content before the game goes on.
class SceneCheckAssets : public MyScene {
    COMPONENT(SceneCheckAssets)
public:
    // The common content, or the additional one of later acts and modes.
    static void DownloadAsset(bool isAdditional, std::function<void()> next);
    static inline bool& IS_ADDITIONAL_ASSETS = Resettable(false);
    // DoActionNext takes it out when it runs, so a step is used once.
    static inline auto& ActionNext = Resettable(std::function<void()>());

    void CheckToDownloadAssets();
    void DoActionNext();
    void RetryDownload();
    void GoToSplash();
    void GoToHome();

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    using Failure = AssetBundleManager::Failure;
    void DoDownloadAsset();
    void OnPrepareFail(const Failure* failure);
    void OnDownloadProgress();
    void OnDownloadSuccess();
    void OnDownloadFail(const Failure* failure);
    void LastRetry(const Text& message);
    void TrackDownloadFail(const Failure* failure) const;

    Ref<Label> txtTip;
    Ref<Image> m_PrgBar;
    // Belongs to the scene object, so a newly loaded scene starts again at 0.
    int m_CountRetry = 0;
};
