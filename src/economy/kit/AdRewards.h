#pragma once
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
BaseRewardResponse ReceiveInterReward(const OfferData& offer, const Text& location); // after a full-screen ad
// On top of a result. It counts among the day's bonuses of the location, unless that is empty.
WatchAdRewardResponse WatchAdReward(const Text& location, const OfferData& bonus);
}
