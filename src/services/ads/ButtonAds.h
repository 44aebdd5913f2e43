#pragma once
#include "engine/ui/UI.h"

// On every button that offers a video: open, or locked with the time until the next one.
class ButtonAds : public Component {
    COMPONENT(ButtonAds)
public:
    Ref<Button> m_AdBtn;
    Ref<Label> m_TxtShow, m_TxtTime;
    bool CHECK_TIME_BETWEEN_AD = false;
    bool AUTO_UPDATE_AWAKE = true; // whenever it is enabled

    void UpdateUI();
    void CheckAdsTime();
    void ShowActiveBtn(bool isActive, int lockTime); // seconds

protected:
    void OnEnable() override;
};
