#include "backend/account/LookUps.h"

#include "backend/api/APIService.h"

REFLECT(GetGiftCodeData, rewards)
REFLECT_DERIVED(V2_GetGiftCodeResponse, BaseResponse, data)
REFLECT(CheckNameData, name)
REFLECT_DERIVED(V2_CheckNameResponse, BaseResponse, data)

static constexpr char API_V2_GET_GIFT_CODE[] = "/v2/giftcode/get_gift_code";
static constexpr char API_V2_CHECK_NAME[] = "/v2/player/check_name";

void LookUps::V2_GetGiftCode(const Text& token, const Text& name_code,
                             const ResponseCallback<V2_GetGiftCodeResponse>& callback) {
    APIService::getInstance()->SendBaseRequest<V2_GetGiftCodeResponse>(
        APIService::Url(API_V2_GET_GIFT_CODE, {{"token", token}, {"name_code", name_code}}), callback);
}

void LookUps::V2_CheckName(const Text& token, const Text& name,
                           const ResponseCallback<V2_CheckNameResponse>& callback) {
    APIService::getInstance()->SendBaseRequest<V2_CheckNameResponse>(
        APIService::Url(API_V2_CHECK_NAME, {{"token", token}, {"name", name}}), callback);
}
