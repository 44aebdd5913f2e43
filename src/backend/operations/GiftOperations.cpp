/*
 * Ties the operations for gifts, mail, the name, medals and ad rewards to OfflineLogic, with a
 * wrapper that adds the token to a change of name.
 */
#include "backend/operations/GiftOperations.h"

#include "data/state/PlayerToken.h"
#include "economy/kit/AdRewards.h"
#include "economy/profile/ProfileActions.h"
#include "economy/tasks/DailyGift.h"

namespace APIHelper {

static void ChangeNameOfAccount(const Text& name, const ResponseCallback<ChangeNameResponse>& onFinish) {
    // With an empty token neither CheckName nor onFinish is called, so a caller mustn't wait for
    // the callback.
    if (!GetPlayerToken().empty()) OfflineLogic::CheckName(GetPlayerToken(), name, onFinish);
}

COMPUTED_BY(ClaimDailyGift, OfflineLogic::ClaimDailyGift)
COMPUTED_BY(ReceiveMailReward, OfflineLogic::ReceiveMailReward)
COMPUTED_BY(RedeemGiftCode, OfflineLogic::RedeemGiftCode)
COMPUTED_BY(ChangeName, ChangeNameOfAccount)
COMPUTED_BY(WearMedal, OfflineLogic::WearMedal)
COMPUTED_BY(WatchAdReward, OfflineLogic::WatchAdReward)
COMPUTED_BY(WatchAdsRuby, OfflineLogic::WatchAdsRuby)
COMPUTED_BY(ReceiveInterReward, OfflineLogic::ReceiveInterReward)

}
