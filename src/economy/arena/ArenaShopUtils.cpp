/*
 * Draws, prices and hands out the stock of the two markets. GetListShopItems is the way in: it
 * compares the current time frame with the one remembered in the preferences and, when they
 * differ, has ResetShopItems replace the stored items. Generation goes row by row through the
 * shop's config, picks item ids, and fixes level and price at that moment, so later changes of the
 * player don't alter items already in stock. A purchase then asks PriceOf and
 * GetArenaShopItemReward about one stored item.
 */
#include "economy/arena/ArenaShopUtils.h"

#include <algorithm>

#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/tuning/ArenaTuning.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace ArenaShopUtils {

namespace {

using Item = DBArenaShopGenerateItem;

// What differs between the markets. The last field keeps their ids apart: the black market counts
// from 1 and the arena from 1001, which holds as long as the black market has no more than 1000
// items.
struct Market {
    Tuning::IntKey hours, resetPrice;
    const char* frameOfStock; // a preference
    int idsAbove;
};
constexpr Market kArena{Tuning::ARENA_TIME_FRAME, Tuning::ARENA_SHOP_RESET_PRICE,
                        GamePlayerPrefs::PREF_ARENA_SHOP_TIME_FRAME, 1000};
constexpr Market kBlack{Tuning::BLACK_MARKET_TIME_FRAME, Tuning::BLACK_MARKET_RESET_PRICE,
                        GamePlayerPrefs::PREF_BLACK_MARKET_TIME_FRAME, 0};
constexpr int kResetPriceElsewhere = 100;

// Every type other than the arena's falls to the black market, so callers that must tell unknown
// types apart have to test first.
const Market& MarketOf(const Text& type) { return type == MARKET_ARENA ? kArena : kBlack; }

// The ids from which a random row draws.
std::vector<int> Candidates(const Text& itemType, int rarity) {
    std::vector<int> ids;
    if (itemType == "weapon") {
        for (const auto& weapon : DBHelper::GetWeaponConfigs())
            if (weapon->rarity == rarity && weapon->special_type == 0) ids.push_back(weapon->weaponId);
    } else if (itemType == "gear") {
        for (const auto& gear : DBHelper::GetGearConfigs())
            if (gear->rarity == rarity) ids.push_back(gear->gearId);
    } else if (itemType == "shard") {
        // Rarity is ignored for shards: any hero can be drawn, and PriceFor takes the hero's
        // rarity into account instead.
        for (const auto& hero : DBHelper::GetListHeroConfigs()) ids.push_back(hero->heroId);
    } else {
        // An unknown type yields the id 0, which gets a price of 0 and for which
        // GetArenaShopItemReward gives no bundle.
        ids.push_back(0);
    }
    return ids;
}

std::vector<int> DrawItemIds(const DBArenaShop& row, const ArenaShopData& data) {
    // A fixed row puts exactly one item in stock, whatever its count says.
    if (row.shop_type == "fix") return {data.item_id};
    const auto candidates = Candidates(row.item_type, data.rarity);
    // An empty list has to stop here, as the draw below would have no valid index.
    if (row.shop_type != "random" || candidates.empty()) return {};
    std::vector<int> ids;
    // The draws are independent, so the same id can come up more than once.
    for (int i = 0; i < row.count; ++i)
        ids.push_back(candidates[Random::Range(0, static_cast<int>(candidates.size()))]);
    return ids;
}

int PriceFor(const DBArenaShop& row, int itemId, const DBGameData& save) {
    const bool isRandom = row.shop_type == "random";
    if (row.price.empty() || (isRandom && itemId == 0)) return 0;
    const bool isByRarity = isRandom && row.item_type == "shard";
    // The first variable has two meanings: the drawn hero's rarity for random shards, the player's
    // level for the rest. Its name must match the value at the same place in the call below.
    const std::vector<std::string> variables{isByRarity ? "rarity" : "level", "current_gold", "current_ruby"};
    const int first = isByRarity ? DBHelper::GetHeroRarity(itemId) : save.level;
    return std::max(
        ToInt(MyUtils::ParseFunc(row.price, variables)({double(first), double(save.gold), double(save.ruby)})), 0);
}

int LevelFor(const ArenaShopData& data, const DBGameData& save) {
    // Without a formula the item has the player's level. Otherwise the formula works on the
    // heroes' highest level: max_level/2 at a cap of 30 gives 15, and results below 1 become 1.
    if (data.level.empty()) return save.level;
    return std::max(ToInt(MyUtils::ParseFunc(data.level, "max_level")({double(HeroUtils::GetMaxLevel())})), 1);
}

void AddItemsOf(const DBArenaShop& row, const DBGameData& save, Rows<Item>& stock) {
    const ArenaShopData data = row.data.value_or(ArenaShopData());
    for (const int itemId : DrawItemIds(row, data)) {
        const auto item = std::make_shared<Item>();
        // Counting over the whole stock keeps ids unique across rows: after three items the next
        // is 4, or 1004 in the arena.
        item->id = MarketOf(row.market_type).idsAbove + stock.Count() + 1;
        item->item_type = row.item_type;
        item->item_id = itemId;
        item->shop_id = row.shopId;
        item->item_count = row.item_type == "shard" ? data.item_count : 0;
        item->item_level = LevelFor(data, save);
        item->price_unit = row.price_unit;
        item->market_type = row.market_type;
        item->price = PriceFor(row, itemId, save);
        stock.Add(item);
    }
}

Rows<Item> GenerateShopItems(const Text& market_type) {
    auto stock = Rows<Item>::Empty();
    const auto save = DBHelper::GetGameData();
    if (!save) return stock;
    // A row with a broken formula sells nothing, rather than something for free.
    for (const auto& row : DBHelper::GetListArenaShop(market_type))
        World::Guard("row of a market", [&] { AddItemsOf(*row, *save, stock); });
    return stock;
}

}

Rows<Item> GetListShopItems(const Text& market_type) {
    const Text frame = CurrentFrame(market_type).key;
    const char* const frameOfStock = MarketOf(market_type).frameOfStock;
    // An empty stock is drawn again even within the same frame, so a draw that yielded nothing is
    // repeated at the next call.
    if (GamePlayerPrefs::GetString(frameOfStock) != frame || DBHelper::GetGeneratedShopItems(market_type).empty()) {
        ResetShopItems(market_type);
        // Stored after the draw: if that throws, the old frame stays and the next call tries
        // again.
        GamePlayerPrefs::SetString(frameOfStock, frame);
    }
    const auto stock = DBHelper::GetGeneratedShopItems(market_type);
    std::ranges::sort(stock, {}, &Item::id);
    return stock;
}

void ResetShopItems(const Text& market_type) {
    DBHelper::ReplaceArenaGeneratedItems(market_type, GenerateShopItems(market_type));
}

TimeFrame CurrentFrame(const Text& type) {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(MarketOf(type).hours), Time::UtcNow());
}

Price PriceOfNewStock(const Text& market_type) {
    // This test must come before MarketOf, which would give an unknown type the black market's
    // price.
    if (market_type != MARKET_ARENA && market_type != MARKET_BLACK) return Price::Ruby(kResetPriceElsewhere);
    return Price::Ruby(DBHelper::GetConfigInt(MarketOf(market_type).resetPrice));
}

// The markets charge no shop tokens.
Price PriceOf(const Item& item) {
    // The unit "token" is not "arena_token", which is charged like other units.
    return item.price_unit == "token" ? Price() : Price::InUnit(item.price_unit, item.price);
}

std::optional<OfferData> GetArenaShopItemReward(const Item& item) {
    OfferData bundle;
    // Each branch looks the id up first, so an item whose config has gone gives no bundle and the
    // purchase is refused.
    if (item.item_type == "shard" && item.item_count > 0 && DBHelper::GetHeroConfigById(item.item_id))
        bundle.shards.Add({.id_shard = item.item_id, .num_shard = item.item_count});
    else if (item.item_type == "weapon" && DBHelper::GetWeaponById(item.item_id))
        bundle.weapons.Add({.weapon_id = item.item_id, .level = item.item_level});
    else if (item.item_type == "gear" && DBHelper::GetGearConfigById(item.item_id))
        bundle.gears.Add({.gear_id = item.item_id, .level = item.item_level});
    else
        return std::nullopt;
    return bundle;
}

bool CanBuy(const Text& market_type) {
    // Asking can itself draw a new stock, since the list is renewed when its frame is over.
    return std::ranges::any_of(GetListShopItems(market_type), [](const Row<Item>& item) {
        return item->price_unit == "arena_token" && PriceOf(*item).CanPay();
    });
}

}
