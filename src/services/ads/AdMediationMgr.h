#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Statics.h"
#include "engine/values/Text.h"

// Where ads come from. Its methods are called on the main thread; it reports through the On... functions below, from
// whatever thread it likes.
struct AdNetwork {
    virtual ~AdNetwork() = default;
    virtual void Init(const Text& /*appKey*/) {}
    virtual void OnApplicationPause(bool /*isPaused*/) {}
    virtual bool IsReadyVideo() = 0;
    virtual void LoadVideo() = 0;
    virtual void ShowVideo() = 0;
    virtual bool IsReadyInterstitial() = 0;
    virtual void LoadInterstitial() = 0;
    virtual void ShowInterstitial() = 0;
    // A strip at the bottom of the screen; not every network has one.
    virtual void LoadBanner() {}
    virtual void ShowBanner() {}
    virtual void HideBanner() {}
    virtual void DestroyBanner() {}
};

// An ad that was seen.
struct AdImpression {
    Text adNetwork, instanceName, adUnit;
    std::optional<double> revenue; // in dollars, where the network knows it
};

// Rewarded videos and full-screen ads. Of each kind only the latest show is answered; one that can't start is answered
// at once.
namespace AdMediationMgr {
using Finish = std::function<void(bool)>;

void InitAds(); // from then on this machine's own ads are shown, unless there is a network already
void SetNetwork(std::shared_ptr<AdNetwork> network); // null: there never is an ad

int GetMediationType();
bool IsReadyVideo();
bool IsReadyInterstitial(); // when there is none, it starts to load one
void CheckReloadRewardVideo();
void CheckReloadInterstitial();
// Both tell whether one started. The callback hears whether the reward was earned, or the ad shown.
bool ShowMdRewardVideo(const Text& place, const Finish& callback);
bool ShowMdInterstitial(const Text& place, const Finish& callback);

// ---- banners
inline bool& SHOW_BANNER = BuildValue(false); // this version has none
bool ShouldShowBanner();
bool CanShowBanner(); // one is loaded
bool ShowBanner();    // tells whether it is shown; when none is loaded, it starts to load one
void ReloadBanner();
void HideBannerAll();
void DestroyBanner();

// ---- what a network reports
void OnVideoOpened();
void OnVideoRewarded(); // may come a moment after the closing
void OnVideoClosed();
void OnVideoFailed();
void OnInterstitialClosed();
void OnInterstitialFailed();
void OnBannerLoaded();
void OnBannerLoadFailed();
void OnImpression(const AdImpression& impression);
}
