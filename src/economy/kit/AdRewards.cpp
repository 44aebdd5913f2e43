/*
 * Grants the bundle that follows an ad. Each action opens its Transaction before it reads the save
 * and commits it together with the answer, so the reward, its tasks and the ad count belong to one
 * unit. GiveReward does the actual giving for both.
 */
#include "economy/kit/AdRewards.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/state/Marks.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "engine/values/Number.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/GameTracking.h"
#include "services/analytics/HMGameLog.h"

namespace OfflineLogic {

BaseRewardResponse ReceiveInterReward(const OfferData& offer, const Text& location) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const BaseRewardData reward = GiveReward(offer, save, "inter_reward");
    HMGameLog::LogEvent(HMGameLogCode::receive_inter_reward, {{"location", location}});
    return all.Commit(Done<BaseRewardResponse>(reward));
}

WatchAdRewardResponse WatchAdReward(const Text& location, const OfferData& bonus) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    GameTracking::TrackAds(*save);
    // Without a location the bonus is still given, but not counted: the key would be the bare
    // prefix, shared by all such ads.
    if (!location.empty()) {
        const std::string count = GamePlayerPrefs::PREF_WATCH_ADS_COUNT + location;
        Marks::Set(count, std::to_string(AddHeld(GamePlayerPrefs::GetInt(count), 1)));
    }
    return all.Commit(Done<WatchAdRewardResponse>({GiveReward(bonus, save, "watch_ad_reward")}));
}

}
