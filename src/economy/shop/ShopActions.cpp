/*
 * Sells the shop's items and bundles, tops up missing gold and gives the offer reward. The three
 * item calls differ only in the unit they hand to SellItem, which checks with CheckSale, gives and
 * takes payment in DoGetItem, and then counts the purchase. Each entry point opens a Transaction,
 * makes its refusals before anything is paid or given, and commits its answer at the end. The
 * purchase must be counted after the quantity is drawn, since that count decides whether the item
 * is doubled.
 */
#include "economy/shop/ShopActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Currencies.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "economy/heroes/ShardGain.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/shop/ShopUtils.h"
#include "engine/core/Random.h"
#include "framework/rules/AnyOf.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {
namespace {

constexpr int kLastFreeHero = 6, kLastSoldHero = 9; // shards are drawn from hero 1 to these; the shop's texts name them
constexpr char kTopUp[] = "popup_buy_gold";

int DrawQuantity(const DBShopItem& item) {
    const List<int>& range = item.data->quantity_range;
    const bool isDrawn = range.size() == 2 && item.data->quantity_func.empty();
    // A range is used only when it has both ends and no formula stands beside it. The 1 is added
    // because the upper end isn't drawn: 5 and 10 give 5 to 10.
    const int quantity = isDrawn ? Random::Range(range[0], AddHeld(range[1], 1)) : ShopUtils::QuantityOf(item);
    // Doubling comes after the draw, so a 7 becomes 14. A negative amount turns into 0, which
    // makes DrawShards draw nothing.
    return std::max(ShopUtils::IsDoubled(item) ? AddHeld(quantity, quantity) : quantity, 0);
}

// By hero id. The featured hero never gets all of them.
std::map<int, int> DrawShards(const DBShopItem& item, int quantity) {
    const ShopItemData& data = *item.data;
    std::map<int, int> shards;
    if (data.special_hero > 0) {
        const List<int>& range = data.special_range;
        const int share = range.size() == 2 ? Random::Range(range[0], range[1]) : 0;
        // The share is stored first and then taken off the quantity. With 10 shards and a share of
        // 12 the featured hero gets 9 and one is left for the draw below; with 1 shard it gets 0.
        // The outer max keeps a quantity of 0 from turning into a share of -1.
        quantity -= shards[data.special_hero] = std::max(std::min(share, quantity - 1), 0);
    }
    while (quantity > 0) {
        const int hero = Random::Range(1, (ShopUtils::IsFree(item) ? kLastFreeHero : kLastSoldHero) + 1);
        // Drawn again without lowering the quantity, so the featured hero stays at its share and
        // the total still comes out right. Without a featured hero the value is 0 or less, which
        // no draw matches.
        if (hero == data.special_hero) continue;
        shards[hero]++;
        quantity--;
    }
    return shards;
}

void GiveShards(const std::map<int, int>& shards, BuyItemData& bought) {
    for (const auto& [heroId, count] : shards) {
        // An unknown id ends the sale by an exception, before DoGetItem reaches the payment and
        // SellItem the commit.
        if (!DBHelper::GetHeroConfigById(heroId))
            throw std::runtime_error("there is no hero " + std::to_string(heroId));
        const ShardGain gain = GainShards(heroId, count, *bought.game_data);
        bought.shard_inc[std::to_string(heroId)] = count;
        bought.shards.Add(gain.held);
        // Tokens add up over all heroes of the draw, and so do the held shards and the unlocked
        // heroes.
        bought.shop_token = AddHeld(bought.shop_token, gain.shopTokens);
        if (gain.unlocked) bought.unlock_heros.Add(gain.unlocked);
    }
}

void StampFreeItem(const DBShopItem& item, DBGameData& save) {
    // A save may have no map yet, and the line below needs one to write into.
    if (save.shop_time.IsNull()) save.shop_time = Map<Text, ShopTime>::Empty();
    // Starts the wait anew. MinutesUntilFree reads the time under the same key, so both must build
    // it with FreeTimerKey.
    save.shop_time[ShopUtils::FreeTimerKey(item)].last_free_open = Time::UtcNow();
    if (item.data->watch_ads) GameTracking::TrackAds(save);
}

BuyItemData DoGetItem(const DBShopItem& item, const Row<DBGameData>& save) {
    const Map<Text, Text> details = {{"shop_item", std::to_string(item.itemId)}};
    const Text& kind = item.data->item;
    const int quantity = DrawQuantity(item);
    // This is the same save row that is changed below, so the answer shows the balances after both
    // the reward and the payment.
    BuyItemData bought{.game_data = save};
    if (kind == "exp") bought.exp = quantity;
    if (kind == "gold") bought.gold = quantity;
    if (kind == "ruby") bought.ruby = quantity;
    if (kind == "shard") GiveShards(DrawShards(item, quantity), bought);
    save->exp = AddHeld(save->exp, bought.exp); // the next reward raises the level
    DBHelper::IncreaseGold(save, bought.gold, "shop", details);
    DBHelper::IncreaseRuby(save, bought.ruby, "shop", details);

    // The price was checked in CheckSale, before the reward was added, so rubies from this very
    // item can't help to pay for it.
    ShopUtils::PriceOf(item).Pay("shop", details);
    if (ShopUtils::IsFree(item)) StampFreeItem(item, *save);
    return bought;
}

std::optional<Refusal> CheckSale(const Row<DBShopItem>& item, const char* unit) {
    // The unit has to match the call, so an item priced in rubies can't be had through
    // GetFreeItem.
    if (!item || !item->data || item->data->price_unit != unit) return Refusal{ErrorCode::SHOP_WRONG_TYPE};
    // The wait is asked only of free items; the others have no timer to respect.
    if (ShopUtils::IsFree(*item) && ShopUtils::MinutesUntilFree(*item) > 0)
        return Refusal{ErrorCode::SHOP_FREE_TIME_LIMIT};
    return ShopUtils::PriceOf(*item).Check({.ruby = ErrorCode::SHOP_NOT_ENOUGH_RUBY});
}

BuyItemResponse SellItem(int itemId, const char* unit) {
    Transaction all;
    const auto item = DBHelper::GetShopItemById(itemId);
    if (const auto refusal = CheckSale(item, unit)) return *refusal;

    const BuyItemData bought = DoGetItem(*item, DBHelper::GetGameData());
    KeepGameData(bought.game_data);
    UpdateData(bought);
    // From here on the item no longer counts as a first purchase, so this has to stay behind
    // DoGetItem.
    ShopUtils::IncreaseBuy(*item);
    return all.Commit(Done<BuyItemResponse>(bought));
}

BuyGoldPopupResponse TopUpGold(const Row<DBGameData>& save, int gold) {
    if (gold > 0) DBHelper::IncreaseGold(save, gold, kTopUp);
    KeepGameData(save);
    BaseRewardData reward;
    reward.gold = gold;
    return Done<BuyGoldPopupResponse>(reward);
}

}

BuyItemResponse GetFreeItem(int itemId) { return SellItem(itemId, "free"); }
BuyItemResponse RubyBuyItem(int itemId) { return SellItem(itemId, "ruby"); }
BuyItemResponse TokenBuyItem(int itemId) { return SellItem(itemId, "token"); }

V2_ShopOfferResponse BuyShopOffer(int itemId) {
    Transaction all;
    const auto item = DBHelper::GetShopItemById(itemId);
    // Refused before payment, because a bundle is drawn from this list once the rubies are gone.
    if (!item || !item->data || item->data->offer_list.empty()) return Refusal{ErrorCode::SHOP_WRONG_TYPE};
    if (const auto refusal = CheckSale(item, "ruby")) return *refusal;

    // Here the price is paid before the reward is given. The check above was made on the same
    // balance.
    ShopUtils::PriceOf(*item).Pay("shop", {{"shop_offer", std::to_string(itemId)}});
    const BaseRewardData reward = GiveReward(AnyOf(item->data->offer_list), DBHelper::GetGameData(), "shop");
    ShopUtils::IncreaseBuy(*item);
    return all.Commit(Done<V2_ShopOfferResponse>(reward));
}

BuyGoldPopupResponse BuyGoldRubyPopup(int ruby, int gold) {
    Transaction all;
    const Price price = Price::Ruby(ruby);
    if (const auto lack = price.Check()) return *lack;

    price.Pay(kTopUp);
    return all.Commit(TopUpGold(DBHelper::GetGameData(), gold));
}

BuyGoldPopupResponse BuyGoldAdPopup(int gold) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    // The ad takes the place of a price: it is counted in the save, which TopUpGold then keeps
    // together with the gold.
    GameTracking::TrackAds(*save);
    return all.Commit(TopUpGold(save, gold));
}

PurchaseOfferResponse PurchaseOffer(int offerId) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto offer = DBHelper::GetOfferById(offerId);
    if (!offer) return Refusal{ErrorCode::OFFER_ITEM_NOT_FOUND};
    if (offer->type != "facebook") return Refusal{ErrorCode::OFFER_ITEM_NOT_ACTIVE};

    // An offer without data gives an empty bundle and is still recorded as complete below.
    const BaseRewardData reward = GiveReward(offer->data.value_or(OfferData()), save, "offer");
    const auto taken = std::make_shared<DBPlayerOffer>();
    taken->playerId = save->playerId;
    taken->offer_ref_id = offerId;
    taken->status = "complete";
    taken->msg = "";
    DBHelper::AddNewItem(taken);
    // The row is stored locally by the line above, and this queues the same row for the sync.
    TaskCreator::AddTaskAddOfferItem(taken);
    return all.Commit(Done<PurchaseOfferResponse>({reward}));
}

}
