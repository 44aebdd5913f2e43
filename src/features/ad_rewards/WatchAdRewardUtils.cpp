/*
 * Works out what bonus a video may add to a result, and leads the player from the question to the
 * granted bonus. CheckReward turns the earned amounts into a bonus by the rule of the place, or
 * into none. AskWatchAdReward takes such a bonus, asks through PopupWatchAdReward, and after a yes
 * has the backend grant it and shows what came back. Its callback hears true only at the end of
 * that path.
 */
#include "features/ad_rewards/WatchAdRewardUtils.h"

#include "backend/api/ErrorMgr.h"
#include "backend/operations/GiftOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Shop.h"
#include "engine/core/Notifications.h"
#include "engine/core/Random.h"
#include "engine/values/Number.h"
#include "features/ad_rewards/PopupWatchAdReward.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"

namespace WatchAdRewardUtils {

namespace {

using Finish = std::function<void(bool)>;

std::string DailyCountKey(const Text& location) { return GamePlayerPrefs::PREF_WATCH_ADS_COUNT + location; }

bool IsOffered(const DBWatchAdReward& rule) {
    const auto save = DBHelper::GetGameData();
    if (!rule.enable || !rule.data || !save || save->level < rule.level) return false;
    // With max_time 3, stored counts of 0 to 2 pass and 3 is refused.
    if (GamePlayerPrefs::GetInt(DailyCountKey(rule.location)) >= rule.data->max_time) return false;
    const int cycle = rule.data->cycle; // holds nothing back as long as nobody advances the counter below
    // A cycle of 0 or less ends the test here, so there is no division by zero. With cycle 3, the
    // counts 0, 3 and 6 pass.
    return cycle <= 0 || GamePlayerPrefs::GetInt("watch_ads_count_" + rule.location) % cycle <= 0;
}

// In the tables' own precision: a tenth of 250 is 25, and no trifle more that would be rounded up.
float Share(int amount, float factor) { return static_cast<float>(amount) * factor; }

void CheckGetAdReward(const Text& location, const OfferData& bonus, const Finish& onFinish) {
    PopupLoading::Show("Loading...");
    // Captures by value, as the arguments may be gone when the answer arrives.
    APIHelper::WatchAdReward(location, bonus, [=](bool ok, int, const WatchAdRewardResponse* answer) {
        PopupLoading::Hide();
        if (!ok || !answer) {
            onFinish(false);
            return ErrorMgr::ShowError(answer);
        }
        HMGameLog::LogWatchAdReward(location, bonus.gold, bonus.ruby);
        Notifications::Post(GameEvent::UPDATE_MONEY);
        // The caller is told from the reward display's callback, not as soon as the backend
        // agrees.
        RewardShower(answer->data, /*disableGoToChest*/ true).ShowReward([onFinish](bool) { onFinish(true); });
    });
}

}

std::optional<OfferData> CheckReward(const Text& location, const Earned& earned) {
    const auto rule = DBHelper::GetWatchAdReward(location);
    if (!rule || !IsOffered(*rule)) return std::nullopt;
    const WatchRewardData& shares = *rule->data;
    OfferData bonus;
    // The minimum lifts small shares: 250 gold at 0.1 gives 25, which a min_gold of 30 raises to
    // 30. Below min_require there is no gold at all, not even the minimum.
    if (earned.gold >= shares.min_require)
        bonus.gold = std::max(ToInt(std::ceil(Share(earned.gold, shares.gold_percent))), shares.min_gold);
    // Rounded up, so a single ruby at 0.1 still gives 1, while none gives 0.
    bonus.ruby = ToInt(std::ceil(Share(earned.ruby, shares.ruby_percent)));
    if (shares.shard_num > 0 && !earned.shards.empty()) {
        // Only the hero comes from the drawn row; the number of shards comes from the rule.
        const auto& drawn = earned.shards[Random::Range(0, earned.shards.Count())];
        bonus.shards.Add({.id_shard = drawn->hero_ref_id, .num_shard = shares.shard_num});
    }
    if (!earned.chests.empty()) {
        const auto& last = earned.chests[earned.chests.Count() - 1];
        bonus.chests.Add({.data = last->data, .chest_type = last->chest_type, .chest_ref_id = last->chest_ref_id});
    }
    // Tokens are rounded down, unlike gold and ruby: 9 at 0.1 give 0.
    if (earned.arenaTokens > 0 && rule->type == "arena")
        bonus.arena_token = ToInt(std::floor(Share(earned.arenaTokens, shares.arena_token_percent)));
    return bonus.CountItems() > 0 ? std::optional(bonus) : std::nullopt;
}

void ShowVideo(const Text& location, const Finish& onAnswer) {
    AdUtils::ShowRewardedVideo("watch_ad_reward", onAnswer, {{"location", location}});
}

void AskWatchAdReward(const Text& location, const OfferData& bonus, const Finish& onFinish) {
    HMGameLog::LogAskWatchAdReward(location, bonus.gold, bonus.ruby);
    // A yes from the popup means that the video was earned, not that the bonus was granted; a
    // refusal by the backend still ends in false.
    PopupWatchAdReward::getInstance()->Show(location, bonus, [=](bool isWatched) {
        if (!isWatched) {
            HMGameLog::LogAskWatchAdCancel(location, bonus.gold, bonus.ruby);
            return onFinish(false);
        }
        HMGameLog::LogAskWatchAdOk(location, bonus.gold, bonus.ruby);
        CheckGetAdReward(location, bonus, onFinish);
    });
}

}
