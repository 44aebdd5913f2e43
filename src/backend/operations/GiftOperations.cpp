#include "backend/operations/GiftOperations.h"

#include "backend/operations/NotBuilt.h"
#include "data/state/PlayerToken.h"
#include "economy/kit/AdRewards.h"

namespace APIHelper {

static void ChangeNameOfAccount(const Text& name, const ResponseCallback<ChangeNameResponse>& onFinish) {
    if (!GetPlayerToken().empty()) NotBuilt<void>(name, onFinish);
}

COMPUTED_BY(ClaimDailyGift, NotBuilt)
COMPUTED_BY(ReceiveMailReward, NotBuilt)
COMPUTED_BY(RedeemGiftCode, NotBuilt)
COMPUTED_BY(ChangeName, ChangeNameOfAccount)
COMPUTED_BY(WatchAdReward, OfflineLogic::WatchAdReward)
COMPUTED_BY(WatchAdsRuby, NotBuilt)
COMPUTED_BY(ReceiveInterReward, OfflineLogic::ReceiveInterReward)

}
