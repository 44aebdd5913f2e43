#pragma once
#include "backend/api/BaseResponse.h"
#include "framework/objects/CallFuncDelay.h"

// For an action whose answer is to come some real seconds later. The action itself never waits: the program may end
// meanwhile.
template <class Response>
ResponseCallback<Response> AnswerAfter(float seconds, const ResponseCallback<Response>& onFinish) {
    if (!onFinish) return nullptr;
    return [=](bool ok, int errorCode, const Response* response) {
        CallFuncDelay::CallFunc(seconds, /*isRealTime*/ true,
                                [=, kept = *response] { onFinish(ok, errorCode, &kept); });
    };
}
