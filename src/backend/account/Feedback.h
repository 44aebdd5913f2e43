#pragma once
#include "backend/api/BaseResponse.h"

// Who wrote a feedback, and with which build.
struct FeedbackData {
    Text segment;
    int level = 0;
    Text version_code;
    Text platform;
    Text app_version;
};

namespace APIHelper {
// Silent without an account.
void SendFeedback(const Text& content, const FeedbackData& data, const ResponseCallback<BaseResponse>& callback);
}
