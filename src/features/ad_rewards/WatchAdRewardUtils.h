#pragma once
#include <functional>

#include "data/records/PlayerInventory.h"
#include "data/records/Rewards.h"

// A bonus on top of a result, for a video. Each place that has results has its row in the tables.
namespace WatchAdRewardUtils {

inline constexpr char WATCH_AD_REWARD_SHOP_LOCATION[] = "shop";
inline constexpr char WATCH_AD_REWARD_DAILY_MISSION[] = "daily_mission";
inline constexpr char WATCH_AD_REWARD_ASSIGNMENT[] = "assignment";
inline constexpr char WATCH_AD_REWARD_CAMPAIGN[] = "campaign";
inline constexpr char WATCH_AD_REWARD_CHALLENGE[] = "challenge";
inline constexpr char WATCH_AD_REWARD_SURVIVAL[] = "survival";
inline constexpr char WATCH_AD_REWARD_STRIKE[] = "strike";
inline constexpr char WATCH_AD_REWARD_ARENA[] = "arena";

// What of a result counts for its bonus.
struct Earned {
    int gold = 0, ruby = 0;
    Rows<DBHeroShard> shards;
    Rows<DBPlayerChest> chests;
    int arenaTokens = 0;
};
std::optional<OfferData> CheckReward(const Text& location, const Earned& earned); // none: there is no bonus

void ShowVideo(const Text& location, const std::function<void(bool isEarned)>& onAnswer);

// Asks, shows the video, grants the bonus and presents it. Only these count against the day's limit.
void AskWatchAdReward(const Text& location, const OfferData& bonus,
                      const std::function<void(bool isGranted)>& onFinish);

}
