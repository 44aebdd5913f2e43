#pragma once
#include <chrono>
#include <thread>

#include "engine/core/World.h"

// For what takes real time, such as the network: frames pass until the condition holds. False when it never did.
template <class F>
bool Await(World& world, F&& condition, double seconds = 10) {
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    for (auto last = start; !condition();) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        const auto now = Clock::now();
        if (std::chrono::duration<double>(now - start).count() > seconds) return false;
        world.Frame(std::chrono::duration<double>(now - last).count());
        last = now;
    }
    return true;
}
