#include "features/ad_rewards/PopupWatchAdReward.h"

#include "features/ad_rewards/WatchAdRewardUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/remote/AdKeys.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupWatchAdReward, PopupBase, FIELDS(listRewardHolder, buttonX, panel), METHODS(ClickAd, ClickHide))

void PopupWatchAdReward::Show(const Text& place, const OfferData& bonus, Next next) {
    location = place;
    m_Next = std::move(next);
    AdMediationMgr::CheckReloadRewardVideo();
    Show();
    OfferMgr::Show(bonus, *listRewardHolder);
    StopAllRoutines();
    StartRoutine(EnableClose());
}

Routine PopupWatchAdReward::EnableClose() {
    buttonX->SetActive(false);
    co_await RealSeconds(GetRemoteConfigFloat(MyFirebase::AD_CLOSE_WAIT));
    buttonX->SetActive(true);
}

// While a video is still being looked for, a no isn't the player's: it may yet come, and be watched.
void PopupWatchAdReward::ClickAd() {
    const bool hasVideo = AdMediationMgr::IsReadyVideo();
    WatchAdRewardUtils::ShowVideo(location, [popup = Ref(this), hasVideo](bool isEarned) {
        if (popup && (isEarned || hasVideo)) popup->Answer(isEarned);
    });
}

void PopupWatchAdReward::OnPointerClick(const PointerEvent& e) {
    if (!panel->ContainsPoint(e.position)) ClickOutside();
}

void PopupWatchAdReward::ClickOutside() {
    if (buttonX->IsActive()) ClickHide();
}

void PopupWatchAdReward::Answer(bool isWatched) {
    const Next next = std::exchange(m_Next, nullptr);
    Hide();
    if (next) next(isWatched);
}
