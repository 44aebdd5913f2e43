/*
 * Buys from a small shop set up in code and checks the result code, what the player then holds and
 * which backend tasks were recorded. The fixture's constructor fixes the clock and adds the goods,
 * stamina packs, offers and heroes before a test body starts, and the tests then add further goods
 * under free ids from 20 up. One table covers prices and refusals, while the later tests follow
 * time limits, random amounts and the fate of hero shards. Several of them call
 * DBHelper::ForgetEverything() before reading, so the results have to outlast that call.
 */
#include "data/facade/Heroes.h"
#include "economy/Economy.h"
#include "economy/items/NewItems.h"
#include "economy/shop/ShopUtils.h"
#include "engine/core/Random.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

class ShopActions : public Economy {
protected:
    // The values double as row ids in the tables filled by the constructor. kUnknown is never
    // added, so it stands for a missing good, pack or offer alike.
    enum Item { kGift = 1, kExp, kRubies, kFormula, kPack, kEmptyPack, kBag = 12, kUnknown = 99 };
    enum Pack { kForVideo = 1, kForRubies, kForMoney };
    enum Offer { kSocial = 1, kTimed };

    ShopActions() {
        // The hour matters for the stamina test. With six-hour frames, 13:00 lies in the frame
        // from 12:00 to 18:00, so a new one begins five hours later, not six.
        Time::SetWallClock(DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 13}, DateTime::Kind::Utc));
        Configure("stamina_time_frame", "6");
        Sell(kGift, {.price_unit = "free", .item = "gold", .quantity = 7, .time_count_down = 60, .watch_ads = true});
        Sell(kExp, {.price_unit = "ruby", .price = 10.5f, .item = "exp", .quantity = 5000});
        Sell(kRubies, {.price_unit = "token", .price = 30, .item = "ruby", .quantity = 20});
        // No price is set, so this good can be had with no rubies. At level 1 the formula gives
        // 9.5 and the player gets 9: the fraction is dropped, and x2 does not double a formula's
        // amount.
        Sell(kFormula, {.price_unit = "ruby", .item = "gold", .quantity_func = "player_level*9.5", .x2 = 1});
        Sell(kPack, {.price_unit = "ruby", .price = 25, .item = "offer", .offer_list = {{.gold = 9, .revive = 2}}});
        // Differs from the pack above only in having no offer_list, which is enough for the
        // purchase to be refused before rubies are taken.
        Sell(kEmptyPack, {.price_unit = "ruby", .price = 25, .item = "offer"});
        Sell(kBag, {.price_unit = "ruby", .price = 10, .item = "gold", .quantity = 1000, .x2 = 1});
        for (const auto& [id, unit] : {std::pair{kForVideo, "ad"}, {kForRubies, "ruby"}, {kForMoney, "usd"}}) {
            DBStaminaConfig pack;
            pack.staminaId = id;
            pack.price_unit = unit;
            pack.value = 150;
            pack.price = 15;
            pack.count = 1;
            Add(pack);
        }
        for (const auto& [id, type] : {std::pair{kSocial, "facebook"}, {kTimed, "offer"}}) {
            DBOffer offer;
            offer.offerId = id;
            offer.type = type;
            offer.is_active = true;
            offer.data = OfferData{.ruby = 30};
            Add(offer);
        }
        // Shards are shared out among these heroes, so the shard tests rely on ids 1 to 10
        // existing with the same rarity.
        for (int id = 1; id <= 10; id++) {
            DBHeroConfig hero;
            hero.heroId = id;
            hero.rarity = 2;
            Add(hero);
        }
    }
    Row<DBShopItem> Sell(int id, const ShopItemData& data) {
        DBShopItem item;
        item.itemId = id;
        item.data = data;
        return Add(item);
    }
    // Returns the preparation instead of doing it, so that a table row can carry it until its case
    // is run. It sets both currencies outright, so an omitted token count means zero, not
    // "unchanged".
    static std::function<void()> Has(int rubies, int tokens = 0) {
        return [=] {
            Save()->ruby = rubies;
            Save()->shop_token = tokens;
        };
    }
    template <class Operation, class... Arguments>
    std::function<int()> Call(const Operation& operation, Arguments... arguments) {
        // Operation and arguments are captured by copy, because the call is made only after the
        // table has been built and Call has returned.
        return [=, this] { return Code(operation, arguments...); };
    }
    // Serves for GetFreeItem as well, which has the same signature. The callback writes to a local
    // variable by reference, so the answer has to arrive before the operation returns; otherwise
    // an empty BuyItemData would be handed back.
    static BuyItemData Bought(const decltype(APIHelper::RubyBuyItem)& operation, int itemId) {
        BuyItemData bought;
        operation(itemId, [&](bool ok, int, const BuyItemResponse* answer) {
            EXPECT_TRUE(ok);
            bought = answer->data;
        });
        return bought;
    }
    // Level and stars are filled in before the hero is stored, and the shards follow separately
    // because they live in a row of their own.
    static void OwnHero(int id, int level, int stars, int shards) {
        const auto hero = NewItems::Hero(id);
        hero->level = level;
        hero->evolve = stars;
        DBHelper::AddNewItem(hero);
        OwnShards(id, shards);
    }
    // Replaces the count rather than adding to it. It is also used for a hero not yet owned, so
    // GetHeroShard has to give a row in that case too.
    static void OwnShards(int id, int count) {
        const auto shards = DBHelper::GetHeroShard(id);
        shards->count = count;
        DBHelper::SaveHeroShard(shards);
    }
    // Moves on from the current clock, so successive waits add up.
    static void Wait(double minutes) { Time::SetWallClock(Time::UtcNow().AddMinutes(minutes)); }
};

// The columns are a name, the preparation, the call, the expected code, the holdings and the
// backend tasks. Holdings leave out what is zero. A refused purchase must leave the currency as it
// was and record no task. The limits are tested from both sides: a price of 10.5 refuses 10 rubies
// but accepts 11 and leaves 1, and the first bag pays 2 * 1000 gold.
TEST_F(ShopActions, TakeTheirPriceOrChangeNothing) {
    using namespace APIHelper;
    const char* saved = "update_game_data";
    // Stamina of this type can't be topped up: even the video pack, which costs no rubies, is
    // refused with 1800.
    const auto unlimited = [] { Save()->stamina->type = 2; };
    const Case cases[] = {
        {"a gift", Has(0), Call(GetFreeItem, kGift), 0, "level 1, gold 7", saved},
        {"no gift", Has(50), Call(GetFreeItem, kBag), 500, "level 1, ruby 50", ""},
        {"unknown", Has(50), Call(RubyBuyItem, kUnknown), 500, "level 1, ruby 50", ""},
        {"the first bag", Has(10), Call(RubyBuyItem, kBag), 0, "level 1, gold 2000", saved},
        {"a formula", Has(0), Call(RubyBuyItem, kFormula), 0, "level 1, gold 9", saved},
        {"experience", Has(11), Call(RubyBuyItem, kExp), 0, "level 1, exp 5000, ruby 1", saved},
        {"half a ruby short", Has(10), Call(RubyBuyItem, kExp), 501, "level 1, ruby 10", ""},
        {"for tokens", Has(0, 31), Call(TokenBuyItem, kRubies), 0, "level 1, ruby 20, shop tokens 1", saved},
        {"few tokens", Has(0, 29), Call(TokenBuyItem, kRubies), 504, "level 1, shop tokens 29", ""},
        {"not for tokens", Has(0, 29), Call(TokenBuyItem, kBag), 500, "level 1, shop tokens 29", ""},
        {"a pack", Has(26), Call(BuyOffer, kPack), 0, "level 1, gold 9, ruby 1, revive 2", saved},
        {"a dear pack", Has(24), Call(BuyOffer, kPack), 501, "level 1, ruby 24", ""},
        {"an empty pack", Has(26), Call(BuyOffer, kEmptyPack), 500, "level 1, ruby 26", ""},
        {"a top-up", Has(3), Call(BuyGoldRubyPopup, 2, 250), 0, "level 1, gold 250, ruby 1", saved},
        {"for nothing", Has(0), Call(BuyGoldRubyPopup, 0, 50), 0, "level 1, gold 50", saved},
        {"no debts", Has(1), Call(BuyGoldRubyPopup, 2, 250), 26, "level 1, ruby 1", ""},
        {"for a video", Has(0), Call(BuyGoldAdPopup, 250), 0, "level 1, gold 250", saved},
        {"linked", Has(0), Call(PurchaseOffer, kSocial), 0, "level 1, ruby 30", "update_game_data add_offer_item"},
        {"a timed offer", Has(0), Call(PurchaseOffer, kTimed), 701, "level 1", ""},
        {"no offer", Has(0), Call(PurchaseOffer, kUnknown), 700, "level 1", ""},
        {"stamina", Has(15), Call(BuyStamina, kForRubies), 0, "level 1, stamina 150",
         "update_game_data update_stamina"},
        {"dear stamina", Has(14), Call(BuyStamina, kForRubies), 26, "level 1, ruby 14", ""},
        {"for money", Has(0), Call(BuyStamina, kForMoney), 1800, "level 1", ""},
        {"no such pack", Has(0), Call(BuyStamina, kUnknown), 1800, "level 1", ""},
        {"unlimited", unlimited, Call(BuyStamina, kForVideo), 1800, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);
}

// The gift returns a full 60 minutes after it was last taken, while the stamina pack returns with
// the next six-hour frame. The steps fall at 13:00, 13:59:30, 14:00, 17:59 and 18:01. At 18:01 the
// gift is refused, since it was taken two minutes ago, but stamina is given because 18:00 has
// passed.
TEST_F(ShopActions, FreeItemsAndStaminaComeBackWithTime) {
    Save()->level = 9;
    // The gift is available at this point, so only the level keeps the notice away; at level 10 it
    // appears.
    EXPECT_FALSE(ShopUtils::ShouldNotiShop(DBHelper::GetList<DBShopItem>()));
    Save()->level = 10;
    const struct {
        double minutesLater;
        int gift, stamina;
    } steps[] = {{0, 0, 0}, {59.5, 502, 1801}, {0.5, 0, 1801}, {239, 0, 1801}, {2, 502, 0}};
    for (const auto& step : steps) {
        Wait(step.minutesLater);
        // Asked before the gift is taken, since taking it starts the countdown and would turn the
        // answer to false.
        EXPECT_EQ(ShopUtils::ShouldNotiShop(DBHelper::GetList<DBShopItem>()), step.gift == 0) << step.minutesLater;
        EXPECT_EQ(Code(APIHelper::GetFreeItem, kGift), step.gift) << step.minutesLater;
        EXPECT_EQ(Code(APIHelper::BuyStamina, kForVideo), step.stamina) << step.minutesLater;
        DBHelper::ForgetEverything();
    }
    // Three gifts of 7 gold and two packs of 150 stamina were granted.
    EXPECT_EQ(Holdings(), "level 10, gold 21, stamina 300");
}

TEST_F(ShopActions, ARangeIncludesItsEndsAndIsDoubledTheFirstTime) {
    Sell(20, {.price_unit = "ruby", .item = "gold", .quantity_range = {3, 5}, .x2 = 1});
    Random::Seed(1);
    std::set<int> first, later;
    for (int i = 0; i < 60; i++) {
        // Setting the stored purchase count of item 20 back to zero makes the next purchase a
        // first one again, so each round yields one doubled and one plain amount.
        GamePlayerPrefs::SetInt(std::string(GamePlayerPrefs::PREF_SHOP_BUY_COUNT) + "20", 0);
        first.insert(Bought(APIHelper::RubyBuyItem, 20).gold);
        later.insert(Bought(APIHelper::RubyBuyItem, 20).gold);
    }
    EXPECT_EQ(first, (std::set{6, 8, 10}));
    EXPECT_EQ(later, (std::set{3, 4, 5}));
}

// Unlike quantity_range, special_range leaves out its upper end: {3, 6} gives the featured hero 3,
// 4 or 5 of the 10 shards, and the rest go to others. When the range asks for the whole quantity
// or more, one shard is still kept back, so {4, 9} with a quantity of 4 gives 3.
TEST_F(ShopActions, ShardsGoToTheFeaturedHeroFirst) {
    Sell(20, {.price_unit = "free", .item = "shard", .quantity = 10, .special_hero = 7, .special_range = {3, 6}});
    Sell(21, {.price_unit = "ruby", .item = "shard", .quantity = 4, .special_hero = 7, .special_range = {4, 9}});
    Random::Seed(1);
    std::set<int> shares;
    std::set<std::string> free, sold;
    // Neither good has a countdown or a price, so both can be taken repeatedly without moving the
    // clock or adding rubies. Sixty rounds from a fixed seed are enough for the possible shares
    // and heroes to turn up.
    for (int i = 0; i < 60; i++) {
        int sum = 0;
        for (const auto& shards : Bought(APIHelper::GetFreeItem, 20).shard_inc) {
            sum += shards.value;
            free.insert(shards.key);
            if (shards.key == "7") shares.insert(shards.value);
        }
        EXPECT_EQ(sum, 10);
        const auto bought = Bought(APIHelper::RubyBuyItem, 21).shard_inc;
        EXPECT_EQ(bought.Get("7"), 3);
        for (const auto& shards : bought) sold.insert(shards.key);
    }
    EXPECT_EQ(shares, (std::set{3, 4, 5}));
    EXPECT_EQ(free, (std::set<std::string>{"1", "2", "3", "4", "5", "6", "7"}));
    EXPECT_EQ(sold.size(), 9u);
}

TEST_F(ShopActions, ShardsUnlockAHeroOrBecomeTokens) {
    // The range {5, 6} has 5 as its only value, so the featured hero gets exactly 5 and one shard
    // goes to somebody else. That is why two shard rows are updated below.
    for (const int hero : {9, 10})
        Sell(20 + hero,
             {.price_unit = "free", .item = "shard", .quantity = 6, .special_hero = hero, .special_range = {5, 6}});
    // Three short of the requirement, plus 5, unlocks hero 9 and leaves the 2 shards checked at
    // the end.
    OwnShards(9, DBHelper::GetHeroUnlockShardRequireById(9) - 3);
    EXPECT_EQ(Bought(APIHelper::GetFreeItem, 29).unlock_heros.size(), 1u);
    EXPECT_EQ(Tasks(), "update_game_data update_hero_shard_id update_hero_shard_id update_hero_id");
    // This hero has no more use for shards, so the 4 already held and the 5 new ones become 9
    // tokens and the count drops to 0.
    OwnHero(10, /*level*/ 20, /*stars*/ 5, /*shards*/ 4);
    EXPECT_EQ(Bought(APIHelper::GetFreeItem, 30).shop_token, 9);

    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetListPlayerHeros().size(), 2u);
    EXPECT_EQ(DBHelper::GetHeroShard(9)->count, 2);
    EXPECT_EQ(DBHelper::GetHeroShard(10)->count, 0);
    EXPECT_EQ(Holdings(), "level 1, shop tokens 9");
}

TEST_F(ShopActions, SpareShardsBecomeTokensOnceAndTheBackendHearsOfIt) {
    // Hero 1 still has two tiers of 10 shards ahead, so 20 of the 24 are kept and 4 become tokens.
    // The other two are left alone, as the single shard update among the tasks shows.
    Configure("raise_tier_hero_shard_require", "5|5|10|10");
    OwnHero(1, /*level*/ 9, /*stars*/ 5, /*shards*/ 24);
    OwnHero(2, 20, 5, 30);
    OwnHero(3, 15, 4, 200);
    ShopUtils::ConvertShardToShopToken();
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetHeroShard(1)->count, 20) << "for two tiers";
    EXPECT_EQ(Tasks(), "update_hero_shard_id update_game_data");
    // Five shards are spare again, yet the second call must not convert them: the tokens stay at
    // 4.
    OwnShards(1, 25);
    ShopUtils::ConvertShardToShopToken();
    EXPECT_EQ(Holdings(), "level 1, shop tokens 4");
}

}
