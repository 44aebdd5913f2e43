/*
 * Holds the rules for what an item costs, how much it gives, when it is free and whether it is
 * doubled. They are worked out from the item's data, the save row and a purchase count per item in
 * the preferences. The shop actions write the free timer and that count, and the functions here
 * read them back. ConvertShardToShopToken stands apart: it changes the save and the shard rows
 * itself, in its own Transaction.
 */
#include "economy/shop/ShopUtils.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Shop.h"
#include "data/state/Marks.h"
#include "data/store/Transaction.h"
#include "data/tuning/ShopTuning.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/kit/OfflineLogic.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/Waits.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

constexpr int kBagOfGold = 12;

std::string BuyCountKey(const DBShopItem& item) {
    return GamePlayerPrefs::PREF_SHOP_BUY_COUNT + std::to_string(item.itemId);
}

int PlayerLevel() {
    const auto save = DBHelper::GetGameData();
    return save ? save->level : 0;
}

int ShardsToLegendary(const DBPlayerHero& hero) {
    const int rarity = DBHelper::GetHeroRarity(hero.hero_ref_id);
    // The tiers still missing times the shards for one of them: 2 tiers at 50 shards make 100.
    const int tiers = static_cast<int>(ItemRarity::Legendary) - DBHelper::GetHeroDisplayRarity(rarity, hero.level);
    return tiers * DBHelper::GetRaiseTierHeroShardRequire(rarity);
}

// Returns how many there were.
int TakeSpareShards(const DBPlayerHero& hero) {
    if (hero.evolve < HeroUtils::kMostEvolved || HeroUtils::IsFullyGrown(hero)) return 0;
    const auto shards = DBHelper::GetHeroShard(hero.hero_ref_id);
    // What the remaining tiers need stays with the hero: of 130 shards with 100 needed, 30 are
    // taken. At or below the need nothing is written.
    const int taken = shards->count - ShardsToLegendary(hero);
    if (taken <= 0) return 0;
    shards->count -= taken;
    DBHelper::SaveHeroShard(shards);
    TaskCreator::AddTaskUpdateHeroShardID(std::to_string(hero.hero_ref_id));
    return taken;
}

}

namespace ShopUtils {

bool IsFree(const DBShopItem& item) { return item.data && item.data->price_unit == "free"; }

Price PriceOf(const DBShopItem& item) {
    // An item without data gets a default Price, so callers needn't test for it first.
    return item.data ? Price::InUnit(item.data->price_unit, item.data->price) : Price();
}

int QuantityOf(const DBShopItem& item) {
    if (!item.data) return 0;
    if (item.data->quantity_func.empty()) return item.data->quantity;
    // The fixed quantity is the fallback for the formula. Without a save the player's level counts
    // as 0.
    const Formula amount =
        MyUtils::ParseFuncOr(item.data->quantity_func, std::to_string(item.data->quantity), {"player_level"});
    return ToInt(std::floor(amount({double(PlayerLevel())})));
}

bool HasLevelForFreeItems() { return PlayerLevel() >= DBHelper::GetConfigInt(Tuning::SHOP_FREE_ITEM_LEVEL); }

Text FreeTimerKey(const DBShopItem& item) { return "free_item_" + std::to_string(item.itemId); }

int MinutesUntilFree(const DBShopItem& item) {
    const auto save = DBHelper::GetGameData();
    if (!save || !item.data) return 0;
    const auto taken = save->shop_time.Get(FreeTimerKey(item), ShopTime()).last_free_open;
    // Never taken means that it is free at once.
    if (!taken) return 0;
    const double wait = item.data->time_count_down;
    // Rounded up so that 0 is reached only when the whole wait is over: 60 minutes with 44.5
    // waited leave 15.5, shown as 16.
    return std::max(ToInt(std::ceil(wait - MyUtils::MinutesWaited(*taken, wait))), 0);
}

bool ShouldNotiShop(const Rows<DBShopItem>& items) {
    return HasLevelForFreeItems() &&
           std::ranges::any_of(items, [](const auto& item) { return IsFree(*item) && MinutesUntilFree(*item) == 0; });
}

bool IsX2Shop(const DBShopItem& item) {
    return item.data && item.data->x2 == 1 && GamePlayerPrefs::GetInt(BuyCountKey(item)) <= 0;
}
bool IsDoubled(const DBShopItem& item) { return IsX2Shop(item) && item.data->quantity_func.empty(); }

void IncreaseBuy(const DBShopItem& item) {
    // One purchase is enough to make IsX2Shop false for good, since it wants a count of 0.
    Marks::Set(BuyCountKey(item), std::to_string(AddHeld(GamePlayerPrefs::GetInt(BuyCountKey(item)), 1)));
}

std::optional<Price> PriceOfGold(int gold) {
    const auto bag = DBHelper::GetShopItemById(kBagOfGold);
    if (!bag || !bag->data || bag->data->price <= 0 || bag->data->quantity <= 0) return std::nullopt;
    // For a bag of 1000 gold at 50 rubies, 30 gold come to 1.5 and cost 1 ruby; 5 gold come to
    // 0.25, which the lower limit lifts to 1. The cast keeps the product and the division out of
    // whole numbers.
    return Price::Ruby(std::max(std::floor(gold * double(bag->data->price) / bag->data->quantity), 1.0));
}

void ConvertShardToShopToken() {
    const auto save = DBHelper::GetGameData();
    if (!save || GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_SHOP_CONVERT_TOKEN) > 0) return;
    Transaction all;
    int tokens = 0;
    for (const auto& hero : DBHelper::GetListPlayerHeros()) tokens = AddHeld(tokens, TakeSpareShards(*hero));
    if (tokens > 0) {
        save->shop_token = AddHeld(save->shop_token, tokens);
        OfflineLogic::KeepGameData(save);
    }
    all.Commit();
    // Set only after the commit, so an exception on the way leaves the conversion to be tried
    // again. It is also set when there was nothing to convert, and later calls return at once.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_SHOP_CONVERT_TOKEN, 1);
}

}
