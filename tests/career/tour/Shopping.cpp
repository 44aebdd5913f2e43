/*
 * Spends the career player's rubies, gold and silver outside the arena: in the shop, on chests, on
 * the black market and at the fair. The stops go to their screen from the home, press buttons by
 * name and tell whether they got something. Some judge that by the buttons they could press,
 * others by a balance that fell. The purchase in an open market is shared with the arena's stops.
 */
#include "career/tour/Shopping.h"

#include "engine/ui/widgets/Theme.h"
#include "shop/chests/ChestBox.h"
#include "shop/chests/ChestPremium.h"

namespace {

bool IsOnSale(const ArenaShopItem& goods) { return goods.bgBuy->IsActive(); }
// The colour of the price alone decides here; no balance is compared.
bool IsTooDear(const ArenaShopItem& goods) { return goods.txtPrice->m_Color == Theme::ColorOf("bad"); }

// ---- the shop

bool TakeWhatTheShopGivesAway(Career& player) {
    LookInto(player, "btnShop");
    player.Press("btnResource");
    player.Press("buttonFree");
    for (const char* tab : {"btnGolds", "btnRubys", "boosters", "packs"}) player.Press(tab);
    player.Press("Close");
    return true;
}
// True means that he had the rubies and the buttons were pressed. The balance isn't compared
// afterwards, as it is for the chests.
bool BuyInTheShop(Career& player, std::string_view tab, int rubies) {
    if (!player.HasRubies(rubies)) return false;
    LookInto(player, "btnShop");
    player.Press(tab);
    player.Press("buttonBuy");
    player.CloseAll();
    return true;
}
bool BuyShards(Career& player) { return BuyInTheShop(player, "btnResource", /*rubies*/ 30); }
bool BuyAPack(Career& player) { return BuyInTheShop(player, "packs", /*rubies*/ 150); }

// ---- chests

// First he takes those that he has, and free ones.
bool BuyAChest(Career& player) {
    constexpr int kWooden = 20;
    // Read before the press, because only a lower balance counts as a purchase. A chest that costs
    // no rubies leaves it equal, and the answer is false.
    const int rubies = player.Save()->ruby;
    if (rubies < kWooden) return false;
    Enter(player, HomeRoom::Chest, "SceneChest");
    player.Press("btnOpenOne");
    return player.Save()->ruby < rubies;
}
bool BuyAChestOfShards(Career& player) {
    constexpr int kShards = 120;
    const int rubies = player.Save()->ruby;
    if (rubies < kShards) return false;
    Enter(player, HomeRoom::Chest, "SceneChest");
    const auto boxes = Object::FindAllOfType<ChestBox>();
    // Needs a box of type shard on the screen, since the result is used as found.
    const auto shards = std::ranges::find(boxes, "shard", [](const auto* box) { return box->chestBoxItem->chestType; });
    const Object& free = *(*shards)->GetObject()->FindBelow("btnOpenFree");
    // The paid button is looked up below the free one's parent, so that it belongs to the same box
    // and not to another chest.
    player.Press(free.IsActive() ? free : *free.Parent()->FindBelow("btnOpenOne"));
    return player.Save()->ruby < rubies;
}
bool OpenThePremiumChest(Career& player) {
    Enter(player, HomeRoom::Chest, "SceneChest");
    player.Press(*Object::FindOfType<ChestPremium>()->btnWatchAds->GetObject());
    return true;
}

// ---- the black market and the fair

bool BuyUnderTheCounter(Career& player) {
    LookInto(player, "btnBlackMarket");
    return BuyTheFirstThingHeCanPay(player);
}
// Wants the opposite of BuyTheFirstThingHeCanPay: goods on sale whose price is shown as too high.
bool BuyWithGoldThatHeLacks(Career& player) {
    LookInto(player, "btnBlackMarket");
    bool isBought = false;
    for (const ArenaShopItem* goods : Object::FindAllOfType<ArenaShopItem>()) {
        if (isBought || !IsOnSale(*goods) || !IsTooDear(*goods)) continue;
        player.Press(*goods->bgBuy);
        // The gold popup must be the one that opened before btnRuby is tried. Once the gold is
        // bought, the same goods are pressed again to buy them, and the loop passes over the rest.
        isBought = player.IsOpen("PopupBuyGold") && player.TryPress("btnRuby");
        if (isBought)
            player.Press(*goods->bgBuy);
        else
            player.Press("Close"); // it costs rubies, or too many
    }
    player.CloseAll();
    return isBought;
}
bool AskForOtherGoods(Career& player) {
    if (!player.HasRubies(kNewGoods)) return false;
    LookInto(player, "btnBlackMarket");
    player.Press("btnReset");
    player.CloseAll();
    return true;
}

// A day's videos pay half of the cheapest thing there.
bool ShopAtTheFair(Career& player) {
    LookInto(player, "btnEvent");
    // Videos come before claims; each loop presses until TryPress fails.
    while (player.TryPress("btnAds")) {
    }
    while (player.TryPress("btnClaim")) {
    }
    player.Press("STORE");
    // Counted after the claims, so that silver gained there can't hide what the purchase takes.
    const int before = player.Save()->GetTokenCount("silver");
    player.Press("btnBuy");
    return player.Save()->GetTokenCount("silver") < before;
}

}

bool BuyStamina(Career& player) {
    constexpr int kFlask = 15;
    if (!player.HasRubies(kFlask)) return false;
    LookInto(player, "btnAddStamina");
    player.Press("ruby");
    player.CloseAll();
    return true;
}

// Works on the goods that are present, so the caller opens the market first. It presses Close
// whether or not something was found, and answers from the search, not from the balance.
bool BuyTheFirstThingHeCanPay(Career& player) {
    const auto stock = Object::FindAllOfType<ArenaShopItem>();
    const auto found =
        std::ranges::find_if(stock, [](const auto* goods) { return IsOnSale(*goods) && !IsTooDear(*goods); });
    if (found != stock.end()) player.Press(*(*found)->bgBuy);
    player.Press("Close");
    return found != stock.end();
}

const Stops kShopping{
    {"the shop", 4, TakeWhatTheShopGivesAway},
    {"the fair", 6, ShopAtTheFair},
    {"the premium chest", 7, OpenThePremiumChest},
    {"the black market", 10, BuyUnderTheCounter},
    {"goods with bought gold", 10, BuyWithGoldThatHeLacks},
    {"a chest for rubies", 12, BuyAChest},
    {"stamina for rubies", 13, BuyStamina},
    {"shards for rubies", 16, BuyShards},
    {"a pack for rubies", 30, BuyAPack},
    {"other goods in the black market", 26, AskForOtherGoods},
    {"a chest of shards", 34, BuyAChestOfShards},
};
