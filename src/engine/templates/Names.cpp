#include "engine/templates/Names.h"

#include <algorithm>
#include <numeric>
#include <set>

namespace {

using TemplateNames::Words;

bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsLower(char c) { return c >= 'a' && c <= 'z'; }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }
char ToLower(char c) { return IsUpper(c) ? static_cast<char>(c + 32) : c; }

const std::set<std::string, std::less<>> kElementWords = {
    "lb",    "btn",   "txt",    "img",    "ui",     "button", "prefab", "text", "label",
    "image", "icon",  "panel",  "toggle", "holder", "popup",  "scene",  "rect", "transform",
    "on",    "click", "action", "go",     "to",     "layout", "grid",   "list", "item"};
const std::set<std::string, std::less<>> kNeverTopic = {"lb",     "btn", "txt",   "img",   "ui",
                                                        "holder", "on",  "click", "panel", "item"};

struct Synonym {
    std::string_view word, means;
};
constexpr Synonym kSynonyms[] = {{"diamond", "ruby"}, {"gem", "ruby"}, {"setting", "settings"}};

struct WordIcon {
    std::string_view word, icon;
};
constexpr WordIcon kIcons[] = {
    {"gold", "coin"},    {"golds", "coin"},    {"ruby", "gem"},      {"rubys", "gem"},     {"diamond", "gem"},
    {"gem", "gem"},      {"stamina", "bolt"},  {"shard", "shard"},   {"badge", "shield"},  {"back", "back"},
    {"home", "home"},    {"setting", "gear"},  {"settings", "gear"}, {"help", "info"},     {"info", "info"},
    {"add", "plus"},     {"lock", "lock"},     {"avatar", "person"}, {"user", "person"},   {"hero", "person"},
    {"exp", "star"},     {"level", "star"},    {"star", "star"},     {"token", "coin"},    {"material", "shard"},
    {"skill", "bolt"},   {"revive", "heart"},  {"hp", "heart"},      {"weapon", "gun"},    {"item", "target"},
    {"class", "shield"}, {"chest", "chest"},   {"time", "clock"},    {"ticket", "ticket"}, {"mail", "mail"},
    {"medal", "trophy"}, {"trophy", "trophy"},
};

int Distance(std::string_view a, std::string_view b) {
    std::vector<int> before(b.size() + 1), now(b.size() + 1);
    std::iota(before.begin(), before.end(), 0);
    for (std::size_t i = 1; i <= a.size(); i++) {
        now[0] = static_cast<int>(i);
        for (std::size_t j = 1; j <= b.size(); j++)
            now[j] =
                std::min({before[j] + 1, now[j - 1] + 1, before[j - 1] + (ToLower(a[i - 1]) != ToLower(b[j - 1]))});
        std::swap(before, now);
    }
    return before[b.size()];
}

bool AreRelated(const std::string& a, const std::string& b) {
    return a == b || (a.size() > 3 && b.size() > 3 && (a.starts_with(b) || b.starts_with(a)));
}

template <class Set>
Words Without(const Words& words, const Set& left) {
    Words rest;
    std::copy_if(words.begin(), words.end(), std::back_inserter(rest),
                 [&](const std::string& w) { return !left.contains(w); });
    return rest;
}

}

Words TemplateNames::Split(std::string_view name) {
    Words words;
    std::string word;
    const auto end = [&] {
        const bool counts = word.size() > 1 || word == "x" || (word.size() == 1 && IsDigit(word[0]));
        if (counts) words.push_back(word); // not the m of m_Name
        word.clear();
    };
    for (std::size_t i = 0; i < name.size(); i++) {
        const char c = name[i];
        const bool beginsWord =
            IsUpper(c) && i > 0 && (!IsUpper(name[i - 1]) || (i + 1 < name.size() && IsLower(name[i + 1])));
        if (beginsWord || c == '_') end();
        if (c != '_') word += ToLower(c);
    }
    end();
    return words;
}

Words TemplateNames::Topic(std::string_view name) {
    const Words words = Split(name);
    Words topic = Without(words, kElementWords);
    if (topic.empty()) topic = Without(words, kNeverTopic);
    for (std::string& word : topic)
        for (const Synonym& s : kSynonyms)
            if (word == s.word) word = s.means;
    return topic;
}

bool TemplateNames::HasAny(std::string_view name, std::initializer_list<std::string_view> wanted) {
    const Words words = Split(name);
    return std::any_of(words.begin(), words.end(), [&](const std::string& word) {
        return std::find(wanted.begin(), wanted.end(), word) != wanted.end();
    });
}

int TemplateNames::CountCommon(const Words& a, const Words& b) {
    return static_cast<int>(std::count_if(a.begin(), a.end(), [&](const std::string& x) {
        return std::any_of(b.begin(), b.end(), [&](const std::string& y) { return AreRelated(x, y); });
    }));
}
bool TemplateNames::Contains(const Words& all, const Words& part) {
    return !part.empty() && std::all_of(part.begin(), part.end(), [&](const std::string& word) {
        return std::find(all.begin(), all.end(), word) != all.end();
    });
}

std::string TemplateNames::Caption(const Words& words, bool isUpper) {
    std::string caption;
    for (const std::string& word : words) caption += (caption.empty() ? "" : " ") + word;
    for (std::size_t i = 0; i < caption.size(); i++)
        if (IsLower(caption[i]) && (isUpper || i == 0)) caption[i] = static_cast<char>(caption[i] - 32);
    return caption;
}

std::string TemplateNames::IconFor(std::string_view name) {
    const Words words = Split(name);
    for (const WordIcon& row : kIcons)
        if (std::find(words.begin(), words.end(), row.word) != words.end()) return std::string(row.icon);
    return "";
}

std::string TemplateNames::Likely(std::string_view wrong, const std::vector<std::string_view>& candidates) {
    std::string_view best;
    int closest = 4;
    for (std::string_view candidate : candidates)
        if (const int distance = Distance(wrong, candidate); distance < closest) {
            closest = distance;
            best = candidate;
        }
    return best.empty() ? "" : " (did you mean '" + std::string(best) + "'?)";
}
