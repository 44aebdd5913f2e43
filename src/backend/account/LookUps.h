#pragma once
#include "backend/api/BaseResponse.h"

struct GetGiftCodeData {
    std::optional<OfferData> rewards;
};
using V2_GetGiftCodeResponse = ResponseWith<GetGiftCodeData>;

struct CheckNameData {
    Text name;
};
using V2_CheckNameResponse = ResponseWith<CheckNameData>;

// What an action must ask the backend before it can be computed here.
namespace LookUps {
void V2_GetGiftCode(const Text& token, const Text& name_code, const ResponseCallback<V2_GetGiftCodeResponse>& callback);
void V2_CheckName(const Text& token, const Text& name, const ResponseCallback<V2_CheckNameResponse>& callback);
}
