#pragma once
#include <functional>

#include "engine/values/Text.h"

// Rewarded videos and full-screen ads. This build has no network of advertisers, so there never is one.
namespace AdMediationMgr {
inline void InitAds() {}
inline void CheckReloadInterstitial() {}
inline void CheckReloadRewardVideo() {}
// False when none can be shown; else the callback tells whether it was watched to its end.
inline bool ShowMdRewardVideo(const Text& /*placement*/, const std::function<void(bool)>& /*onEnd*/) { return false; }
}
