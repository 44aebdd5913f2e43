#pragma once
#include "engine/ui/widgets/Image.h"
#include "framework/objects/Event.h"

// Fills or empties an image over a time of the game; others may also set it by hand.
class CountDownProgress : public Component {
    COMPONENT(CountDownProgress)
public:
    Ref<Image> m_ProgressBar;
    float m_TimeCount = 2;      // seconds
    float currentTimeCount = 0; // counted so far, or left when it shrinks
    bool COUNTING = false;
    bool INCREASE = true;      // grows from 0 to 1, else shrinks
    Event<> OnCountDownFinish; // at each update that finds the count complete
    Event<float> OnCounting;   // with the seconds left

    void SetProgress(float part);
    void StartCountDown(float total, float startPart); // unless it counts; only a shrinking one begins in between
    void UpdateProgress();

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    bool CAN_USE = true; // the count is complete
    bool TINT_COLOR = false;
    Color colorStart, colorEnd;
};
