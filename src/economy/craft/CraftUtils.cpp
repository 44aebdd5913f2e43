/*
 * Turns recipes, jobs and owned items into the craft's prices, times, levels and material yields.
 * Recipe values go through FixedOr, which picks the recipe's own number or a formula of the
 * workshop's level. The ProgressOf overloads put these values together with a job's elapsed
 * minutes into a TimedJob, and HavePendingComplete asks those whether anything is done. Levels,
 * formulas and rates are looked up again through DBHelper and MyUtils, so results follow the
 * current room level even for jobs already running. Nothing here writes to a job, an item or the
 * save.
 */
#include "economy/craft/CraftUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/tuning/CraftTuning.h"
#include "data/tuning/RoomTuning.h"
#include "engine/core/Random.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/Waits.h"

namespace CraftUtils {

namespace {

int RoomLevel() { return DBHelper::GetRoomLevel(HomeRoom::Craft); }
// Without a save the player counts as level 1, so the formulas still get a usable number.
double PlayerLevel() {
    const auto save = DBHelper::GetGameData();
    return save ? save->level : 1;
}

double OfRoomLevel(const Text& formula) {
    return MyUtils::ParseFuncOr(formula, "0", {"room_level"})({double(RoomLevel())});
}
bool IsSpecial(const auto& recipe) { return recipe.type == "special"; }
int FixedOr(const auto& recipe, int fixed, const Text& formula) {
    return IsSpecial(recipe) ? fixed : ToInt(OfRoomLevel(formula));
}
// For a special recipe one video is worth the whole crafting time. For any other, the formula's
// cut is raised to MIN_ADS_TIME when it comes out lower.
int AdCut(const auto& recipe) {
    if (IsSpecial(recipe)) return recipe.time;
    return std::max(ToInt(OfRoomLevel(recipe.time_ads_func)), DBHelper::GetConfigInt(Tuning::MIN_ADS_TIME));
}
// Ad minutes are added on top of the waited ones, so a video moves a job on without a change to
// its start time.
double MinutesDone(const auto& job, int wait) { return MyUtils::MinutesWaited(job.time_start, wait) + job.ad_time; }

// The empty list must be caught first, since clamp needs an upper bound that isn't below 0. A
// rarity past the end takes the last rate: with four rates, rarity 6 reads index 3.
double RateOf(const List<float>& rates, int rarity) {
    return rates.empty() ? 0 : double(rates[static_cast<std::size_t>(std::clamp(rarity, 0, rates.Count() - 1))]);
}

}

int GetMaterialCraftTime(const DBComposeMaterialConfig& recipe) {
    return FixedOr(recipe, recipe.time, recipe.time_func);
}
int GetMaterialAdsReduceTime(const DBComposeMaterialConfig& recipe) { return AdCut(recipe); }
int GetMaterialCraftRuby(const DBComposeMaterialConfig& recipe) {
    return FixedOr(recipe, recipe.ruby, recipe.ruby_func);
}
int GetMaterialCraftGold(const DBComposeMaterialConfig& recipe) {
    return FixedOr(recipe, recipe.input_gold, recipe.gold_func);
}

int GetGearCraftTime(const DBComposeGearConfig& recipe) { return FixedOr(recipe, recipe.time, recipe.time_func); }
int GetGearAdsReduceTime(const DBComposeGearConfig& recipe) { return AdCut(recipe); }
int GetGearCraftGold(const DBComposeGearConfig& recipe) { return FixedOr(recipe, recipe.input_gold, recipe.gold_func); }

// Outside special recipes the price falls in step with the time left. If the formula gives 60 for
// a job of 120 minutes, then after 90 of them it costs 60 * 30 / 120 = 15. The second test also
// keeps a zero duration out of the division.
int GetGearCraftRuby(const DBComposeGearConfig& recipe, int required, int passed) {
    if (IsSpecial(recipe)) return recipe.ruby;
    if (required <= 0 || passed >= required) return 0;
    return ToInt(OfRoomLevel(recipe.ruby_func) * (required - passed) / required);
}

// Slot 0 is the weapon and has its own base amount; the other slots share one. The recipe's
// output_type serves as the index into the rarity rates.
int GetGearCraftMaterialRequire(const DBComposeGearConfig& recipe, int gear_slot) {
    const int base = DBHelper::GetConfigInt(gear_slot == 0 ? Tuning::MATERIAL_WEAPON_BASE : Tuning::MATERIAL_GEAR_BASE);
    const double rate = RateOf(GetListRarityRate(), recipe.output_type);
    return ToInt(
        std::floor(MyUtils::ParseConfigFunc(Tuning::MATERIAL_CONSUME_FN)({double(base), double(RoomLevel()), rate})));
}

Price PriceOf(const DBComposeMaterialConfig& recipe) {
    return Price::Gold(GetMaterialCraftGold(recipe)) + Price::Material(recipe.input_num);
}
Price PriceOf(const DBComposeGearConfig& recipe, CraftItemType type) {
    return Price::Gold(GetGearCraftGold(recipe)) +
           Price::Material(GetGearCraftMaterialRequire(recipe, static_cast<int>(type)));
}

// The upper formula's result is itself excluded, hence the -1, but the upper bound never drops
// below the lower. Formulas giving 5 and 10 yield {5, 9}; 5 and 5 yield {5, 5}.
std::pair<int, int> GetGearCrafLevel() {
    const auto bound = [](const Tuning::FormulaKey& key) {
        return ToInt(MyUtils::ParseConfigFunc(key)({double(RoomLevel())}));
    };
    const int lowest = bound(Tuning::CRAFT_LEVEL_MIN_FUNC);
    return {lowest, std::max(AddHeld(bound(Tuning::CRAFT_LEVEL_MAX_FUNC), -1), lowest)};
}
// The 1 added to the upper bound lets the highest level be drawn too. The outer max keeps the
// result at 1 or more, even if the formulas give less.
int RandomLevel() {
    const auto [lowest, highest] = GetGearCrafLevel();
    return std::max(Random::Range(lowest, AddHeld(highest, 1)), 1);
}
// The room level plus one is read as a rarity's number, so each room level opens one more until
// Legendary caps it.
ItemRarity BestRarity() { return std::min(static_cast<ItemRarity>(RoomLevel() + 1), ItemRarity::Legendary); }
List<float> GetListRarityRate() {
    return DBHelper::ReadNumbers(DBHelper::GetConfigString(Tuning::MATERIAL_RARITY_RATE));
}
GearType GetCraftGearType(int type) {
    const auto slot = static_cast<GearType>(type);
    return slot >= GearType::Helmet && slot <= GearType::Boots ? slot : GearType::Weapon;
}
bool isCraftUnlocked() { return DBHelper::IsRoomBuilt(HomeRoom::Craft); }

TimedJob ProgressOf(const DBPlayerComposeMaterial& job, const DBComposeMaterialConfig& recipe) {
    const int minutes = GetMaterialCraftTime(recipe);
    return {.minutes = minutes,
            .passed = MinutesDone(job, minutes),
            .ruby = GetMaterialCraftRuby(recipe),
            .adCut = GetMaterialAdsReduceTime(recipe),
            .allowsAds = recipe.watch_ads};
}
// The elapsed time is taken once, so that the ruby price and the reported progress agree. The
// price uses it as an int, while the job keeps the fraction.
TimedJob ProgressOf(const DBPlayerComposeGear& job, const DBComposeGearConfig& recipe) {
    const int minutes = GetGearCraftTime(recipe);
    const double passed = MinutesDone(job, minutes);
    return {.minutes = minutes,
            .passed = passed,
            .ruby = GetGearCraftRuby(recipe, minutes, ToInt(passed)),
            .adCut = GetGearAdsReduceTime(recipe),
            .allowsAds = recipe.watch_ads};
}

// A job whose recipe is no longer in the tables is passed over, as its duration can't be known.
// While the workshop isn't built, no job is looked at.
bool HavePendingComplete() {
    const auto isAnyDone = [](const auto& jobs, const auto& recipeOf) {
        return std::ranges::any_of(jobs, [&](const auto& job) {
            const auto recipe = recipeOf(job->compose_ref_id);
            return recipe && ProgressOf(*job, *recipe).IsDone();
        });
    };
    return isCraftUnlocked() &&
           (isAnyDone(DBHelper::GetListPendingComposeMaterial(), DBHelper::GetComposeMaterialConfig) ||
            isAnyDone(DBHelper::GetListPendingComposeGears(), DBHelper::GetComposeGearConfig));
}

int MaterialOf(const List<Text>& weaponUids, const List<Text>& gearUids) {
    const auto yield = MyUtils::ParseConfigFunc(Tuning::MATERIAL_CREATE_FN);
    const List<float> rates = GetListRarityRate();
    int total = 0;
    const auto add = [&](double base, const auto& item) {
        if (!item) return;
        const double rate = RateOf(rates, static_cast<int>(item->m_Rarity));
        total = AddHeld(total, ToInt(std::floor(yield({base, double(item->m_Level), rate}))));
    };
    const double weaponBase = DBHelper::GetConfigInt(Tuning::MATERIAL_WEAPON_BASE);
    const double gearBase = DBHelper::GetConfigInt(Tuning::MATERIAL_GEAR_BASE);
    for (const Text& uid : weaponUids) add(weaponBase, DBHelper::GetPlayerWeaponByUId(uid));
    for (const Text& uid : gearUids) add(gearBase, DBHelper::GetPlayerGearByUId(uid));
    return total;
}

// The price is rounded down but is at least 1 ruby, so a small amount is never free.
Price PriceOfMaterial(int material) {
    const auto rubies = MyUtils::ParseConfigFunc(Tuning::RUBY_BUY_MATERIAL_FN);
    return Price::Ruby(std::max(std::floor(rubies({double(material), PlayerLevel()})), 1.0));
}
int MostMaterialForVideo() { return ToInt(MyUtils::ParseConfigFunc(Tuning::MAX_MATERIAL_ADS)({PlayerLevel()})); }

}
