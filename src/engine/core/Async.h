#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Component.h"

// A result that somebody will deliver. Routines wait for it:
//
//     Completion<bool> answer;
//     Http::Send(request, [answer](auto& r) { answer.Set(r.IsOk()); });
//     co_await answer.Within(3);   // real seconds; 0: as long as it takes
//     if (!answer.IsDone()) ...    // timed out
template <class T>
class Completion {
public:
    void Set(T value) const { // the first one counts
        if (!m_State->value) m_State->value = std::move(value);
    }
    bool IsDone() const { return m_State->value.has_value(); }
    const T& Get() const { return m_State->value.value(); }
    Wait Within(double realSeconds = 0) const {
        m_State->deadline = realSeconds > 0 ? Now() + realSeconds : 0;
        return {.what = Wait::For::Condition,
                .test = [](void* s) {
                    auto* state = static_cast<State*>(s);
                    return state->value || (state->deadline > 0 && Now() >= state->deadline);
                },
                .tested = m_State.get()};
    }

private:
    static double Now();
    struct State {
        std::optional<T> value;
        double deadline = 0;
    };
    std::shared_ptr<State> m_State = std::make_shared<State>();
};

namespace Time {
double RealNow();
}
template <class T>
double Completion<T>::Now() {
    return Time::RealNow();
}
