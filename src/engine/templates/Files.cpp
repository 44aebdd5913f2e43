/*
 * Finds template files by path or by bare name and reads them. The index is a module of the world,
 * starts with the resource folder and grows with AddFolder(). Read() turns to Resources for a path
 * that the index lacks.
 */
#include "engine/templates/Files.h"

#include <filesystem>

#include "engine/core/World.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"

namespace fs = std::filesystem;

namespace {
constexpr const char* kExtension = ".ui";

struct Index {
    std::map<std::string, std::string, std::less<>> fileByPath, pathByName;

    Index() { Add(Resources::Folder()); }
    void Add(const fs::path& folder) {
        for (const auto& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != kExtension) continue;
            // shop/Item.ui below the folder gets the path "shop/Item" and the name "Item".
            const std::string path = entry.path().lexically_relative(folder).replace_extension().generic_string();
            // For the same path in two folders the folder added later wins, while a name keeps the
            // path that it got first.
            fileByPath[path] = entry.path();
            pathByName.emplace(entry.path().stem(), path);
        }
    }
};
Index& TheIndex() { return World::Get().Module<Index>(); }
}

void TemplateFiles::AddFolder(const std::string& folder) { TheIndex().Add(folder); }

std::optional<std::string> TemplateFiles::Read(std::string_view path) {
    const auto found = TheIndex().fileByPath.find(path);
    // Else it may have been mounted since.
    return found == TheIndex().fileByPath.end() ? Resources::ReadFile(std::string(path) + kExtension)
                                                : Files::Read(found->second);
}
std::string TemplateFiles::PathOf(std::string_view name) {
    const auto found = TheIndex().pathByName.find(name);
    return found == TheIndex().pathByName.end() ? "" : found->second;
}
std::vector<std::string> TemplateFiles::All() {
    std::vector<std::string> paths;
    // The map is ordered, so the paths come out sorted.
    for (const auto& [path, file] : TheIndex().fileByPath) paths.push_back(path);
    return paths;
}
