#include "shell/widgets/QuickClicks.h"

#include "engine/core/Time.h"

bool QuickClicks::AreFor(const Text& offer) {
    constexpr double kPause = 0.5;
    const bool isPausing = Time::RealNow() >= m_Until;
    m_Until = Time::RealNow() + kPause;
    if (isPausing) m_Offer = offer;
    return offer == m_Offer;
}
