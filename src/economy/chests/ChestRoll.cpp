/*
 * Rolls what a chest holds and makes the rows for it. DoOpenChest has DrawContent pick rarity,
 * slot, level and item in turn, creates the weapon or gear, and writes the outcome into the
 * chest's row. CreateAndOpenChest repeats this for new chests and steers the rarities through
 * ChestWish. The draws depend on the player's level, which is read from the save row each time it
 * is needed. Storing the rows is up to the caller.
 */
#include "economy/chests/ChestRoll.h"

#include "data/facade/Account.h"
#include "data/facade/Chests.h"
#include "data/facade/Config.h"
#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "data/tuning/ChestTuning.h"
#include "economy/items/NewItems.h"
#include "economy/kit/Grants.h"
#include "engine/core/Random.h"
#include "engine/json/Json.h"
#include "engine/values/Number.h"
#include "framework/rules/AnyOf.h"
#include "framework/rules/Formulas.h"

namespace OfflineLogic {

// The result of a chest, as it is stored and sent.
struct ItemToCreate {
    Text item_type; // "weapon", else gear
    int item_id = 0;
    int item_level = 0;
    Text ref_id;
};

}
// DoOpenChest turns this struct into text for the chest's result, so the fields listed here shape
// what is stored.
REFLECT(OfflineLogic::ItemToCreate, item_type, item_id, item_level, ref_id)

namespace OfflineLogic {

namespace {

constexpr int kRare = 2, kEpic = 3, kLegendary = 4;
constexpr int kWeaponSlot = static_cast<int>(GearType::Weapon);
constexpr char kWeapon[] = "weapon", kGear[] = "gear";

// Without a save row the player counts as level 1.
int PlayerLevel() {
    const auto save = DBHelper::GetGameData();
    return save ? save->level : 1;
}

// The place of a weight, drawn by their sizes; none when the draw passes them all.
std::optional<std::size_t> Walk(const List<float>& weights, float drawn) {
    // With the weights 50, 30, 20 and a draw of 60, the first is too small and leaves 10, which
    // the second covers, so the answer is place 1.
    for (std::size_t i = 0; i < weights.size(); i++) {
        if (weights[i] >= drawn) return i;
        drawn -= weights[i];
    }
    return std::nullopt;
}

int DrawRarity(const ChestConfigData& chest, const ChestWish& wish) {
    int rarity = wish.rarity;
    // The place in rarity_rate is the rarity itself. If the rates add up to less than the draw,
    // the result is 0, the lowest.
    if (rarity == kAnyRarity) rarity = static_cast<int>(Walk(chest.rarity_rate, Random::Value()).value_or(0));
    // The bans come after the wish and therefore override it. A banned rarity is replaced by a
    // lower one without consulting the chest's rates again.
    if (wish.no_legendary && rarity == kLegendary) rarity = Random::Range(0, kRare + 1);
    if (wish.no_epic && rarity == kEpic) rarity = Random::Range(0, kRare);
    return rarity;
}

// None when nothing may come out.
std::optional<int> DrawSlot(const ChestConfigData& chest) {
    List<float> weights;
    List<int> slots;
    for (int slot = 0; slot < std::min(chest.gear_rate.Count(), static_cast<int>(GearType::Boots)); slot++) {
        // Slots and weights grow together, so a place in one list fits the other even when slots
        // are left out.
        if (IsSlotExcluded(slot)) continue;
        slots.Add(slot);
        weights.Add(chest.gear_rate[static_cast<std::size_t>(slot)]);
    }
    float total = 0;
    for (float weight : weights) total += weight;
    // Only the weights of the remaining slots count, and they need not add up to any fixed sum. If
    // 40, 20 and 40 lose the middle one, the draw goes up to 80.
    if (total <= 0) return std::nullopt;
    // Rounding in the subtractions may let the draw pass the last weight; the last slot is taken
    // then.
    return slots[Walk(weights, Random::Range(0.0f, total)).value_or(slots.size() - 1)];
}

List<DrawnItem> CandidatesFor(const List<int>& slots, const List<int>& classes) {
    const auto has = [](const List<int>& list, int value) { return std::ranges::find(list, value) != list.end(); };
    List<DrawnItem> candidates;
    // One weapon slot among the slots makes this a draw of weapons alone; any other slots are
    // ignored.
    if (has(slots, kWeaponSlot)) {
        for (const auto& weapon : DBHelper::GetWeaponConfigs())
            if (weapon->special_type == 0 && has(classes, weapon->hero_class))
                candidates.Add({weapon->weaponId, weapon->rarity});
    } else {
        for (const auto& gear : DBHelper::GetGearConfigs())
            if (has(slots, gear->slot) && has(classes, gear->hero_class)) candidates.Add({gear->gearId, gear->rarity});
    }
    return candidates;
}

int DrawLevel(const ChestConfigData& chest, int roomLevel) {
    const auto bound = [&](const Text& ownFormula, const Tuning::FormulaKey& key) {
        // The chest's own formula goes before the configured one. Both get their values by
        // position, the player's level first and the room's second, so key.variables must name
        // them in that order.
        const auto level = ownFormula.empty()
                               ? MyUtils::ParseConfigFunc(key)
                               : MyUtils::ParseFuncOr(ownFormula, key.defaultValue, Pieces(key.variables, ','));
        return std::max(1, ToInt(std::floor(level({double(PlayerLevel()), double(roomLevel)}))));
    };
    return Random::Range(bound(chest.level_min_func, Tuning::CHEST_LEVEL_MIN_FUNC),
                         bound(chest.level_max_func, Tuning::CHEST_LEVEL_MAX_FUNC));
}

// An id or level of 0 or less means that it is left to chance. Without an item_rand_id list the id
// stays 0, and DoOpenChest makes no item.
ItemToCreate SpecialItem(const ChestData& chest) {
    ItemToCreate item{.item_type = chest.item_type, .item_id = chest.item_id, .item_level = chest.item_level};
    if (item.item_id <= 0) item.item_id = chest.item_rand_id.empty() ? 0 : AnyOf(chest.item_rand_id);
    if (item.item_level <= 0) item.item_level = DBHelper::randomLevel();
    return item;
}

// Beginners find things for the heroes they have.
List<int> ClassesForLevel(const List<int>& classes) {
    if (PlayerLevel() > DBHelper::GetConfigInt(Tuning::OFFLINE_GEAR_LEVEL)) return classes;
    List<int> kept;
    for (int heroClass : classes)
        if (heroClass == static_cast<int>(HeroClass::Assault) || heroClass == static_cast<int>(HeroClass::Hitman))
            kept.Add(heroClass);
    // With neither of the two classes unlocked the whole list is used, as an empty one would leave
    // DrawItem without candidates.
    return kept.empty() ? classes : kept;
}

// An item_id of 0 means that the chest holds nothing. The rarity stays 0 for special chests, which
// are not drawn by rarity.
struct Content {
    ItemToCreate item;
    int rarity = 0;
};
Content DrawContent(const DBPlayerChest& chest, const List<int>& classes, int roomLevel, const ChestWish& wish) {
    if (chest.chest_type == "special") return {.item = SpecialItem(chest.data.value_or(ChestData()))};
    const auto config = DBHelper::GetChestConfigById(chest.chest_ref_id);
    if (!config || !config->data) return {};
    const int rarity = DrawRarity(*config->data, wish);
    const auto slot = DrawSlot(*config->data);
    if (!slot) return {.rarity = rarity};
    const int level = DrawLevel(*config->data, roomLevel);
    // The item may be of a lower rarity than the one drawn, so the rarity handed back is that of
    // the item. Without a candidate the id is 0.
    const DrawnItem drawn = DrawItem({*slot}, ClassesForLevel(classes), rarity).value_or(DrawnItem());
    return {.item = {.item_type = *slot == kWeaponSlot ? kWeapon : kGear, .item_id = drawn.id, .item_level = level},
            .rarity = drawn.rarity};
}

}

// Filters one list of candidates by falling rarity and never goes up. If 3 is wanted and the
// tables hold only 1 and 4, it passes 3 and 2 and picks among those of 1.
std::optional<DrawnItem> DrawItem(const List<int>& slots, const List<int>& classes, int wantedRarity) {
    const List<DrawnItem> candidates = CandidatesFor(slots, classes);
    for (int rarity = wantedRarity; rarity >= 0; rarity--) {
        List<DrawnItem> fitting;
        for (const DrawnItem& candidate : candidates)
            if (candidate.rarity == rarity) fitting.Add(candidate);
        if (!fitting.empty()) return AnyOf(fitting);
    }
    return std::nullopt;
}

bool IsSlotExcluded(int slot) {
    if (slot == kWeaponSlot) return false;
    // Each slot has its own text of level ranges, found by the slot's number; a level inside one
    // of them shuts the slot.
    return check_value_in_range(PlayerLevel(),
                                DBHelper::GetConfigString(Tuning::CHEST_GEAR_EXCLUDE.Of(std::to_string(slot))));
}

// The chest must not be null. The row itself is changed, so whoever holds it sees it opened, and
// an opened chest is turned away before anything is drawn.
std::optional<OpenChestItem> DoOpenChest(const Row<DBPlayerChest>& chest, const List<int>& classes, int roomLevel,
                                         const ChestWish& wish) {
    if (chest->is_opened) return std::nullopt;
    auto [item, rarity] = DrawContent(*chest, classes, roomLevel, wish);
    OpenChestItem opened{.chest = chest, .item_rarity = rarity};
    if (item.item_id > 0 && item.item_type == kWeapon) {
        opened.weapon = NewItems::Weapon(item.item_id, item.item_level);
        // Ties the stored result to the row that was made from it.
        item.ref_id = opened.weapon->uid;
    } else if (item.item_id > 0) {
        opened.gear = NewItems::Gear(item.item_id, item.item_level);
        item.ref_id = opened.gear->uid;
    }
    chest->is_opened = true;
    // A chest without an item is used up all the same, with the text null as its result.
    chest->result = item.item_id > 0 ? json::ToText(item) : "null";
    return opened;
}

void OpenManyChestItem::Add(const OpenChestItem& opened) {
    // The chest is listed even if it held nothing, so this list may be longer than the other two
    // together.
    list_chest.Add(opened.chest);
    if (opened.weapon) list_weapon.Add(opened.weapon);
    if (opened.gear) list_gear.Add(opened.gear);
}

Row<DBPlayerChest> NewBoughtChest(const DBChestConfig& config) {
    const auto chest = NewItems::Chest({.chest_type = config.chest_type, .chest_ref_id = config.chestId});
    chest->source = "ruby";
    return chest;
}

OpenManyChestItem CreateAndOpenChest(int num, const DBChestConfig& config, int roomLevel) {
    const bool isGold = config.chest_type == "gold", isIron = config.chest_type == "iron";
    // Only ten golden or ten iron chests get a lucky place. Otherwise it is -1, which no i equals.
    const int luckyPlace = num == 10 && (isGold || isIron) ? Random::Range(0, num - 1) : -1;
    const auto classes = HeroUtils::GetUnlockedClass();
    OpenManyChestItem all;
    int legendary = 0, epic = 0;
    for (int i = 0; i < num; i++) {
        // Golden chests stop at two legendary items and iron ones at one epic item per call. A
        // lucky place reached after that loses its wish to the ban, but the promised item has come
        // up by then.
        ChestWish wish{.no_legendary = isGold && legendary >= 2, .no_epic = isIron && epic >= 1};
        if (i == luckyPlace) wish.rarity = isGold ? kLegendary : kEpic;
        // Relies on a new chest being unopened; DoOpenChest would give none otherwise, and the
        // lines below read the value unchecked.
        const auto opened = DoOpenChest(NewBoughtChest(config), classes, roomLevel, wish);
        legendary += opened->item_rarity == kLegendary;
        epic += opened->item_rarity == kEpic;
        all.Add(*opened);
    }
    return all;
}

// Both ends belong to a range. With "1,3|7,9" the value 3 fits and 5 does not. A piece that is not
// two numbers is passed over, and the others still count.
bool check_value_in_range(int value, const Text& ranges) {
    for (const auto& range : Pieces(ranges, '|')) {
        const auto ends = Pieces(range, ',');
        if (ends.size() != 2) continue;
        const auto from = ReadInt(ends[0]), to = ReadInt(ends[1]);
        if (from && to && *from <= value && value <= *to) return true;
    }
    return false;
}

}
