#pragma once
#include "backend/api/LocalOperation.h"

namespace APIHelper {

// Stands in for an action that the game doesn't have yet.
template <class Response, class... Arguments>
Response NotBuilt(Arguments... arguments) {
    Log::Error("This action isn't built yet");
    if constexpr (std::is_void_v<Response>) {
        const auto& onFinish = std::get<sizeof...(Arguments) - 1>(std::tie(arguments...));
        if (onFinish) onFinish(false, ErrorCode::kNoAnswer, nullptr);
    } else {
        Response response;
        response.error_code = ErrorCode::kNoAnswer;
        return response;
    }
}

}
