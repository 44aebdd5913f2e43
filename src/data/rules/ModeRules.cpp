/*
 * Works out what a strike or survival mission demands and pays. Both modes follow the same path:
 * the hero class picks the player's level in that mode, and formulas turn this level into gold,
 * experience, material or required power. The required power also grows with the player's
 * strongest hero of the class, taken from a cache that fills on demand. The player's row of the
 * mode must exist before a level is looked up, since it is dereferenced unchecked.
 */
#include "data/rules/ModeRules.h"

#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/rules/HeroPower.h"
#include "data/tuning/ModeTuning.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

namespace {

// Asked for by a strike mission that has no data or no power formula.
constexpr int kLeastPower = 10;

// Slot 0 holds the level for a class without an owned hero, and class c has slot c + 1. An owned
// class 2 thus reads levels[3]; if the list has only three entries, the level is 1.
int LevelFor(const List<int>& levels, int heroClass) {
    const int place = HeroUtils::CheckIsUnlockClass(heroClass) ? heroClass + 1 : 0;
    return place < levels.Count() ? levels[static_cast<std::size_t>(place)] : 1;
}

int OwnedClass(int heroClass) { return HeroUtils::CheckIsUnlockClass(heroClass) ? heroClass : -1; }

// Searches the heroes only while the cache holds nothing above 0. A class without heroes stays at
// 0 and is searched again on each call.
float BestPower(int heroClass) {
    if (HeroUtils::GetCachePower(heroClass) <= 0)
        HeroUtils::SetCachePower(heroClass, HeroUtils::FindBestHero(heroClass).first);
    return HeroUtils::GetCachePower(heroClass);
}

// The values go in by position: best power first, then the level, which is raised to at least 1.
int PowerFor(const Tuning::FormulaKey& formula, int heroClass, int level) {
    const auto power = MyUtils::ParseConfigFunc(formula);
    return ToInt(power({BestPower(heroClass), double(std::max(level, 1))}));
}

// An empty formula is replaced by the usual one, which is also the fallback handed to the parser.
// With "100*(1.1^level)", level 2 gives 121.
int AmountAt(int level, const Text& formula, const char* usual = "0") {
    return ToInt(MyUtils::ParseFuncOr(formula.empty() ? Text(usual) : formula, usual, {"level"})({double(level)}));
}

template <class ModeData>
List<ChestReward> ChestsOf(const ModeData& data) {
    // The second chest list needs the player's overall level, not the level in the mode, and is
    // passed over when it is null.
    return DBHelper::GetGameData()->level >= data.level2 && !data.chests2.IsNull() ? data.chests2 : data.chests;
}

// The rewards add up by checkpoint: one brings extra gold, two also material, three also chests.
// Without mission data the reward stays empty.
OfferData SurvivalReward(const DBSurvivalMission& mission, int level, int waves, int checkPoints) {
    OfferData reward;
    if (!mission.data) return reward;
    const SurvivalData& data = *mission.data;
    const auto goldFor = [level](const Text& formula, const char* variable, int count) {
        // The order of the names must match the order of the values: the count, then the level.
        return ToInt(MyUtils::ParseFuncOr(formula, "0", {variable, "level"})({double(count), double(level)}));
    };
    reward.gold =
        goldFor(data.gold_wave_func, "wave_pass", waves) + goldFor(data.gold_func, "check_point", checkPoints);
    // Adds to the gold for waves and checkpoints, so it has to come after that assignment.
    if (checkPoints >= 1) reward.gold += AmountAt(level, data.gold_reward_func, "100*(1.1^level)");
    if (checkPoints >= 2) reward.material = AmountAt(level, data.material_reward_func, "10*1.03^(level-1)");
    if (checkPoints >= 3) reward.chests = ChestsOf(data);
    return reward;
}

}

namespace StrikeUtils {
int GetRequireClass(const DBStrikeMission& mission) { return OwnedClass(mission.require_class); }
int GetMissionLevel(const DBStrikeMission& mission) {
    return GetMissionLevel(*DBHelper::GetPlayerStrike().row, mission.require_class);
}
int GetMissionLevel(const DBPlayerStrike& player, int hero_class) { return LevelFor(player.level, hero_class); }
int GetPowerRequire(const DBStrikeMission& mission, int hero_class) {
    // power_func only decides whether there is a requirement to compute; the number itself comes
    // from the tuning formula.
    if (!mission.data || mission.data->power_func.empty()) return kLeastPower;
    // A class below 0 means the mission's own, which may again be -1 when the player owns no such
    // hero.
    const int heroClass = hero_class < 0 ? GetRequireClass(mission) : hero_class;
    return PowerFor(Tuning::STRIKE_POWER_REQUIRE_FN, heroClass,
                    GetMissionLevel(*DBHelper::GetPlayerStrike().row, heroClass));
}
OfferData BuildRewardForMission(const DBStrikeMission& mission, int hero_class) {
    return BuildReward(mission, GetMissionLevel(*DBHelper::GetPlayerStrike().row, hero_class));
}
OfferData BuildReward(const DBStrikeMission& mission, int level) {
    OfferData reward;
    if (!mission.data) return reward;
    reward.gold = AmountAt(level, mission.data->gold_func);
    reward.exp = AmountAt(level, mission.data->exp_func);
    reward.chests = ChestsOf(*mission.data);
    return reward;
}
}

namespace SurvivalUtils {
int GetRequireClass(const DBSurvivalMission& mission) { return OwnedClass(mission.require_class); }
int GetMissionLevel(const DBSurvivalMission& mission) {
    return GetMissionLevel(*DBHelper::GetPlayerSurvival().row, mission.require_class);
}
int GetMissionLevel(const DBPlayerSurvival& player, int hero_class) { return LevelFor(player.level, hero_class); }
int GetPowerRequire(const DBSurvivalMission& mission, int hero_class) {
    const int heroClass = hero_class < 0 ? GetRequireClass(mission) : hero_class;
    return PowerFor(Tuning::SURVIVAL_POWER_REQUIRE_FN, heroClass,
                    GetMissionLevel(*DBHelper::GetPlayerSurvival().row, heroClass));
}
OfferData BuildRewardForMission(const DBSurvivalMission& mission, int hero_class) {
    const int level = GetMissionLevel(*DBHelper::GetPlayerSurvival().row, hero_class);
    // Passes the full number of groups directly instead of counting them, so every checkpoint
    // reward is included however few waves the mission has.
    return SurvivalReward(mission, level, mission.waves, kWaveGroups);
}
OfferData BuildReward(const DBSurvivalMission& mission, int level, int wavesPassed) {
    return SurvivalReward(mission, level, wavesPassed, CountCheckPoints(mission, wavesPassed));
}
// The division rounds down: 10 waves make groups of 3, so 7 passed waves give 2 checkpoints and 9
// give 3. With fewer than 3 waves a group would be empty, and the count is 0 rather than a
// division by zero.
int CountCheckPoints(const DBSurvivalMission& mission, int wavesPassed) {
    const int perGroup = mission.waves / kWaveGroups;
    return perGroup > 0 ? wavesPassed / perGroup : 0;
}
bool IsWaveComplete(const DBSurvivalMission& mission, const DBPlayerSurvivalMission& progress, int group) {
    return CountCheckPoints(mission, progress.complete_waves) >= group;
}
}
