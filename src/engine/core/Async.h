#pragma once
#include <memory>
#include <optional>

#include "engine/core/Component.h"
#include "engine/core/Time.h"

// A result that somebody will deliver, on the main thread. Routines wait for it:
//
//     Completion<bool> answer;
//     Http::Send(request, [answer](auto& r) { answer.Set(r.IsOk()); });
//     co_await answer.Within(3);   // seconds of real time, counted by frames; 0: as long as it takes
//     if (!answer.IsDone()) ...    // timed out
//
// The first of several: co_await [&] { return answer.IsDone() || cancelled.IsDone(); };
template <class T>
class Completion {
public:
    void Set(T value) const { // the first one counts
        if (!*m_Value) *m_Value = std::move(value);
    }
    bool IsDone() const { return m_Value->has_value(); }
    const T& Get() const { return m_Value->value(); }
    Wait Within(double realSeconds = 0) const& {
        return {.what = Wait::For::Condition,
                .until = realSeconds > 0 ? Time::RealNow() + realSeconds : 0,
                .test = [](void* value) { return static_cast<std::optional<T>*>(value)->has_value(); },
                .tested = m_Value.get()};
    }
    Wait Within(double = 0) const&& = delete; // the routine's own copy keeps the result alive

private:
    std::shared_ptr<std::optional<T>> m_Value = std::make_shared<std::optional<T>>();
};
