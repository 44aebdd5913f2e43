/*
 * Builds the catalogue of downloadable bundles for a run and serves game content out of the
 * bundles that are loaded. InitListAssets has to come first: it fills m_ListABDownload for the
 * current run and files the same shared entries by name in m_ListAB. The Load methods look a
 * bundle up in m_ListAB and return null when it isn't listed or isn't loaded, so a caller can turn
 * to another source. Levels and bosses are spread over numbered act bundles, which are searched in
 * order.
 */
#include "framework/assets/AssetBundleManager.h"

#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/tuning/StartupTuning.h"
#include "engine/resources/BundleCache.h"
#include "engine/templates/Templates.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetNames.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Unlocks.h"
#include "framework/settings/Settings.h"

REFLECT_COMPONENT(AssetBundleManager, Component,
                  FIELDS(DOWNLOAD_ASYNC_FIRST_TIME, DOWNLOAD_MULTI_TASK, SHOW_UI_DOWNLOAD, m_ActNumber,
                         m_TimeCheckOffline, m_PanelUI, m_ImgProgress, m_LbBundleName, m_LbProgress),
                  METHODS(DownloadNextAsset, ShowUIDownload, HideUIDownload))

static const Templates::RegisterFrame s_Frame(reflect::recordOf<AssetBundleManager>, Templates::Frame::Overlay, 1100);

Text& AssetBundleManager::BASE_URL = BuildValue(Settings::Get("bundle_url"));

AssetBundleManager* AssetBundleManager::getInstance() {
    return SingletonObject::getInstance("Prefabs/Manager/AssetBundleManager", "AssetBundleManager");
}

// One null check is enough for callers: with USE_ASSET_BUNDLE off, even an existing manager is
// left aside.
const AssetBundleManager* AssetBundleManager::InUse() { return Constants::USE_ASSET_BUNDLE ? Existing() : nullptr; }

bool AssetBundleManager::CheckNeedDownloadAssets() {
    return Constants::USE_ASSET_BUNDLE && !Constants::TEST_ASSETBUNDLE_LOCAL;
}
// Never true together with CheckNeedDownloadAssets, because that one needs USE_ASSET_BUNDLE on and
// this one needs it off.
bool AssetBundleManager::CheckCanUpdateByAssetBundle() const {
    return !Constants::USE_ASSET_BUNDLE && m_CanUpdateByAssetBundle;
}

// ---- the catalogue

namespace {
#if defined(__APPLE__)
constexpr const char* kPlatformFolder = "mac";
#elif defined(_WIN32)
constexpr const char* kPlatformFolder = "StandaloneWindows";
#else
constexpr const char* kPlatformFolder = "Android";
#endif
// Both the catalogue and the searches start here, so act 1 is never asked for as a bundle.
constexpr int kFirstDownloadedAct = 2;
}

// With CONFIG_VERSION 12, version 3, group "hero" and name "hank", a Windows build gets
// BASE_URL/v_12/v_12_3/StandaloneWindows/hero/hank. An empty group leaves out its folder and the
// slash. The version is part of the folder, so raising it changes the address.
Text AssetBundleManager::GetAssetBundleURL(const Text& assetName, const Text& group, int version) {
    const std::string config = "v_" + std::to_string(Constants::CONFIG_VERSION);
    const std::string folder =
        BASE_URL + "/" + config + "/" + config + "_" + std::to_string(version) + "/" + kPlatformFolder + "/";
    const Text url = folder + (group.empty() ? "" : group + "/") + assetName;
    SimpleLog::Log("AB assetURL: " + url, "Cache path", BundleCache::Folder());
    return url;
}

AssetBundleManager::Entry AssetBundleManager::CreateABModel(const Text& assetName, const Text& group, int version) {
    auto entry = std::make_shared<AssetBundleModel>();
    entry->m_Name = assetName;
    entry->m_Group = group;
    entry->m_VersionCode = version;
    entry->m_URL = GetAssetBundleURL(assetName, group, version);
    return entry;
}

void AssetBundleManager::InitAB(const Text& bundleName, const Text& group) {
    // The name becomes part of an address, so a refused one is dropped here without a log line and
    // the run goes on with the rest.
    if (!AssetNames::IsSafe(bundleName)) return;
    const int version = DBHelper::GetConfigInt(Tuning::BUNDLE_VERSION.Of(bundleName));
    m_ListABDownload.push_back(CreateABModel(bundleName, group, version));
}

// Hero bundles are filed under this lower-case name, so lookups have to pass through here too;
// "Hank" and "hank" then meet at one entry.
Text AssetBundleManager::GetBundleNameHero(const Text& heroNameCode) { return ToLower(heroNameCode); }

// An additional run keeps the catalogue and lists only the acts; any other run rebuilds it from
// nothing. With m_ActNumber at 7, an additional run asks for 12 bundles: one boss and one act
// bundle for each of the acts 2 to 7.
void AssetBundleManager::InitListAssets(bool forDownloadAsync, bool isAdditionalAsset) {
    m_HasFullAsset = false;
    IS_FORCE_UPDATE = DBHelper::GetConfigInt(Tuning::FORCE_UPDATE_BUNDLE) > 0;
    m_ListABDownload.clear();
    m_IsDownloadAdditional = isAdditionalAsset;
    if (!isAdditionalAsset) {
        // Has to come before the clear, since the scene entry is found through m_ListAB. Entries
        // are shared, so whoever still holds that entry sees its bundle gone as well.
        UnloadAllScenes();
        m_ListAB.clear();
        for (const char* name : {ASSET_DEPENDENCE, ASSET_LEVELDESIGN, ASSET_ENEMY, ASSET_WEAPON, ASSET_UI, ASSET_IMAGES,
                                 ASSET_AUDIO, ASSET_SCENE, ASSET_HERO_SHARE})
            InitAB(name, "");
        for (const auto& hero : DBHelper::GetAllPlayersHeroModels())
            InitAB(GetBundleNameHero(hero->m_NameCode), "hero");
        // Listed by hand, so its bundle is asked for whether or not the players' heroes include
        // it.
        InitAB(GetBundleNameHero(GameUtils::CreateVizaduzOvuModel()->m_NameCode), "hero");
    }
    if (isAdditionalAsset || forDownloadAsync || GameUtils::IsUnlockNewThemeAct()) {
        for (int act = kFirstDownloadedAct; act <= m_ActNumber; act++) {
            InitAB(GetBundleNameBossAct(act), "boss");
            InitAB(GetBundleNameAct(act), "act");
        }
    }
    // An entry of the same name is replaced together with the bundle it held, so GetLoadedBundle
    // answers from the new entry from here on.
    for (const Entry& entry : m_ListABDownload) m_ListAB[entry->m_Name] = entry;
    // Looks at this run's entries only. all_of is true for an empty list, so a run with nothing to
    // fetch counts as cached.
    m_HasCache = std::all_of(m_ListABDownload.begin(), m_ListABDownload.end(), [](auto& e) { return e->IsCached(); });
}

void AssetBundleManager::ClearCaches() { BundleCache::Clear(); }

// ---- what is loaded

void AssetBundleManager::UnloadAllScenes() {
    // The entry stays listed but counts as not loaded. The bundle itself lives on for as long as
    // someone else holds a pointer to it.
    if (const auto scenes = m_ListAB.find(ASSET_SCENE); scenes != m_ListAB.end())
        scenes->second->m_AssetBundle = nullptr;
}

AssetBundleManager::Bundle AssetBundleManager::GetLoadedBundle(const Text& name) const {
    const auto entry = m_ListAB.find(name);
    return entry == m_ListAB.end() ? nullptr : entry->second->m_AssetBundle;
}

Object* AssetBundleManager::LoadFrom(const Text& bundle, const Text& asset, const char* kind) const {
    // Without a loaded bundle nothing is logged, so a "fail" line means that the bundle was there
    // and gave no such asset.
    const Bundle loaded = GetLoadedBundle(bundle);
    Object* found = loaded ? loaded->LoadTemplate(asset) : nullptr;
    if (loaded)
        SimpleLog::Log(std::string("Load ") + kind + (found ? " from bundle: " : " from bundle fail: ") + asset);
    return found;
}

Object* AssetBundleManager::LoadFromActs(Text (*nameOfBundle)(int), const Text& asset, const char* kind) const {
    // The first act that has the asset wins. With m_ActNumber at 4 and GetBundleNameAct, the order
    // is act_2, act_3, act_4.
    for (int act = kFirstDownloadedAct; act <= m_ActNumber; act++)
        if (Object* found = LoadFrom(nameOfBundle(act), asset, kind)) return found;
    return nullptr;
}

// Only challenge and story maps carry the act: act 3, level 5 gives Challenge_3_5 or Story_3_5,
// but Survival_5, Strike_5 and Arena_5.
static Text NameOfMap(GameMode gameMode, int act, int level) {
    const std::string number = std::to_string(level), both = std::to_string(act) + "_" + number;
    switch (gameMode) {
        case GameMode::Survival:
            return "Survival_" + number;
        case GameMode::Challenge:
            return "Challenge_" + both;
        case GameMode::Strike:
            return "Strike_" + number;
        case GameMode::Arena:
            return "Arena_" + number;
        default:
            return "Story_" + both;
    }
}

Object* AssetBundleManager::LoadMap(GameMode gameMode, int act, int level) const {
    // The act shapes the map's name but doesn't pick the bundle, so maps without an act in their
    // name are found the same way.
    return LoadFromActs(GetBundleNameAct, NameOfMap(gameMode, act, level), "level");
}
Object* AssetBundleManager::LoadSceneAsset(const Text& sceneName) const {
    return LoadFrom(ASSET_SCENE, sceneName, "scene");
}
Object* AssetBundleManager::LoadLevelDesignAsset(const Text& assetName) const {
    return LoadFrom(ASSET_LEVELDESIGN, assetName, "level design");
}
Object* AssetBundleManager::LoadUIAsset(const Text& assetName) const { return LoadFrom(ASSET_UI, assetName, "UI"); }

// Fighters and weapons are made of parts of the shared bundle.
Object* AssetBundleManager::LoadEnemyAsset(const Text& assetName) const {
    // Null even when the enemy bundle itself is loaded, as long as the shared one isn't.
    return IsAssetLoaded(ASSET_DEPENDENCE) ? LoadFrom(ASSET_ENEMY, assetName, "Character") : nullptr;
}
Object* AssetBundleManager::LoadBossAsset(const Text& bossNameCode) const {
    return IsAssetLoaded(ASSET_DEPENDENCE) ? LoadFromActs(GetBundleNameBossAct, bossNameCode, "Boss") : nullptr;
}
Object* AssetBundleManager::LoadHeroAsset(const Text& heroNameCode, const Text& assetName) const {
    return IsAssetLoaded(ASSET_DEPENDENCE) ? LoadFrom(GetBundleNameHero(heroNameCode), assetName, "Hero") : nullptr;
}
Object* AssetBundleManager::LoadWeaponAsset(const Text& assetName) const {
    return IsAssetLoaded(ASSET_DEPENDENCE) ? LoadFrom(ASSET_WEAPON, assetName, "Weapon") : nullptr;
}

PictureRef AssetBundleManager::LoadHeroImage(const Text& heroNameCode, const Text& imageName) const {
    // Unlike LoadHeroAsset, pictures don't wait for the shared bundle.
    const Bundle hero = GetLoadedBundle(GetBundleNameHero(heroNameCode));
    return hero ? hero->LoadPicture(imageName) : nullptr;
}
PictureRef AssetBundleManager::LoadImageAsset(const Text& imageName) const {
    const Bundle images = GetLoadedBundle(ASSET_IMAGES);
    return images ? images->LoadPicture(imageName) : nullptr;
}
ClipRef AssetBundleManager::LoadAudioAsset(const Text& fileName) const {
    const Bundle audio = GetLoadedBundle(ASSET_AUDIO);
    const ClipRef clip = audio ? audio->LoadClip(fileName) : nullptr;
    if (audio) SimpleLog::Log("Load AudioClip from bundle: " + fileName);
    return clip;
}
