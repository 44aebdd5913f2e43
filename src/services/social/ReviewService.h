#pragma once
#include <functional>
#include <memory>

#include "engine/values/Text.h"

// The store's own prompt for a review. This machine has none; tests give one.
struct ReviewService {
    static inline auto& Current = BuildValue(std::shared_ptr<ReviewService>());

    virtual ~ReviewService() = default;
    virtual void RequestTicket(std::function<void(const Text& ticket)> onAnswer) = 0; // empty: refused
    virtual void Launch(const Text& ticket, std::function<void(bool ok)> onEnd) = 0;
};
