#include "engine/resources/BundleCache.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Unlocks.h"
#include "framework/text/TextUtils.h"

static constexpr float kSecondsForASize = 10;

struct AssetBundleManager::Download {
    Entry abModel;
    Loaded onComplete;
    Http::Id request = 0;
    bool isDone = false;
    HttpProgress progress;
    std::int64_t bytesBefore = 0; // of the whole run, when this one began
};

// ---- a run: the sizes first, all at once, then one bundle after the other

void AssetBundleManager::StartRun() {
    m_Run++;
    StopAllRoutines();
    CancelCalls(&AssetBundleManager::DownloadNextAsset);
    m_CurIndex = -1;
    m_CurDownloadedBytes = 0;
    m_TimeStartDownload = Time::RealNow();
}

void AssetBundleManager::EndRun(const char* outcome) {
    m_Run++; // an answer may still be on its way
    m_TotalTimeDownload = Time::RealNow() - m_TimeStartDownload;
    SimpleLog::Log("Total time download " + std::string(outcome) + ": " + Decimals(m_TotalTimeDownload, 2, 2) + " s");
}

void AssetBundleManager::StartForegroundRun(bool isAdditional) {
    m_IsDownloadAsync = false;
    InitListAssets(/*forDownloadAsync*/ false, isAdditional);
    PrepareDownloadAssetsMultiThread([this](bool isSuccess) { isSuccess ? OnPrepareSuccess() : OnPrepareFail(); });
}
void AssetBundleManager::OnPrepareSuccess() {
    if (m_OnPrepareSuccess) m_OnPrepareSuccess();
}
void AssetBundleManager::OnPrepareFail() {
    EndRun("fail");
    if (const Failed onFail = std::exchange(m_OnPrepareFail, nullptr)) onFail(nullptr);
}

void AssetBundleManager::StartSizing(Prepared onPrepareComplete) {
    StartRun();
    m_OnPrepareDownloadComplete = std::move(onPrepareComplete);
    m_TotalDownloadBytes = 0;
    m_SizesKnown = 0;
}
void AssetBundleManager::PrepareDownloadAssetsMultiThread(Prepared onPrepareComplete) {
    StartSizing(std::move(onPrepareComplete));
    for (const Entry& entry : m_ListABDownload) GetFileSize(entry, nullptr);
}
void AssetBundleManager::PrepareDownloadAssets(Prepared onPrepareComplete) {
    StartSizing(std::move(onPrepareComplete));
    if (m_ListABDownload.empty()) return OnPrepareDownloadComplete(true);
    GetNextFileSize();
}
void AssetBundleManager::GetNextFileSize() {
    const Entry& entry = m_ListABDownload[m_SizesKnown];
    SimpleLog::Log("Prepare bundle: " + entry->m_URL);
    GetFileSize(entry, [this] { GetNextFileSize(); });
}

void AssetBundleManager::GetFileSize(const Entry& entry, Action whileSomeAreMissing) {
    Http::Send({.method = HttpRequest::Method::Head, .url = entry->m_URL, .timeout = kSecondsForASize},
               [self = Ref(this), run = m_Run, entry, whileSomeAreMissing](const HttpResponse& response) {
                   if (self && run == self->m_Run) self->OnSizeKnown(*entry, response, whileSomeAreMissing);
               });
}

void AssetBundleManager::OnSizeKnown(AssetBundleModel& entry, const HttpResponse& response, const Action& goOn) {
    if (!response.IsOk()) {
        SimpleLog::Log("Error While Getting Length: " + response.networkError + "- URL: " + entry.m_URL);
        return OnPrepareDownloadComplete(false);
    }
    entry.m_FileSize = ParseNumber<std::int64_t>(response.Header("Content-Length")).value_or(0);
    if (!entry.IsCached()) m_TotalDownloadBytes += entry.m_FileSize;
    SimpleLog::Log("Bundle Size: " + entry.m_Name + " - " + std::to_string(entry.m_FileSize) + " bytes");
    if (++m_SizesKnown == m_ListABDownload.size()) return OnPrepareDownloadComplete(true);
    if (goOn) goOn();
}

void AssetBundleManager::OnPrepareDownloadComplete(bool isSuccess) {
    SimpleLog::Log("Total Size: " + std::to_string(m_TotalDownloadBytes) + " bytes.");
    if (const Prepared tell = std::exchange(m_OnPrepareDownloadComplete, nullptr)) tell(isSuccess);
}

void AssetBundleManager::StartDownloadAssets(float delayTime) {
    m_CurIndex = -1;
    m_CurDownloadedBytes = 0;
    if (m_OnDownloadStart) m_OnDownloadStart();
    CallLater(&AssetBundleManager::DownloadNextAsset, delayTime);
}

void AssetBundleManager::DownloadNextAsset() {
    if (++m_CurIndex >= static_cast<int>(m_ListABDownload.size())) return OnDownloadAssetsSuccessfully();
    const Entry entry = m_ListABDownload[m_CurIndex];
    LoadAssetBundle(entry, [this, entry](const Bundle& bundle, const Failure*) {
        if (!bundle) return RetryLoadOldVersion(entry);
        KeepBundle(entry, bundle);
        DownloadNextAsset();
    });
}

void AssetBundleManager::RetryLoadOldVersion(const Entry& abModel) {
    const int version = abModel->GetLastAvailableVersionCode();
    if (IS_FORCE_UPDATE || version == -1) return DoActionDownloadFail(nullptr);
    abModel->m_VersionCode = version;
    abModel->m_URL = GetAssetBundleURL(abModel->m_Name, abModel->m_Group, version);
    SimpleLog::Log("Retry load old version: " + abModel->m_Name + " " + std::to_string(version));
    LoadAssetBundle(abModel, [this, abModel](const Bundle& bundle, const Failure* failure) {
        if (!bundle) return DoActionDownloadFail(failure);
        KeepBundle(abModel, bundle);
        DownloadNextAsset();
    });
}

void AssetBundleManager::DoActionDownloadFail(const Failure* failure) {
    if (m_IsDownloadAsync)
        DownloadNextAsset();
    else
        OnDownloadAssetFail(failure);
}

void AssetBundleManager::OnDownloadAssetFail(const Failure* failure) {
    EndRun("fail");
    StopAllRoutines();
    if (const Failed onFail = std::exchange(m_OnDownloadFail, nullptr)) onFail(failure);
}

void AssetBundleManager::OnDownloadAssetsSuccessfully() {
    EndRun("success");
    m_HasFullAsset = GameUtils::IsUnlockNewThemeAct();
    if (m_OnDownloadComplete) m_OnDownloadComplete();
}

// ---- one bundle

// The older versions stay until the new one has arrived: they are what is left when it doesn't.
void AssetBundleManager::KeepBundle(const Entry& abModel, const Bundle& bundle) {
    abModel->m_AssetBundle = bundle;
    abModel->SaveLastAvailableVersionCode();
    const auto [name, version] = abModel->GetCacheFormat();
    BundleCache::Remove(name, version);
}

void AssetBundleManager::LoadAssetBundle(const Entry& abModel, Loaded onComplete) {
    auto download = std::make_shared<Download>();
    download->abModel = abModel;
    download->onComplete = std::move(onComplete);
    download->bytesBefore = m_CurDownloadedBytes;
    abModel->m_AssetBundle = nullptr;
    if (abModel->IsCached()) {
        HideUIDownload();
        StartRoutine(ServeFromCache(download));
        return;
    }
    ShowUIDownload();
    if (m_LbBundleName) m_LbBundleName->SetText("Package: " + abModel->m_Name);
    download->request = Http::Send({.url = abModel->m_URL,
                                    .timeout = 0,
                                    .firstByteTimeout = m_TimeCheckOffline,
                                    .mostBytes = AssetBundle::kMostBytes,
                                    .onProgress = [download](HttpProgress progress) { download->progress = progress; }},
                                   [self = Ref(this), run = m_Run, download](const HttpResponse& response) {
                                       if (self && run == self->m_Run) self->OnBundleArrived(*download, response);
                                   });
    StartRoutine(IDownloadProgress(download));
}

Routine AssetBundleManager::ServeFromCache(std::shared_ptr<Download> download) {
    co_await NextFrame();
    const auto [name, version] = download->abModel->GetCacheFormat();
    if (!IsOfUse(*download->abModel)) {
        download->onComplete(nullptr, nullptr);
        co_return;
    }
    const std::optional<std::string> bytes = BundleCache::Read(name, version);
    const Bundle bundle = bytes ? AssetBundle::Open(name, *bytes) : nullptr;
    if (!bundle) BundleCache::Remove(name); // damaged: the retry fetches it anew
    download->onComplete(bundle, nullptr);
}

void AssetBundleManager::OnBundleArrived(Download& download, const HttpResponse& response) {
    const AssetBundleModel& entry = *download.abModel;
    download.isDone = true;
    CallLater(&AssetBundleManager::HideUIDownload, 0.1f);
    m_CurDownloadedBytes = download.bytesBefore + (response.IsOk() ? entry.m_FileSize : 0);
    if (m_LbProgress) m_LbProgress->SetText(response.IsOk() ? "100%" : "0%");
    const Bundle bundle = response.IsOk() && IsOfUse(entry) ? AssetBundle::Open(entry.m_Name, response.body) : nullptr;
    if (bundle) {
        const auto [name, version] = entry.GetCacheFormat();
        World::Guard("storing a bundle", [&] { BundleCache::Write(name, version, response.body); });
    }
    const Failure failure{entry.m_URL, !response.networkError.empty()};
    download.onComplete(bundle, bundle ? nullptr : &failure);
}

// In an update of built-in content the scenes are of no use without what they are made of.
bool AssetBundleManager::IsOfUse(const AssetBundleModel& entry) const {
    const bool isUpdate = !Constants::USE_ASSET_BUNDLE && m_IsDownloadAsync;
    const bool hasParts = IsAssetLoaded(ASSET_DEPENDENCE) && IsAssetLoaded(ASSET_IMAGES) && IsAssetLoaded(ASSET_UI);
    return !isUpdate || entry.m_Name != ASSET_SCENE || hasParts;
}

// Tells the progress, and ends a download in the foreground that gets no new byte.
Routine AssetBundleManager::IDownloadProgress(std::shared_ptr<Download> download) {
    std::int64_t downloaded = 0;
    double timeGetNewBytes = Time::RealNow();
    while (!download->isDone) {
        co_await NextFrame();
        const HttpProgress progress = download->progress;
        if (download->isDone || progress.bytes == 0) continue; // until the first byte the request watches itself
        if (std::exchange(downloaded, progress.bytes) != progress.bytes) timeGetNewBytes = Time::RealNow();
        if (!m_IsDownloadAsync && Time::RealNow() - timeGetNewBytes > m_TimeCheckOffline) {
            Http::Abort(download->request);
            const Failure failure{download->abModel->m_URL, true};
            OnDownloadAssetFail(&failure);
            co_return;
        }
        m_CurDownloadedBytes = download->bytesBefore + progress.bytes;
        if (progress.fraction > 0) ShowProgress(progress.fraction);
    }
}

void AssetBundleManager::ShowProgress(float fraction) {
    if (m_ImgProgress) m_ImgProgress->SetFill(fraction);
    if (m_LbProgress) m_LbProgress->SetText(Decimals(fraction * 100, 2, 2) + "%");
    if (m_OnProgress) m_OnProgress(fraction);
}

// ---- in the background

void AssetBundleManager::StartDownloadAsync() {
    const bool mayLoad = Constants::USE_ASSET_BUNDLE || m_CanUpdateByAssetBundle;
    if (!mayLoad || Constants::TEST_ASSETBUNDLE_LOCAL || !DOWNLOAD_ASYNC_FIRST_TIME) return;
    InitListAssets(true, false);
    m_IsDownloadAsync = true;
    StartRun();
    if (DOWNLOAD_MULTI_TASK)
        StartDownloadMultiTask();
    else
        StartDownloadAssets(0);
}

void AssetBundleManager::StartDownloadMultiTask() {
    m_BundlesLoaded = 0;
    for (const Entry& entry : m_ListABDownload)
        LoadAssetBundle(entry, [this, entry](const Bundle& bundle, const Failure*) {
            if (!bundle) return;
            KeepBundle(entry, bundle);
            if (++m_BundlesLoaded == m_ListABDownload.size()) OnDownloadAssetsSuccessfully();
        });
}

void AssetBundleManager::StartDownloadSingleBundle(const Text& bundleName, Failed onFail, Action onSuccess) {
    m_IsDownloadAsync = false; // else a failure would be skipped
    StartRun();
    m_ListABDownload.clear();
    const auto entry = m_ListAB.find(bundleName);
    if (entry == m_ListAB.end()) return onFail(nullptr);
    m_ListABDownload = {entry->second};
    m_OnDownloadFail = std::move(onFail);
    m_OnDownloadComplete = std::move(onSuccess);
    StartDownloadAssets(0);
}

// ---- the small panel

void AssetBundleManager::ShowUIDownload() {
    CancelCalls(&AssetBundleManager::HideUIDownload);
    if (m_PanelUI) m_PanelUI->SetActive(SHOW_UI_DOWNLOAD);
}
void AssetBundleManager::HideUIDownload() {
    CancelCalls(&AssetBundleManager::ShowUIDownload);
    if (m_PanelUI) m_PanelUI->SetActive(false);
}
