#pragma once
#include <functional>

#include "backend/BaseResponse.h"
#include "data/models/ChestResultData.h"

// A bonus on top of a result, for a video. The game offers none yet.
namespace WatchAdRewardUtils {
inline constexpr char WATCH_AD_REWARD_CAMPAIGN[] = "campaign";
inline std::optional<OfferData> CheckReward(const Text& /*location*/, const ChestResultData& /*result*/) { return {}; }
}

namespace PopupChooseReward {
using Next = std::function<void(bool isWatched, const BaseRewardData& reward)>;
inline void Show(const Text& /*location*/, const BaseRewardData& reward, const OfferData& /*bonus*/, const Next& next) {
    next(false, reward);
}
}
