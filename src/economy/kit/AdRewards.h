#pragma once
#include "backend/api/BaseResponse.h"

namespace OfflineLogic {
BaseRewardResponse ReceiveInterReward(const OfferData& offer, const Text& location); // after a full-screen ad
}
