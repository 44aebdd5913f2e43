/*
 * Each click asks AdUtils for one ad and hands it a callback, which turns the yes or no into a
 * short toast.
 */
#include "shell/testers/UITestAds.h"

#include "framework/dialogs/Toast.h"
#include "framework/text/FillText.h"
#include "services/ads/AdUtils.h"

REFLECT_COMPONENT(UITestAds, Component, FIELDS(), METHODS(OnClickTestInterstitial, OnClickTestRewardedVideo))

static AdUtils::Answer Telling(const char* message) {
    constexpr float kSeconds = 3;
    // The lambda keeps the bare pointer, not the characters, so the message must outlive the ad,
    // as a string literal does.
    return [message](bool ok) {
        Toast::getInstance()->showToast(MyUtils::FillText(message, {ok ? "True" : "False"}), kSeconds);
    };
}

void UITestAds::OnClickTestInterstitial() {
    AdUtils::TryShowInterstitial("Test", "TestAd_Inter_Success", "TestAd_Inter_Fail", Telling("Interstitial show {0}"));
}

void UITestAds::OnClickTestRewardedVideo() { AdUtils::ShowRewardedVideo("Test", Telling("Rewarded video show {0}")); }
