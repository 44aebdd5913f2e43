#include "backend/account/Feedback.h"

#include "backend/api/APIService.h"
#include "data/state/PlayerToken.h"
#include "framework/objects/SimpleLog.h"

struct FeedbackBody {
    Text content;
    FeedbackData data;
};

REFLECT(FeedbackData, segment, level, version_code, platform, app_version)
REFLECT(FeedbackBody, content, data)

static constexpr char API_V2_SEND_FEEDBACK[] = "/v2/feedback/add_feedback";

void APIHelper::SendFeedback(const Text& content, const FeedbackData& data,
                             const ResponseCallback<BaseResponse>& callback) {
    const Text token = GetPlayerToken();
    if (token.empty()) return;
    APIService::getInstance()->SendBasePost<BaseResponse>(
        APIService::Url(API_V2_SEND_FEEDBACK, {{"token", token}}), json::ToText(FeedbackBody{content, data}),
        [callback](bool ok, int errorCode, const BaseResponse* response) {
            SimpleLog::Log("SendFeedback result: ", ok, errorCode);
            if (callback) callback(ok, errorCode, response);
        });
}
