/*
 * Each entry holds its own remaining time, and Pass takes off the game time gone since its last
 * call; adding and Update begin with it, while Has and SecondsToNextEnd read what the last Pass
 * left.
 */
#include "heroes/body/SpeedBuffs.h"

#include "engine/core/Time.h"

namespace {
constexpr float kOver = 1e-3f; // seconds; game time isn't exact
}

void SpeedBuffs::Pass() {
    const auto passed = static_cast<float>(Time::Now() - m_PassedAt);
    m_PassedAt = Time::Now();
    for (SpeedBuff& buff : m_All) buff.m_CurrentTime -= passed;
    std::erase_if(m_All, [](const SpeedBuff& buff) { return buff.m_CurrentTime <= kOver; });
}

void SpeedBuffs::Add(const SpeedBuff& buff) {
    // Before the push, or the newcomer would pay for time before it: with the last Pass at 10 s, a
    // buff added at 12 s would lose 2 s at the next one.
    Pass();
    m_All.push_back(buff);
    m_All.back().m_CurrentTime = buff.m_Duration;
}

void SpeedBuffs::AddOrRenew(const SpeedBuff& buff) {
    Pass();
    for (SpeedBuff& old : m_All)
        if (old.m_NameCode == buff.m_NameCode) {
            old.m_CurrentTime = buff.m_Duration;
            return;
        }
    Add(buff);
}

float SpeedBuffs::Update() {
    Pass();
    float sum = 0;
    for (const SpeedBuff& buff : m_All) sum += buff.m_SpeedBuff;
    return sum;
}

bool SpeedBuffs::Has(const Text& nameCode) const {
    return std::ranges::any_of(m_All, [&](const SpeedBuff& buff) { return buff.m_NameCode == nameCode; });
}

float SpeedBuffs::SecondsToNextEnd() const {
    // Pass keeps only what has more than 0.001 s left, so 0 can stand for none found yet.
    float next = 0;
    for (const SpeedBuff& buff : m_All)
        if (next == 0 || buff.m_CurrentTime < next) next = buff.m_CurrentTime;
    return next;
}
