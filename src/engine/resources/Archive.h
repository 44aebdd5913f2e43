#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Several files in one: "archive", a line "SIZE PATH" for each, an empty line, then their bytes in the same order.
namespace Archive {
using Files = std::map<std::string, std::string, std::less<>>; // bytes by path
std::string Write(const Files& files);
std::optional<Files> Read(std::string_view bytes); // none when it is damaged
}
