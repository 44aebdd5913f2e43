/*
 * Groups clicks into rows: each click, even a refused one, moves the end of the row to half a
 * second after it.
 */
#include "shell/widgets/QuickClicks.h"

#include "engine/core/Time.h"

bool QuickClicks::IsFirst() {
    constexpr double kPause = 0.5;
    const double now = Time::RealNow();
    return now >= std::exchange(m_Until, now + kPause);
}

bool QuickClicks::AreFor(const Text& offer) {
    if (IsFirst()) m_Offer = offer;
    return offer == m_Offer;
}
