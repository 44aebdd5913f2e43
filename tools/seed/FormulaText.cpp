/*
 * Checks a formula in two passes: Formula::Compile refuses what is no formula, then a scan cuts
 * out each run of letters, digits and underscores and looks it up among the known names.
 */
#include "seed/FormulaText.h"

#include <algorithm>

#include "engine/formula/Formula.h"

namespace {
constexpr std::string_view kKnown[] = {
    "player_level", "room_level",  "max_level",   "level",      "hero_level",   "hero_evolve",  "skill_level",
    "base_cost",    "base",        "base_stat",   "evolve",     "act_index",    "number",       "boost_time",
    "best_power",   "wave_pass",   "check_point", "rarity",     "current_gold", "current_ruby", "material",
    "item_level",   "rarity_rate", "rank",        "enemy_rank", "alive_hero",   "board",        "ln",
    "floor",        "ceiling",     "round",       "abs",        "sqrt",         "min",          "max",
};
constexpr std::string_view kRates[] = {"upgrade_cost_rate", "upgrade_material_rate", "ascension_item_cost_rate"};

// The cast is needed because isalpha is undefined for a negative char, which a byte of UTF-8 text
// can be.
bool IsLetter(char c) { return std::isalpha(static_cast<unsigned char>(c)) || c == '_'; }
bool IsPartOfName(char c) { return IsLetter(c) || std::isdigit(static_cast<unsigned char>(c)); }
}

void CheckFormula(std::string_view text) {
    Formula::Compile(text, {});
    for (std::size_t i = 0; i < text.size(); i++) {
        if (!IsPartOfName(text[i])) continue;
        const std::size_t begin = i;
        while (i < text.size() && IsPartOfName(text[i])) i++;
        const auto name = text.substr(begin, i - begin);
        // A run that begins with a digit, such as the 2 in "max_level/2", is a number and passes.
        // The run ended at a character that belongs to no name, so the outer loop may skip it.
        if (IsLetter(name[0]) && !std::ranges::count(kKnown, name) && !std::ranges::count(kRates, name))
            throw std::runtime_error("no rule fills in \"" + std::string(name) + "\"");
    }
}
