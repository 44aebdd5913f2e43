/*
 * Runs one routine that moves a fractional count towards its target at fixed ticks. A new value or
 * count stops the old routine, whose callback then never runs.
 */
#include "shell/widgets/CountingLabel.h"

REFLECT_COMPONENT(CountingLabel, Component, FIELDS(stepTime, lbCount), METHODS())

static constexpr float kShortestCount = 0.1f;

void CountingLabel::SetValue(int value) {
    StopAllRoutines();
    countValue = targetValue = value;
    Show(value);
}

void CountingLabel::CountTo(int target, float seconds, std::function<void()> onFinish) {
    StopAllRoutines();
    targetValue = target;
    onCountFinish = std::move(onFinish);
    // The minimum keeps the division in Count from being by zero.
    StartRoutine(Count(std::max(seconds, kShortestCount)));
}

Routine CountingLabel::Count(float totalCountTime) {
    // From 0 to 100 in 1 second with ticks of 0.1 gives 10 for each tick. The fraction is kept, so
    // small steps add up.
    const double step = (targetValue - countValue) / (totalCountTime / stepTime);
    for (int steps = 1;; steps++) {
        co_await Seconds(stepTime);
        countValue += step;
        const bool isThere = step > 0 ? countValue >= targetValue : countValue <= targetValue;
        // The time limit ends the count even if rounding leaves it just short.
        if (isThere || static_cast<float>(steps) * stepTime >= totalCountTime) break;
        Show(static_cast<int>(countValue));
    }
    countValue = targetValue;
    Show(targetValue);
    // Emptied before the call, so a count begun inside the callback keeps its own.
    if (const auto finish = std::exchange(onCountFinish, nullptr)) finish();
}

void CountingLabel::Show(int value) {
    if (!lbCount) lbCount = GetComponent<Label>();
    lbCount->SetText(std::to_string(value));
}
