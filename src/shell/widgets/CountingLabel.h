#pragma once
#include <functional>

#include "engine/ui/UI.h"

// A number that counts up or down to its new value.
class CountingLabel : public Component {
    COMPONENT(CountingLabel)
public:
    void SetValue(int value);
    void CountTo(int target, float seconds, std::function<void()> onFinish = nullptr); // in place of a running count

private:
    Routine Count(float totalCountTime);
    void Show(int value);

    float stepTime = 0.1f;
    Ref<Label> lbCount; // else the one on its own object
    int targetValue = 0;
    double countValue = 0;
    std::function<void()> onCountFinish;
};
