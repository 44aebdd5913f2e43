/*
 * Stands between the game and one exchangeable ad network. Requests go to the network through Try
 * and Tell, which turn a missing or throwing network into false. A show stores its callback in a
 * slot, one for videos and one for interstitials; the network's later report is moved to the main
 * thread, where Answer empties the slot and calls it. The network, the slots and the banner flag
 * live in the world, while the reward flag is a global that the network's thread may write.
 */
#include "services/ads/AdMediationMgr.h"

#include <atomic>

#include "engine/core/World.h"
#include "framework/objects/CallFuncDelay.h"
#include "services/ads/PopupAd.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/BuildConfigs.h"

namespace {

constexpr int IRS_MEDIATION = 1;
constexpr float kRewardMayFollow = 0.3f; // seconds after a video was closed

struct Ads {
    std::shared_ptr<AdNetwork> network;
    AdMediationMgr::Finish onVideoFinish, onInterstitialFinish;
    bool bannerLoaded = false;
};
Ads& State() { return World::Get().Module<Ads>(); }
// Atomic because the network may write it from its own thread while the main thread reads it for
// the answer.
std::atomic<bool> s_IsRewarded; // never reset: each video sets it first

// A network that throws has no ad. What it threw is logged.
template <class F>
bool Try(const F& ask) {
    // A copy of the pointer, so the network outlives the call even if SetNetwork replaces it
    // meanwhile.
    const auto network = State().network;
    if (!network) return false;
    try {
        return ask(*network);
    } catch (const std::exception& e) {
        Log::Error("The ad network fails: " + std::string(e.what()));
        return false;
    }
}
// For methods without a result: true means that there was a network and it didn't throw, not that
// the ad appeared.
template <class Method, class... Arguments>
bool Tell(Method method, const Arguments&... arguments) {
    return Try([&](AdNetwork& network) {
        (network.*method)(arguments...);
        return true;
    });
}

void Answer(AdMediationMgr::Finish Ads::*callback, bool result) {
    // The slot is emptied before the call, so a callback may start the next show without its new
    // entry being wiped, and a second report for the same ad finds nothing to answer.
    const AdMediationMgr::Finish finish = std::exchange(State().*callback, nullptr);
    if (finish) finish(result);
}

bool Show(bool isReady, void (AdNetwork::*show)(), AdMediationMgr::Finish Ads::*slot,
          const AdMediationMgr::Finish& callback) {
    // Stored before the network is told, as its report may come at any time after that. A callback
    // still waiting in the slot is replaced and not called.
    State().*slot = callback;
    if (isReady && Tell(show)) return true;
    // Not ready, or the network threw: the callback hears false before this function returns.
    Answer(slot, false);
    return false;
}

// Starts the network, and tells it when the game is put aside.
class IronSrcMediation : public SingletonObject<IronSrcMediation> {
    COMPONENT(IronSrcMediation)
public:
    void LoadAds() {
        // The exchange returns the old value, so only the first call gets past this line.
        if (std::exchange(isInit, true)) return;
        const BuildConfigs* build = BuildConfigs::NullableInstance();
        Tell(&AdNetwork::Init, build ? build->IronSrcKey : Text(""));
        Tell(&AdNetwork::LoadInterstitial);
    }

protected:
    void OnApplicationPause(bool isPaused) override { Tell(&AdNetwork::OnApplicationPause, isPaused); }

private:
    bool isInit = false;
};
REFLECT_COMPONENT(IronSrcMediation, Component, FIELDS(), METHODS())

}

namespace AdMediationMgr {

void InitAds() {
    // A network set beforehand stays; it has to be there before LoadAds, which tells it to start
    // only once.
    if (!State().network) SetNetwork(PopupAd::MakeNetwork());
    IronSrcMediation::getInstance()->LoadAds();
}
void SetNetwork(std::shared_ptr<AdNetwork> network) { State().network = std::move(network); }

int GetMediationType() { return IRS_MEDIATION; }
bool IsReadyVideo() {
    return Try([](AdNetwork& network) { return network.IsReadyVideo(); });
}
bool IsReadyInterstitial() {
    const bool isReady = Try([](AdNetwork& network) { return network.IsReadyInterstitial(); });
    // Asking has a side effect: a miss starts a load, so a later call may find one.
    // CheckReloadInterstitial relies on it.
    if (!isReady) Tell(&AdNetwork::LoadInterstitial);
    return isReady;
}
void CheckReloadRewardVideo() {
    if (!IsReadyVideo()) Tell(&AdNetwork::LoadVideo);
}
void CheckReloadInterstitial() { IsReadyInterstitial(); }

bool ShowMdRewardVideo(const Text& /*place*/, const Finish& callback) {
    return Show(IsReadyVideo(), &AdNetwork::ShowVideo, &Ads::onVideoFinish, callback);
}
bool ShowMdInterstitial(const Text& /*place*/, const Finish& callback) {
    return Show(IsReadyInterstitial(), &AdNetwork::ShowInterstitial, &Ads::onInterstitialFinish, callback);
}

bool ShouldShowBanner() { return SHOW_BANNER; }
bool CanShowBanner() { return State().bannerLoaded; }
bool ShowBanner() {
    if (SHOW_BANNER && CanShowBanner()) return Tell(&AdNetwork::ShowBanner);
    // With banners allowed but none loaded, this call only starts the load; a later call can show
    // it. With banners off, it hides what may be there.
    SHOW_BANNER ? ReloadBanner() : HideBannerAll();
    return false;
}
void ReloadBanner() { Tell(&AdNetwork::LoadBanner); }
void HideBannerAll() { Tell(&AdNetwork::HideBanner); }
void DestroyBanner() {
    // Cleared so that the next ShowBanner loads a new one instead of showing the destroyed one.
    State().bannerLoaded = false;
    Tell(&AdNetwork::DestroyBanner);
}

// Set at once, not through the main thread, so that the reset can't land after the reward that
// follows it.
void OnVideoOpened() { s_IsRewarded = false; }
void OnVideoRewarded() { s_IsRewarded = true; }
void OnVideoClosed() {
    RunOnMainThread([] {
        // The flag is read when the delay ends, not at the closing: closed at 10.0 s and rewarded
        // at 10.2 s, the callback hears true at 10.3 s. Real time keeps a stopped game clock from
        // holding the answer back.
        CallFuncDelay::CallFunc(kRewardMayFollow, /*isRealTime*/ true,
                                [] { Answer(&Ads::onVideoFinish, s_IsRewarded); });
    });
}
void OnVideoFailed() {
    RunOnMainThread([] { Answer(&Ads::onVideoFinish, false); });
}
void OnInterstitialClosed() {
    RunOnMainThread([] {
        // Answers first, then loads the next ad in advance for a later show.
        Answer(&Ads::onInterstitialFinish, true);
        Tell(&AdNetwork::LoadInterstitial);
    });
}
void OnInterstitialFailed() {
    RunOnMainThread([] { Answer(&Ads::onInterstitialFinish, false); });
}
void OnBannerLoaded() {
    RunOnMainThread([] { State().bannerLoaded = true; });
}
void OnBannerLoadFailed() {
    RunOnMainThread([] { State().bannerLoaded = false; });
}
void OnImpression(const AdImpression& impression) {
    // Captured by copy, since the caller's object may be gone when the main thread gets to it.
    // Unknown revenue is sent as an empty node, which keeps it apart from a real 0.
    RunOnMainThread([impression] {
        HMGameLog::LogEvent("ad_impression",
                            {{"ad_platform", "ironSource"},
                             {"ad_source", impression.adNetwork},
                             {"ad_unit_name", impression.instanceName},
                             {"ad_format", impression.adUnit},
                             {"currency", "USD"},
                             {"value", impression.revenue ? json::Node(*impression.revenue) : json::Node()}});
    });
}

}
