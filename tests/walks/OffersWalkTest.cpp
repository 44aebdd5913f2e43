/*
 * Walks the offers of the shop and the dialogs for ad rewards. Level, friends and store are
 * prepared before Home loads, because the first offer opens there by itself.
 */
#include "features/ad_rewards/PopupChooseReward.h"
#include "features/ad_rewards/WatchAdRewardUtils.h"
#include "shop/offers/OfferMgr.h"
#include "shop/store/PopupShop.h"
#include "support/Friends.h"
#include "support/StoreOffers.h"
#include "walks/ScreenWalk.h"

WALK(Offers, "PopupOffer", "PopupOfferLoginFb", "PopupChooseReward", "PopupWatchAdReward") {
    save->level = 8;
    Friends::Join();
    OpenTheStore();
    Visit("Home", "PopupOffer");
    Open("Close", "SceneHome");
    Finger::Click("FB");
    Glance("PopupOfferLoginFb");
    // The offer is found by the countdown on its label, so this step depends on how much time has
    // passed before it.
    Finger::Click("23h59m");
    Glance("PopupOffer");
    PopupShop::Show(ShopTab::Offer);
    Wait(1);
    EXPECT_TRUE(Finger::IsShown("ShopOfferItem"));
    Glance("PopupShop");
    OfferMgr::TriggerEventOffer(1);
    Glance("PopupOffer");

    PopupChooseReward::getInstance()->Show("campaign", {.gold = 1200, .ruby = 5, .exp = 340, .stamina = 10},
                                           {.gold = 600, .revive = 1}, kNothing);
    Glance("PopupChooseReward");
    WatchAdRewardUtils::AskWatchAdReward("shop", {.gold = 600, .ruby = 2}, kNothing);
    Glance("PopupWatchAdReward");
}
