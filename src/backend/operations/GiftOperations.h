#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"
#include "backend/records/ShopResponses.h"
#include "data/records/FeatureConfig.h"
#include "data/records/TextConfig.h"

// Gifts, mail, the name and rewards for watching ads.
namespace APIHelper {
// It is the gift of the day on which he asked for it, though a video may have run over midnight.
extern Local<ClaimDailyGiftResponse(const Row<DBDailyGift>& dailyGift, bool isDoubled, const DateTime& askedAt)>
    ClaimDailyGift;
extern Local<V2_MailReceiveRewardResponse(const Row<DBMail>& dbMail)> ReceiveMailReward;
extern Later<RedeemGiftCodeResponse(const Text& name_code)> RedeemGiftCode;
extern Later<ChangeNameResponse(const Text& name)> ChangeName; // silent without an account
extern Local<BaseResponse(int medalId)> WearMedal;
extern Local<WatchAdRewardResponse(const Text& location, const OfferData& data)> WatchAdReward;
extern Local<WatchAdsRubyResponse(int ruby)> WatchAdsRuby;
extern Local<BaseRewardResponse(const OfferData& offer, const Text& location)> ReceiveInterReward;
}
