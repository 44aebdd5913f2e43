#include "framework/rules/Formulas.h"

#include "data/facade/Config.h"
#include "framework/objects/SimpleLog.h"

namespace {

struct ConfiguredFormula {
    const char* name;
    const char* defaultText;
    std::vector<std::string> variables;
    std::optional<Formula> compiled = std::nullopt;

    void Load() { compiled = MyUtils::ParseConfigFunc(name, defaultText, variables); }
    const Formula& Get() {
        if (!compiled) Load();
        return *compiled;
    }
};

// Compiled once for the whole run; a test's next world starts afresh.
struct GameFormulas {
    ConfiguredFormula exp{"player_level_up_func", "500+(player_level-1)*10", {"player_level"}};
    ConfiguredFormula gold{"hero_level_up_func", "(hero_level+2)*50", {"hero_level"}};
    ConfiguredFormula badge{"hero_level_up_badge_fn", "hero_evolve*3", {"hero_evolve"}};
    ConfiguredFormula ruby{"hero_evolve_ruby_fn", "hero_level*base_cost", {"hero_level", "base_cost"}};
    ConfiguredFormula stats{
        "calc_stats_func", "base_stat*1.04^(level-1)*(1+(evolve-1)*0.09)", {"base_stat", "level", "evolve"}};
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
        return ParseFunc(defaultValue, variable);
    }
}
Formula ParseConfigFunc(std::string_view config_name, const Text& defaultValue,
                        const std::vector<std::string>& variable) {
    try {
        return ParseFunc(DBHelper::GetConfigString(config_name, defaultValue), variable);
    } catch (const FormulaError& e) {
        Log::Error("configuration " + std::string(config_name) + ": " + e.what());
        return ParseFunc(defaultValue, variable);
    }
}

const Formula& fnExpRequire() { return All().exp.Get(); }
const Formula& fnGoldRequire() { return All().gold.Get(); }
const Formula& fnBadgeRequire() { return All().badge.Get(); }
const Formula& fnRubyRequire() { return All().ruby.Get(); }
const Formula& GetStatsFunc() {
    if (!All().stats.compiled) LoadFunc();
    return *All().stats.compiled;
}
void LoadFunc() {
    All().exp.Load();
    All().gold.Load();
    All().stats.Load();
}

}
