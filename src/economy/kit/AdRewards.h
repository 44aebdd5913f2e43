#pragma once
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
BaseRewardResponse ReceiveInterReward(const OfferData& offer, const Text& location); // after a full-screen ad
WatchAdRewardResponse WatchAdReward(const Text& location, const OfferData& bonus);   // on top of a result
}
