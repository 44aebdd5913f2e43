/*
 * Finds and reads game files by path, from the assets folder and from bytes mounted in memory, and
 * settles where the player's data goes. The index maps a path without extension to the full names,
 * so lookups by such a path treat both sources alike. Mount and Unmount must keep the index and
 * the mounted bytes in step.
 */
#include "engine/resources/Resources.h"

#include <cstdlib>

#include "engine/resources/Files.h"

namespace fs = std::filesystem;

namespace {

// The files of assets/, by path without extension.
using Index = std::multimap<std::string, std::string, std::less<>>;

// Only the last extension goes: "ui/logo.png" becomes "ui/logo", and "a.b.txt" becomes "a.b".
std::string WithoutExtension(fs::path file) { return file.replace_extension().generic_string(); }

Index Scan() {
    Index index;
    const fs::path root = Resources::Folder();
    for (const auto& entry : fs::recursive_directory_iterator(root)) {
        if (!entry.is_regular_file()) continue;
        const fs::path file = entry.path().lexically_relative(root);
        index.emplace(WithoutExtension(file), file.generic_string());
    }
    return index;
}
Index& TheIndex() {
    // The scan runs once, at first use; files added to the folder later don't show up.
    static Index index = Scan();
    return index;
}

// Bytes of files that came from elsewhere, by path.
std::map<std::string, std::string, std::less<>>& Mounted() {
    static std::map<std::string, std::string, std::less<>> files;
    return files;
}

bool IsText(const std::string& file) {
    static const std::set<std::string, std::less<>> kBinary = {".png", ".jpg", ".ogg", ".wav", ".mp3", ".ttf", ".db"};
    // Whatever isn't in the list counts as text, also a file without extension. Case matters here.
    return !kBinary.contains(fs::path(file).extension().string());
}

// A path may be made of names from outside; it must not lead out of the folder.
bool StaysInside(std::string_view path) {
    const fs::path parts(path);
    // Compares whole parts of the path: "a/../b" is refused although it would end inside, while
    // "a..b" passes.
    return !parts.is_absolute() && std::find(parts.begin(), parts.end(), "..") == parts.end();
}

std::string DefaultPersistentFolder() {
    // A variable that is set but empty counts as not set.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::string(data) + "/tov";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/tov";
}
std::string& ThePersistentFolder() {
    static std::string folder;
    return folder;
}

}

namespace Resources {

std::optional<std::string> TextFile(std::string_view path) {
    const auto [first, last] = TheIndex().equal_range(path);
    const auto file = std::find_if(first, last, [](const auto& named) { return IsText(named.second); });
    return file == last ? std::nullopt : std::optional(file->second);
}
std::optional<std::string> ReadText(std::string_view path) {
    const std::optional<std::string> file = TextFile(path);
    return file ? ReadFile(*file) : std::nullopt;
}
std::optional<std::string> ReadFile(std::string_view path) {
    // Mounted bytes win over a file of the same path in the assets folder.
    if (const auto mounted = Mounted().find(path); mounted != Mounted().end()) return mounted->second;
    return StaysInside(path) ? Files::Read(Folder() + "/" + std::string(path)) : std::nullopt;
}
bool Exists(std::string_view path) { return TheIndex().contains(path); }

std::vector<std::string> List(std::string_view folder) {
    // The slash keeps neighbours out: "ui" finds "ui/logo" but not "uikit/logo". An empty folder
    // lists everything.
    const std::string below = folder.empty() ? "" : std::string(folder) + "/";
    std::vector<std::string> paths;
    for (auto it = TheIndex().lower_bound(below); it != TheIndex().end() && it->first.starts_with(below); ++it)
        if (paths.empty() || paths.back() != it->first) paths.push_back(it->first);
    return paths;
}

void Mount(std::string_view folder, std::map<std::string, std::string, std::less<>> files) {
    for (auto& [name, bytes] : files) {
        const std::string file = std::string(folder) + "/" + name;
        // Mounting the same file again swaps its bytes but adds no second index entry, as Unmount
        // takes away just one.
        if (!Mounted().contains(file)) TheIndex().emplace(WithoutExtension(file), file);
        Mounted()[file] = std::move(bytes);
    }
}
void Unmount(std::string_view folder) {
    const std::string below = std::string(folder) + "/";
    auto& mounted = Mounted();
    for (auto it = mounted.lower_bound(below); it != mounted.end() && it->first.starts_with(below);) {
        // One entry only: a file of assets/ with the same name has its own.
        const auto [first, last] = TheIndex().equal_range(WithoutExtension(it->first));
        // This must come before the erase below, because it still reads the name through the
        // iterator.
        TheIndex().erase(std::find_if(first, last, [&](const auto& named) { return named.second == it->first; }));
        it = mounted.erase(it);
    }
}

std::string PersistentFolder() {
    // The default folder is made only when no other was set before the first call.
    if (ThePersistentFolder().empty()) SetPersistentFolder(DefaultPersistentFolder());
    return ThePersistentFolder();
}
void SetPersistentFolder(std::string folder) {
    // create_directories is true only when it made the folder, so one that was there keeps its
    // permissions and a new one is for the owner alone.
    if (fs::create_directories(folder)) fs::permissions(folder, fs::perms::owner_all);
    ThePersistentFolder() = std::move(folder);
}

}
