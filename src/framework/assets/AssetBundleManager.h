#pragma once
#include "engine/http/Http.h"
#include "engine/ui/UI.h"
#include "framework/assets/AssetBundle.h"
#include "framework/rules/GameMode.h"
#include "framework/settings/Constants.h"

// Content that can come as downloads: its catalogue, addresses and versions, what is loaded, and the downloading
// itself.
class AssetBundleManager : public SingletonObject<AssetBundleManager> {
    COMPONENT(AssetBundleManager)
public:
    using Entry = std::shared_ptr<AssetBundleModel>;
    using Bundle = std::shared_ptr<AssetBundle>;
    using Action = std::function<void()>;
    struct Failure {
        Text url;
        bool isNetworkError = false;
    };
    using Failed = std::function<void(const Failure*)>; // none when there was no request
    using Prepared = std::function<void(bool isSuccess)>;
    using Loaded = std::function<void(const Bundle&, const Failure*)>;

    static Text& BASE_URL; // of the tree of bundles on the server; a setting
    static constexpr const char* ASSET_DEPENDENCE = "dependence";
    static constexpr const char* ASSET_LEVELDESIGN = "leveldesign";
    static constexpr const char* ASSET_ENEMY = "enemy";
    static constexpr const char* ASSET_WEAPON = "weapon";
    static constexpr const char* ASSET_UI = "ui";
    static constexpr const char* ASSET_IMAGES = "images";
    static constexpr const char* ASSET_AUDIO = "audio";
    static constexpr const char* ASSET_SCENE = "scene";
    static constexpr const char* ASSET_HERO_SHARE = "hero_share";

    // Settings of the template.
    bool DOWNLOAD_ASYNC_FIRST_TIME = true, DOWNLOAD_MULTI_TASK = false, SHOW_UI_DOWNLOAD = false;
    float m_TimeCheckOffline = 10; // seconds without a new byte

    Ref<Object> m_PanelUI;

    bool IS_FORCE_UPDATE = false;
    bool m_CanUpdateByAssetBundle = true;
    bool m_IsDownloadAdditional = false; // only the acts
    bool m_HasCache = false, m_HasFullAsset = false;
    std::int64_t m_CurDownloadedBytes = 0, m_TotalDownloadBytes = 0;
    double m_TimeStartDownload = 0, m_TotalTimeDownload = 0;

    std::map<Text, Entry> m_ListAB;
    std::vector<Entry> m_ListABDownload; // of the current run

    // Told to whoever drives a run in the foreground. The two failures are told once.
    Action m_OnDownloadStart, m_OnDownloadComplete, m_OnPrepareSuccess;
    Failed m_OnDownloadFail, m_OnPrepareFail;
    std::function<void(float)> m_OnProgress;

    static AssetBundleManager* getInstance();
    static const AssetBundleManager* InUse(); // none where downloads don't come first, or nothing was downloaded
    static bool CheckNeedDownloadAssets();
    bool CheckCanUpdateByAssetBundle() const;

    static Text GetAssetBundleURL(const Text& assetName, const Text& group, int version);
    static Entry CreateABModel(const Text& assetName, const Text& group, int version);
    static Text GetBundleNameAct(int act) { return "act_" + std::to_string(act); }
    static Text GetBundleNameBossAct(int act) { return "boss_act_" + std::to_string(act); }
    static Text GetBundleNameHero(const Text& heroNameCode);
    void InitListAssets(bool forDownloadAsync, bool isAdditionalAsset);
    void ClearCaches();
    void UnloadAllScenes(); // the built-in ones count again

    bool IsAssetLoaded(const Text& assetName) const { return static_cast<bool>(GetLoadedBundle(assetName)); }
    Bundle GetLoadedBundle(const Text& name) const;
    Object* LoadMap(GameMode gameMode, int act, int level) const;
    Object* LoadSceneAsset(const Text& sceneName) const;
    Object* LoadLevelDesignAsset(const Text& assetName) const;
    Object* LoadEnemyAsset(const Text& assetName) const;
    Object* LoadBossAsset(const Text& bossNameCode) const;
    Object* LoadHeroAsset(const Text& heroNameCode, const Text& assetName) const;
    PictureRef LoadHeroImage(const Text& heroNameCode, const Text& imageName) const;
    Object* LoadWeaponAsset(const Text& assetName) const;
    Object* LoadUIAsset(const Text& assetName) const;
    PictureRef LoadImageAsset(const Text& imageName) const;
    ClipRef LoadAudioAsset(const Text& fileName) const;

    void DownloadCommonAssets() { StartForegroundRun(/*isAdditional*/ false); }
    void DownloadAdditionalAssets() { StartForegroundRun(/*isAdditional*/ true); }
    // Ask the server for the sizes of the run's bundles: all at once, or one after the other.
    void PrepareDownloadAssetsMultiThread(Prepared onPrepareComplete);
    void PrepareDownloadAssets(Prepared onPrepareComplete);
    void StartDownloadAssets(float delayTime);
    void StartDownloadAsync();
    void StartDownloadSingleBundle(const Text& bundleName, Failed onFail, Action onSuccess);
    void DownloadNextAsset();
    void ShowUIDownload();
    void HideUIDownload();

protected:
    void OnStart() override { HideUIDownload(); }

private:
    struct Download;
    void InitAB(const Text& bundleName, const Text& group);
    Object* LoadFrom(const Text& bundle, const Text& asset, const char* kind) const;
    Object* LoadFromActs(Text (*nameOfBundle)(int), const Text& asset, const char* kind) const;

    void StartRun();
    void EndRun(const char* outcome);
    void StartForegroundRun(bool isAdditional);
    void OnPrepareSuccess();
    void OnPrepareFail();
    void StartSizing(Prepared onPrepareComplete);
    void GetNextFileSize();
    void GetFileSize(const Entry& entry, Action whileSomeAreMissing);
    void OnSizeKnown(AssetBundleModel& entry, const HttpResponse& response, const Action& goOn);
    void OnPrepareDownloadComplete(bool isSuccess);
    void LoadAssetBundle(const Entry& abModel, Loaded onComplete);
    void OnBundleArrived(Download& download, const HttpResponse& response);
    bool IsOfUse(const AssetBundleModel& entry) const;
    Routine IDownloadProgress(std::shared_ptr<Download> download);
    void ShowProgress(float fraction);
    Routine ServeFromCache(std::shared_ptr<Download> download);
    void KeepBundle(const Entry& abModel, const Bundle& bundle);
    void RetryLoadOldVersion(const Entry& abModel);
    void DoActionDownloadFail(const Failure* failure);
    void OnDownloadAssetFail(const Failure* failure);
    void OnDownloadAssetsSuccessfully();
    void StartDownloadMultiTask();

    int m_ActNumber = 7; // the last act that comes as a download
    Ref<Image> m_ImgProgress;
    Ref<Label> m_LbBundleName, m_LbProgress;
    bool m_IsDownloadAsync = false; // in the background: failures skip, nothing is told
    Prepared m_OnPrepareDownloadComplete;
    int m_Run = 0; // answers to an older run come too late
    int m_CurIndex = -1;
    std::size_t m_SizesKnown = 0, m_BundlesLoaded = 0;
};
