#include "services/ads/PopupAd.h"
#include "shell/rewards/PopupInterRewards.h"
#include "walks/ScreenWalk.h"

WALK(Ads, "PopupAd", "PopupInterRewards") {
    Visit("Home", "SceneHome");
    PopupAd::getInstance()->ShowAd(/*isVideo*/ true);
    Glance("PopupAd", 1);
    PopupInterRewards::getInstance()->ShowReward("home", kNothing);
    Glance("PopupInterRewards");
}
