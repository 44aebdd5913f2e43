/*
 * Shows a banner, a video ad and an ad reward over Home, removing each before the next so that no
 * picture holds two.
 */
#include "services/ads/BannerAd.h"
#include "services/ads/PopupAd.h"
#include "shell/rewards/PopupInterRewards.h"
#include "walks/ScreenWalk.h"

WALK(Ads, "BannerAd", "PopupAd", "PopupInterRewards") {
    Visit("Home", "SceneHome");
    BannerAd::Show();
    Look("BannerAd");
    BannerAd::Remove();
    PopupAd::getInstance()->ShowAd(/*isVideo*/ true);
    Glance("PopupAd", 1);
    PopupInterRewards::getInstance()->ShowReward("home", kNothing);
    Glance("PopupInterRewards");
}
