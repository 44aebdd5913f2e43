#pragma once
#include "backend/api/BaseResponse.h"
#include "backend/api/ErrorCode.h"
#include "data/state/Marks.h"
#include "engine/core/Log.h"

// An action of the player that this device computes itself, called as if a backend did it: the arguments, then who is
// told. The callback runs before the call returns. An error, which has undone the action, is answered too.
template <class Signature>
class LocalOperation;

template <class Response, class... Arguments>
class LocalOperation<Response(Arguments...)> {
public:
    using Compute = Response (*)(Arguments...);

    constexpr LocalOperation(Compute compute) : m_Compute(compute) {}

    void operator()(Arguments... arguments, const ResponseCallback<Response>& onFinish = nullptr) const {
        const Response response = Computed(arguments...);
        if (onFinish) onFinish(response.success > 0, response.error_code, &response);
    }

private:
    Response Computed(Arguments... arguments) const {
        try {
            const Response response = m_Compute(arguments...);
            Marks::Settle();
            return response;
        } catch (const std::exception& error) {
            Log::Caught("action of the player", error.what());
            Response failed;
            failed.error_code = ErrorCode::kLocalFailure;
            return failed;
        }
    }

    Compute m_Compute;
};

// One that tells the caller itself, maybe later.
template <class Signature>
class LaterOperation;

template <class Response, class... Arguments>
class LaterOperation<Response(Arguments...)> {
public:
    using Start = void (*)(Arguments..., const ResponseCallback<Response>&);

    constexpr LaterOperation(Start start) : m_Start(start) {}
    void operator()(Arguments... arguments, const ResponseCallback<Response>& onFinish = nullptr) const {
        m_Start(arguments..., onFinish);
    }

private:
    Start m_Start;
};

namespace APIHelper {
template <class Signature>
using Local = const LocalOperation<Signature>;
template <class Signature>
using Later = const LaterOperation<Signature>;
}

// Says who computes an operation that a header of operations/ declares.
#define COMPUTED_BY(operation, ...) constinit decltype(operation) operation{__VA_ARGS__};
