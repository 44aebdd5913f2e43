/*
 * Settles which weapon or gear, and which level, stands behind a reward entry that names no fixed
 * item. RandomOffer draws ahead into one map, and GetItemId and GetItemLevel read it back, so that
 * a preview and the later grant agree. The map is loaded from a JSON file on construction and
 * written after an offer is drawn or a lost item is replaced. UpdateMaxLevel has to run before
 * drawing, because max_level starts at 0 and is handed to the level formulas.
 */
#include "economy/items/RandomItemCache.h"

#include "data/facade/Items.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/kit/Grants.h"
#include "engine/json/Json.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/values/Number.h"
#include "framework/rules/AnyOf.h"
#include "framework/rules/Formulas.h"

namespace {

std::string File() { return Resources::PersistentFolder() + "/random_cache.json"; }

int FixedId(const WeaponItem& item) { return item.weapon_id; }
int FixedId(const GearItem& item) { return item.gear_id; }
bool IsThere(const WeaponItem&, int id) { return DBHelper::GetWeaponById(id) != nullptr; }
bool IsThere(const GearItem&, int id) { return DBHelper::GetGearConfigById(id) != nullptr; }
int IdOfConfig(const DBWeaponConfig& config) { return config.weaponId; }
int IdOfConfig(const DBGearConfig& config) { return config.gearId; }
Rows<DBWeaponConfig> Candidates(const WeaponItem&) { return DBHelper::GetWeaponConfigs(); }
Rows<DBGearConfig> Candidates(const GearItem&) { return DBHelper::GetGearConfigs(); }

template <class Item>
bool IsDrawn(const Item& item) {
    // Without a key there is nothing to store a draw by, so such an item isn't drawn ahead.
    return FixedId(item) <= 0 && !item.key.empty();
}
Text LevelKey(const Text& key) { return key + "_level"; }

template <class Item>
int RandomId(const Item& item) {
    auto candidates = Candidates(item);
    // A negative rarity means any, so the list stays whole.
    if (item.rarity >= 0)
        std::erase_if(candidates.Items(), [&](const auto& config) { return config->rarity != item.rarity; });
    if (candidates.empty()) return 0;
    return IdOfConfig(*AnyOf(candidates));
}

template <class Item>
int RandomLevel(const Item& item, int maxLevel) {
    if (item.level > 0) return item.level;
    // Without a formula the level follows the player's progress, not max_level.
    if (item.flevel.empty()) return DBHelper::randomLevel();
    const auto level = MyUtils::ParseFuncOr(item.flevel, "1", {"max_level"});
    // Floored, then raised to at least 1: 7.9 gives 7 and 0.4 gives 1.
    return std::max(1, ToInt(std::floor(level({double(maxLevel)}))));
}

}

RandomItemCache::RandomItemCache() {
    try {
        const std::string text = Files::Read(File()).value_or("");
        // If parsing throws, the assignment never happens and the map stays empty, as on a first
        // start.
        if (!text.empty()) randomCacheId = json::Parse<Map<Text, int>>(text);
    } catch (const std::exception& error) {
        Log::Caught("random items", error.what());
    }
}
RandomItemCache* RandomItemCache::getInstance() {
    static auto& s_Instance = Resettable(std::optional<RandomItemCache>());
    return s_Instance ? &*s_Instance : &s_Instance.emplace();
}
void RandomItemCache::SaveJson() const {
    const std::string text = json::ToText(randomCacheId);
    Log::Info("Save Random Cache:" + text);
    try {
        Files::Write(File(), text);
    } catch (const std::exception& error) { // no screen shall lack anything because of it
        Log::Warning("The next start draws other items: " + std::string(error.what()));
    }
}

void RandomItemCache::UpdateMaxLevel() { max_level = HeroUtils::GetMaxLevel(); }
void RandomItemCache::RandomOffer(const OfferData& offer) {
    if (offer.weapons.empty() && offer.gears.empty()) return; // spares writing the file
    Draw(offer.weapons);
    Draw(offer.gears);
    SaveJson();
}
template <class Item>
void RandomItemCache::Draw(const List<Item>& items) {
    for (const Item& item : items) {
        if (!IsDrawn(item)) continue;
        // Overwrites the last draw. Entries that share a key also share one result, that of the
        // later entry.
        randomCacheId[item.key] = RandomId(item);
        randomCacheId[LevelKey(item.key)] = RandomLevel(item, max_level);
    }
}

CacheStatus RandomItemCache::IsExist(const OfferData& offer) const {
    const auto status = [&](const Text& key) {
        // An id of 0, stored when there was no candidate, counts as not cached.
        return randomCacheId.Get(key) > 0 ? CacheStatus::Cached : CacheStatus::NotCached;
    };
    // One item can answer for the whole offer because RandomOffer draws all of them together.
    for (const GearItem& gear : offer.gears)
        if (IsDrawn(gear)) return status(gear.key);
    for (const WeaponItem& weapon : offer.weapons)
        if (IsDrawn(weapon)) return status(weapon.key);
    return CacheStatus::NotHas;
}

template <class Item>
int RandomItemCache::IdOf(const Item& item) {
    if (FixedId(item) > 0) return FixedId(item);
    const int drawn = item.key.empty() ? 0 : randomCacheId.Get(item.key);
    // Not stored, so the next call may give another item.
    if (drawn <= 0) return RandomId(item);
    if (IsThere(item, drawn)) return drawn;
    // Only the id is replaced; the level drawn earlier stays under its own key.
    const int instead = randomCacheId[item.key] = RandomId(item); // an update has taken the drawn one away
    SaveJson();
    return instead;
}
template <class Item>
int RandomItemCache::LevelOf(const Item& item) const {
    if (item.level > 0) return item.level;
    const int drawn = item.key.empty() ? 0 : randomCacheId.Get(LevelKey(item.key));
    return drawn > 0 ? drawn : RandomLevel(item, max_level);
}
int RandomItemCache::GetItemId(const WeaponItem& item) { return IdOf(item); }
int RandomItemCache::GetItemId(const GearItem& item) { return IdOf(item); }
int RandomItemCache::GetItemLevel(const WeaponItem& item) const { return LevelOf(item); }
int RandomItemCache::GetItemLevel(const GearItem& item) const { return LevelOf(item); }
