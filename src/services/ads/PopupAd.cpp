/*
 * Plays the part of an ad network with a panel that counts down. OwnAds takes the requests of
 * AdMediationMgr and opens the panel, and the panel reports opening, reward and closing back to
 * it. Video and interstitial share the one panel, so neither is ready while it is active.
 */
#include "services/ads/PopupAd.h"

#include "engine/templates/Templates.h"
#include "services/ads/BannerAd.h"

REFLECT_COMPONENT(PopupAd, PopupBase, FIELDS(m_LbTime, m_BtnSkip, m_BtnClose), METHODS(ClickSkip, ClickClose))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupAd>, Templates::Frame::Overlay, 950);

namespace {

constexpr int kVideoSeconds = 5, kInterstitialSeconds = 2;

// One at a time: a second ad would take the panel, and nobody would hear how the first one ended.
bool IsPanelFree() { return !PopupAd::Existing() || !PopupAd::Existing()->GetObject()->IsActive(); }

struct OwnAds : AdNetwork {
    void OnApplicationPause(bool isPaused) override {
        // The countdown waits while this is set, so time spent outside the game doesn't earn a
        // reward.
        if (PopupAd* panel = PopupAd::Existing()) panel->m_IsPutAside = isPaused;
    }
    bool IsReadyVideo() override { return IsPanelFree(); }
    void LoadVideo() override {}
    void ShowVideo() override { PopupAd::getInstance()->ShowAd(true); }
    bool IsReadyInterstitial() override { return IsPanelFree(); }
    void LoadInterstitial() override {}
    void ShowInterstitial() override { PopupAd::getInstance()->ShowAd(false); }
    void LoadBanner() override { AdMediationMgr::OnBannerLoaded(); }
    void ShowBanner() override { BannerAd::Show(); }
    void HideBanner() override { BannerAd::Hide(); }
    void DestroyBanner() override { BannerAd::Remove(); }
};

}

PopupAd* PopupAd::getInstance() { return SingletonObject::getInstance("Prefabs/UI/Common/PopupAd", "PopupAd"); }
std::shared_ptr<AdNetwork> PopupAd::MakeNetwork() { return std::make_shared<OwnAds>(); }

void PopupAd::ShowAd(bool isVideo) {
    m_IsVideo = isVideo;
    if (isVideo) AdMediationMgr::OnVideoOpened();
    AdMediationMgr::OnImpression({"local", "PopupAd", isVideo ? "rewarded_video" : "interstitial"});
    Show();
    m_BtnSkip->SetActive(isVideo);
    m_BtnClose->SetActive(false);
    // A countdown still running from an earlier ad would write to the same label and could report
    // a reward for this one.
    StopAllRoutines();
    StartRoutine(ICountDown(isVideo ? kVideoSeconds : kInterstitialSeconds));
}

Routine PopupAd::ICountDown(int seconds) {
    for (; seconds > 0; seconds--) {
        m_LbTime->SetText(std::to_string(seconds));
        co_await RealSeconds(1);
        while (m_IsPutAside) co_await NextFrame();
    }
    m_LbTime->SetText("");
    m_BtnSkip->SetActive(false);
    m_BtnClose->SetActive(true);
    // The reward is reported when the countdown ends, before the player closes the panel. Skipping
    // ends the ad earlier, so this line isn't reached in time.
    if (m_IsVideo) AdMediationMgr::OnVideoRewarded();
}

void PopupAd::ClickSkip() { End(); }
void PopupAd::ClickClose() { End(); }

void PopupAd::End() {
    // Hidden before the end is reported, so that a listener that asks for the next ad at once
    // finds the panel free.
    Hide();
    m_IsVideo ? AdMediationMgr::OnVideoClosed() : AdMediationMgr::OnInterstitialClosed();
}
