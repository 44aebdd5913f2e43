/*
 * Compiles the configured rule formulas and keeps them in a module of the current world. An
 * accessor compiles its formula at first use through ParseConfigFunc, which falls back to the
 * key's default when the configured text is no formula. LoadFunc compiles three of them again on
 * request.
 */
#include "framework/rules/Formulas.h"

#include "data/facade/Config.h"
#include "data/tuning/HeroTuning.h"
#include "framework/objects/SimpleLog.h"

namespace {

// One formula with the key it is read from; compiled stays empty until Load or the first Get.
struct ConfiguredFormula {
    Tuning::FormulaKey key;
    std::optional<Formula> compiled = std::nullopt;

    // Replaces the formula in place, so a reference handed out earlier sees the new one.
    void Load() { compiled = MyUtils::ParseConfigFunc(key); }
    const Formula& Get() {
        if (!compiled) Load();
        return *compiled;
    }
};

// Compiled once for the whole run; a test's next world starts afresh.
struct GameFormulas {
    ConfiguredFormula exp{Tuning::PLAYER_LEVEL_UP_FUNC};
    ConfiguredFormula gold{Tuning::HERO_LEVEL_UP_FUNC};
    ConfiguredFormula badge{Tuning::HERO_LEVEL_UP_BADGE_FN};
    ConfiguredFormula ruby{Tuning::HERO_EVOLVE_RUBY_FN};
    ConfiguredFormula stats{Tuning::CALC_STATS_FUNC};
};
GameFormulas& All() { return World::Get().Module<GameFormulas>(); }

}

namespace MyUtils {

Formula ParseFunc(const Text& func, const std::string& variable) {
    return ParseFunc(func, std::vector<std::string>{variable});
}
Formula ParseFunc(const Text& func, const std::vector<std::string>& variable) {
    SimpleLog::Log("Func:", func);
    return Formula::Compile(func, variable);
}
Formula ParseFuncOr(const Text& func, const Text& defaultValue, const std::vector<std::string>& variable) {
    try {
        return ParseFunc(func, variable);
    } catch (const FormulaError& e) {
        Log::Error("formula " + func + ": " + e.what());
        // Compiled outside the try block: a default that is no formula either throws to the
        // caller.
        return ParseFunc(defaultValue, variable);
    }
}
Formula ParseConfigFunc(const Tuning::FormulaKey& key) {
    // The key lists its variables in one text, so "hero_level,base_cost" becomes two names.
    const auto variables = Pieces(key.variables, ',');
    try {
        return ParseFunc(DBHelper::GetConfigString(key.name, key.defaultValue), variables);
    } catch (const FormulaError& e) {
        Log::Error("configuration " + std::string(key.name) + ": " + e.what());
        return ParseFunc(key.defaultValue, variables);
    }
}

const Formula& fnExpRequire() { return All().exp.Get(); }
const Formula& fnGoldRequire() { return All().gold.Get(); }
const Formula& fnBadgeRequire() { return All().badge.Get(); }
const Formula& fnRubyRequire() { return All().ruby.Get(); }
const Formula& GetStatsFunc() {
    // The first request for the stat formula also loads those for experience and gold, replacing
    // them if they were compiled already.
    if (!All().stats.compiled) LoadFunc();
    return *All().stats.compiled;
}
// The badge and ruby formulas are not read again; once compiled, they stay as they are.
void LoadFunc() {
    All().exp.Load();
    All().gold.Load();
    All().stats.Load();
}

}
