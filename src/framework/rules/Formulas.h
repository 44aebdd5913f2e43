#pragma once
#include "data/tuning/Key.h"
#include "engine/formula/Formula.h"
#include "engine/values/Text.h"

// Most rules of the game are formulas of the configuration table. ParseFunc throws FormulaError for a text that is
// none; a configured one that is none is logged, and the default counts.
namespace MyUtils {
Formula ParseFunc(const Text& func, const std::string& variable);
Formula ParseFunc(const Text& func, const std::vector<std::string>& variable);
Formula ParseFuncOr(const Text& func, const Text& defaultValue, const std::vector<std::string>& variable);
Formula ParseConfigFunc(const Tuning::FormulaKey& key);

// Compiled once. A configuration that arrives later counts from the next start on.
const Formula& fnExpRequire();   // of player_level: experience for the next one
const Formula& fnGoldRequire();  // of hero_level
const Formula& fnBadgeRequire(); // of hero_evolve
const Formula& fnRubyRequire();  // of hero_level, base_cost
const Formula& GetStatsFunc();   // of base_stat, level, evolve
void LoadFunc();                 // reads the experience, gold and stat formulas anew
}
