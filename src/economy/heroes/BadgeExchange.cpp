#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "economy/heroes/HeroActions.h"
#include "economy/kit/OfflineLogic.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/GameTracking.h"

namespace {

constexpr HeroClass kClasses[] = {HeroClass::Tanker, HeroClass::Hitman, HeroClass::Sniper, HeroClass::Assault,
                                  HeroClass::Merc};

int GoldForBadges(DBGameData& save) {
    double badges = 0;
    for (HeroClass heroClass : kClasses)
        badges += std::max(GameTracking::CountersOf(save).badges.BadgeOfClass(heroClass).m, 0);
    return ToInt(badges * GameConfigManager::getInstance()->CF_CONVERT_HERO_BADGE_TO_GOLD);
}

BaseRewardData Exchange(const Row<DBGameData>& save) {
    Transaction all;
    const OfferData offer{.gold = GoldForBadges(*save)};
    for (HeroClass heroClass : kClasses) save->data->badges.BadgeOfClass(heroClass).m = 0;
    return all.Commit(OfflineLogic::GiveReward(offer, save, "convert_hero_badge"));
}

}

void OfflineLogic::ConvertHeroBadgeToOffer(const std::function<void(const BaseRewardData&)>& showReward) {
    const auto save = DBHelper::GetGameData();
    if (!save || GoldForBadges(*save) <= 0) return;
    PopupMessage::Show(LanguageUtils::GetLocalizeShort("convert_hero_badge_desc"),
                       LanguageUtils::GetLocalizeShort("convert_hero_badge_title"), "OK", [showReward] {
                           const auto reward = Exchange(DBHelper::GetGameData());
                           if (showReward) showReward(reward);
                       });
}
