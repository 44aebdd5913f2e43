/*
 * Walks through the shop and through the dialogs for what a player runs short of. Both walks offer
 * videos first, so that the buttons for them can be used, and end a video as watched to get its
 * reward. Remote values then switch to the other variants.
 */
#include "shop/shortages/PopupBuyGold.h"
#include "shop/shortages/PopupBuyRuby.h"
#include "shop/store/PopupShopToken.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"
#include "walks/ScreenWalk.h"

WALK(Shop, "PopupShop", "SceneShop", "PopupShopToken") {
    Videos::Offer();
    Visit("Home", "SceneHome");
    Open("btnShop", "PopupShop");
    Open("btnGolds", "PopupShop");
    Finger::Click("btnAds");
    Videos::End(/*isWatched*/ true);
    // A walk may look at screens that its head doesn't name; the head lists those it must not
    // miss.
    Look("PopupChestOpen", 3);
    PressWords("OK");
    Look("PopupShop");
    for (const char* tab : {"btnRubys", "boosters", "offers", "packs"}) Open(tab, "PopupShop");
    Finger::Click("iconInfo");
    Glance("PopupLevelInfo");
    Finger::Click("shopTokenItem");
    Glance("PopupShopToken");
    Press("Close");
    PopupShopToken::getInstance()->Show("Images/Arena/arena_token", "arena_token");
    Glance("PopupShopToken");

    // With this value the same button leads to the scene instead of the dialog.
    UseRemoteValues(R"({"popup_shop": 0})");
    Open("btnShop", "SceneShop");
}

WALK(Shortages, "PopupStamina", "PopupBuyGold", "PopupBuyRuby") {
    Videos::Offer();
    Visit("Home", "SceneHome");
    Open("btnAddStamina", "PopupStamina");
    Finger::Click("ad");
    Videos::End(/*isWatched*/ true);
    Look("PopupChestOpen", 3);
    PressWords("OK");
    Glance("PopupStamina");

    UseRemoteValues(R"({"buy_gold_ad": 1})");
    for (const int gold : {250, 12500, 2'000'000}) { // for a video, for rubies, and too dear
        PopupBuyGold::getInstance()->Show(gold, nullptr, /*showReward*/ false);
        Glance("PopupBuyGold", 0.5);
    }
    PopupBuyRuby::getInstance()->Show(1350);
    Glance("PopupBuyRuby", 0.5);
}
