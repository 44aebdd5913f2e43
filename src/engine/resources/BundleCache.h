#pragma once
#include <optional>
#include <string>
#include <string_view>

// Downloaded content on the device: for each name one file a version.
namespace BundleCache {
std::string Folder();
bool Has(std::string_view name, std::string_view version);
std::optional<std::string> Read(std::string_view name, std::string_view version);
void Write(std::string_view name, std::string_view version, std::string_view bytes);
void Remove(std::string_view name, std::string_view exceptVersion = "");
void Clear();
}
