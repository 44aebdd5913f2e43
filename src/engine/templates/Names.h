#pragma once
#include <string>
#include <string_view>
#include <vector>

// What the names of fields and methods tell: "m_LbGoldPrice" is about gold and a price.
namespace TemplateNames {
using Words = std::vector<std::string>;

Words Split(std::string_view name); // in lower case
Words Topic(std::string_view name); // without words for kinds of elements, unless there are no others
bool HasAny(std::string_view name, std::initializer_list<std::string_view> words);
int CountCommon(const Words& a, const Words& b);
bool Contains(const Words& all, const Words& part);
std::string Caption(const Words& words, bool isUpper); // "Gold price", "GOLD PRICE"
std::string IconFor(std::string_view name);            // empty when nothing fits
// " (did you mean 'x'?)", or nothing when no candidate is close.
std::string Likely(std::string_view wrong, const std::vector<std::string_view>& candidates);
}
