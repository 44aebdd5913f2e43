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

// The same in frames of one length, so that a run doesn't depend on the machine's speed: each leaves other threads the
// time to finish what they do.
template <class F>
bool AwaitEvenly(World& world, double frame, F&& condition, double seconds = 10) {
    constexpr auto kPatience = std::chrono::milliseconds(20);
    for (auto left = std::chrono::duration<double>(seconds); !condition(); left -= kPatience) {
        if (left.count() <= 0) return false;
        std::this_thread::sleep_for(kPatience);
        world.Frame(frame);
    }
    return true;
}
