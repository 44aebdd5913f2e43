#pragma once
#include "engine/draw/Picture.h"
#include "engine/sound/Sound.h"
#include "framework/objects/SingletonObject.h"

// The content of one download while it is in use. What was loaded from it outlives it.
class AssetBundle {
public:
    static constexpr std::size_t kMostBytes = 256 << 20; // of a download

    static std::shared_ptr<AssetBundle> Open(std::string_view name, std::string_view bytes); // none when damaged
    explicit AssetBundle(std::string folder) : m_Folder(std::move(folder)) {}
    AssetBundle(const AssetBundle&) = delete;
    ~AssetBundle();

    Object* LoadTemplate(const Text& assetName) const;
    PictureRef LoadPicture(const Text& assetName) const;
    ClipRef LoadClip(const Text& assetName) const;

private:
    Text PathOf(const Text& assetName) const;
    std::string m_Folder;
};

// One entry of the catalogue of downloads.
class AssetBundleModel {
public:
    Text m_Name, m_Group, m_URL;
    int m_VersionCode = 1;
    std::shared_ptr<AssetBundle> m_AssetBundle; // while it is loaded
    std::int64_t m_FileSize = 0;                // as the server says

    int GetLastAvailableVersionCode() const; // the last one that worked on this device; -1: none
    void SaveLastAvailableVersionCode() const;
    // A name and a version for the cache of downloads.
    static std::pair<Text, Text> GetCacheFormat(const Text& bundleName, const Text& url);
    std::pair<Text, Text> GetCacheFormat() const { return GetCacheFormat(m_Name, m_URL); }
    bool IsCached() const;
    void ClearCache() const;
};
