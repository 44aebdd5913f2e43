/*
 * Keeps bytes in the persistent folder under AssetBundles/name/version and leaves the reading and
 * writing to Files. Paths are built anew in each call, so a changed persistent folder takes effect
 * at once.
 */
#include "engine/resources/BundleCache.h"

#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"

namespace fs = std::filesystem;

static fs::path FolderOf(std::string_view name) { return fs::path(BundleCache::Folder()) / name; }
static std::string PathOf(std::string_view name, std::string_view version) {
    return (FolderOf(name) / version).string();
}

std::string BundleCache::Folder() { return Resources::PersistentFolder() + "/AssetBundles"; }

bool BundleCache::Has(std::string_view name, std::string_view version) { return fs::exists(PathOf(name, version)); }
std::optional<std::string> BundleCache::Read(std::string_view name, std::string_view version) {
    return Files::Read(PathOf(name, version));
}
void BundleCache::Write(std::string_view name, std::string_view version, std::string_view bytes) {
    Files::Write(PathOf(name, version), bytes);
}

// The paths are gathered before the first removal, so the folder doesn't change while it is
// walked. The default exceptVersion is empty and matches no file name, so no version is spared; a
// missing folder gives nothing to walk.
void BundleCache::Remove(std::string_view name, std::string_view exceptVersion) {
    std::error_code ignored;
    std::vector<fs::path> old;
    for (const auto& entry : fs::directory_iterator(FolderOf(name), ignored))
        if (entry.path().filename() != exceptVersion) old.push_back(entry.path());
    for (const fs::path& path : old) fs::remove(path, ignored);
}
void BundleCache::Clear() {
    std::error_code ignored;
    fs::remove_all(Folder(), ignored);
}
