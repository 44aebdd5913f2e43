#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/records/FeatureConfig.h"
#include "data/records/TextConfig.h"

// Gifts, mail, the name and rewards for watching ads.
namespace APIHelper {
extern Local<ClaimDailyGiftResponse(const Row<DBDailyGift>& dailyGift, bool isDoubled)> ClaimDailyGift;
extern Local<V2_MailReceiveRewardResponse(const Row<DBMail>& dbMail)> ReceiveMailReward;
extern Later<RedeemGiftCodeResponse(const Text& name_code)> RedeemGiftCode;
extern Later<ChangeNameResponse(const Text& name)> ChangeName; // silent without an account
extern Local<BaseResponse(int medalId)> WearMedal;
extern Local<WatchAdRewardResponse(const Text& location, const OfferData& data)> WatchAdReward;
extern Local<WatchAdsRubyResponse(int ruby)> WatchAdsRuby;
extern Local<BaseRewardResponse(const OfferData& offer, const Text& location)> ReceiveInterReward;
}
