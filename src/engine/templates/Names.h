#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace TemplateNames {
// For the message about a misspelt word: " (did you mean 'x'?)", or nothing when no candidate is close.
std::string Likely(std::string_view wrong, const std::vector<std::string_view>& candidates);
}
