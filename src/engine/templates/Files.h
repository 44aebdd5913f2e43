#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The template files: NAME.ui anywhere below the folders.
namespace TemplateFiles {
void AddFolder(const std::string& folder);              // for as long as this world lasts
std::optional<std::string> Read(std::string_view path); // without extension
std::string PathOf(std::string_view name);              // of the file with this name; empty when there is none
std::vector<std::string> All();
}
