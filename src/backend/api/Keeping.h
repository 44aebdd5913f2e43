#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/api/ErrorCode.h"
#include "engine/core/World.h"

namespace APIHelper {

// Passes an answer on once it is kept. A success that lacks what it promises, or that can't be kept, counts as none.
template <class Response>
ResponseCallback<Response> Keeping(ResponseCallback<Response> callback, std::function<bool(const Response&)> keep) {
    return [=](bool ok, int errorCode, const Response* response) {
        bool isKept = false;
        World::Guard("answer of the backend", [&] { isKept = ok && keep(*response); });
        if (!callback) return;
        if (ok && !isKept) return callback(false, ErrorCode::kNoAnswer, nullptr);
        callback(ok, errorCode, response);
    };
}

}
