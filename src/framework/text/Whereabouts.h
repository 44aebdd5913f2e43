#pragma once
#include <filesystem>

// Ends a message by where a file lies. Folder and name have a line each: a dialog would break the path anywhere.
inline std::string Whereabouts(const std::filesystem::path& file) {
    return "\n\n" + file.parent_path().string() + "/\n" + file.filename().string();
}
