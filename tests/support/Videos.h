/*
 * Takes the place of the ad network: a video counts as opened as soon as it is asked for and stays
 * so until the test calls End, while interstitials are never ready.
 */
#pragma once
#include "engine/core/World.h"
#include "services/ads/AdMediationMgr.h"

// Starts a video whenever it has one; the test ends it.
struct Videos : AdNetwork {
    bool hasOne = true;

    bool IsReadyVideo() override { return hasOne; }
    void LoadVideo() override {}
    void ShowVideo() override { AdMediationMgr::OnVideoOpened(); }
    bool IsReadyInterstitial() override { return false; }
    void LoadInterstitial() override {}
    void ShowInterstitial() override {}

    static std::shared_ptr<Videos> Offer() {
        const auto videos = std::make_shared<Videos>();
        AdMediationMgr::SetNetwork(videos);
        return videos;
    }
    static void End(bool isWatched) {
        // The reward is told before the closing; a video broken off only closes.
        if (isWatched) AdMediationMgr::OnVideoRewarded();
        AdMediationMgr::OnVideoClosed();
        World::Get().Run(0.6);
    }
};
