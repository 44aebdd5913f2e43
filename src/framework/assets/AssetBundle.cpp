#include "framework/assets/AssetBundle.h"

#include "engine/resources/Archive.h"
#include "engine/resources/BundleCache.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "framework/assets/AssetNames.h"
#include "framework/text/TextUtils.h"

// ---- AssetBundle

std::shared_ptr<AssetBundle> AssetBundle::Open(std::string_view name, std::string_view bytes) {
    auto files = Archive::Read(bytes);
    if (!files) return nullptr;
    // A folder of its own each time, so that what an older one gave isn't taken for the new one's.
    static int count = 0; // never reset: pictures stay loaded by their paths
    std::string folder = "bundles/" + std::string(name) + "/" + std::to_string(++count);
    Resources::Mount(folder, std::move(*files));
    return std::make_shared<AssetBundle>(std::move(folder));
}
AssetBundle::~AssetBundle() { Resources::Unmount(m_Folder); }

Text AssetBundle::PathOf(const Text& assetName) const {
    return AssetNames::IsSafe(assetName) ? Text(m_Folder + "/" + assetName) : Text();
}
Object* AssetBundle::LoadTemplate(const Text& assetName) const { return Resources::LoadTemplate(PathOf(assetName)); }
PictureRef AssetBundle::LoadPicture(const Text& assetName) const { return Picture::Load(PathOf(assetName)); }
ClipRef AssetBundle::LoadClip(const Text& assetName) const { return Clip::Load(PathOf(assetName)); }

// ---- AssetBundleModel

int AssetBundleModel::GetLastAvailableVersionCode() const { return Preferences::GetInt("last_version_" + m_Name, -1); }
void AssetBundleModel::SaveLastAvailableVersionCode() const {
    Preferences::SetInt("last_version_" + m_Name, m_VersionCode);
}

std::pair<Text, Text> AssetBundleModel::GetCacheFormat(const Text& bundleName, const Text& url) {
    return {bundleName, MyUtils::Md5Sum(url)};
}
bool AssetBundleModel::IsCached() const {
    const auto [name, version] = GetCacheFormat();
    return GetLastAvailableVersionCode() == m_VersionCode && BundleCache::Has(name, version);
}
void AssetBundleModel::ClearCache() const { BundleCache::Remove(m_Name); }
