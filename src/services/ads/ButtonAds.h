#pragma once
#include "engine/ui/UI.h"

// On every button that offers a video: open, or locked with the time until the next one.
class ButtonAds : public Component {
    COMPONENT(ButtonAds)
public:
    bool CHECK_TIME_BETWEEN_AD = false;

    void UpdateUI();
    void CheckAdsTime();
    void ShowActiveBtn(bool isActive, int lockTime); // seconds

protected:
    void OnEnable() override;

private:
    Ref<Button> m_AdBtn;
    Ref<Label> m_TxtShow, m_TxtTime;
    bool AUTO_UPDATE_AWAKE = true; // whenever it is enabled
};
