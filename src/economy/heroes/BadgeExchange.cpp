/*
 * Trades all badges of the listed hero classes for gold. GoldForBadges works out the amount from
 * the counts, and ConvertHeroBadgeToOffer fixes that amount in the offer before it sets the same
 * counts to zero, so both have to walk the same class list.
 */
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "economy/heroes/HeroActions.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

static constexpr HeroClass kClasses[] = {HeroClass::Tanker, HeroClass::Hitman, HeroClass::Sniper, HeroClass::Assault,
                                         HeroClass::Merc};

int HeroUtils::GoldForBadges() {
    const auto save = DBHelper::GetGameData();
    if (!save || !save->data) return 0;
    double badges = 0;
    for (HeroClass heroClass : kClasses) badges += std::max(save->data->badges.BadgeOfClass(heroClass).m, 0);
    // The badges are summed first and converted once: at a rate of 0.5, 3 and 5 badges give 8 *
    // 0.5 = 4 gold.
    return ToInt(badges * GameConfigManager::getInstance()->CF_CONVERT_HERO_BADGE_TO_GOLD);
}

BaseRewardResponse OfflineLogic::ConvertHeroBadgeToOffer() {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    const OfferData offer{.gold = HeroUtils::GoldForBadges()};
    // A missing save ends here too, because GoldForBadges gives 0 for it; that is why save is used
    // unchecked below.
    if (offer.gold <= 0) return Refusal{ErrorCode::EQUIPMENT_NOT_ENOUGH_BADGE};

    for (HeroClass heroClass : kClasses) save->data->badges.BadgeOfClass(heroClass).m = 0;
    return all.Commit(Done<BaseRewardResponse>(GiveReward(offer, save, "convert_hero_badge")));
}
