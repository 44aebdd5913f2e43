#pragma once
#include "engine/core/World.h"

// Plays an ad of each kind and tells how it ended.
class UITestAds : public Component {
    COMPONENT(UITestAds)
public:
    void Show(bool isShown) { SetActive(isShown); }

private:
    void OnClickTestInterstitial();
    void OnClickTestRewardedVideo();
};
