/*
 * Offers the profile's operations: three return their response directly, two report through
 * onFinish.
 */
#pragma once
#include "backend/records/FeatureResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/records/TextConfig.h"

namespace OfflineLogic {
V2_MailReceiveRewardResponse ReceiveMailReward(const Row<DBMail>& mail); // once for each mail
WatchAdsRubyResponse WatchAdsRuby(int ruby);
BaseResponse WearMedal(int medalId);

// These two ask the backend first.
void RedeemGiftCode(const Text& name_code, const ResponseCallback<RedeemGiftCodeResponse>& onFinish);
// Despite its name, it also renames the player and charges for it once the check succeeds.
void CheckName(const Text& token, const Text& name, const ResponseCallback<ChangeNameResponse>& onFinish);
}
