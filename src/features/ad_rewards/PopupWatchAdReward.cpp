/*
 * Presents a bonus and asks whether to watch a video for it, then passes a single yes or no to the
 * caller's callback. The close button appears only after a configured wait, and a tap beside the
 * panel obeys the same wait. Granting the bonus is left to the caller.
 */
#include "features/ad_rewards/PopupWatchAdReward.h"

#include "features/ad_rewards/WatchAdRewardUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/remote/AdKeys.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupWatchAdReward, PopupBase, FIELDS(listRewardHolder, buttonX, m_Panel),
                  METHODS(ClickAd, ClickHide))

void PopupWatchAdReward::Show(const Text& place, const OfferData& bonus, Next next) {
    location = place;
    m_Next = std::move(next);
    AdMediationMgr::CheckReloadRewardVideo();
    Show();
    OfferMgr::Show(bonus, *listRewardHolder);
    // A wait left from an earlier Show would bring the button back too early for this one.
    StopAllRoutines();
    StartRoutine(EnableClose());
}

Routine PopupWatchAdReward::EnableClose() {
    buttonX->SetActive(false);
    co_await RealSeconds(GetRemoteConfigFloat(MyFirebase::AD_CLOSE_WAIT));
    buttonX->SetActive(true);
}

void PopupWatchAdReward::ClickAd() {
    const auto close = [this](bool isEarned) { Answer(isEarned); };
    WatchAdRewardUtils::ShowVideo(location, AdUtils::OnceDecided(this, close));
}

void PopupWatchAdReward::OnPointerClick(const PointerEvent& e) {
    if (!m_Panel->ContainsPoint(e.position)) ClickOutside();
}

void PopupWatchAdReward::ClickOutside() {
    // The button's visibility is the only sign that the wait is over.
    if (buttonX->IsActive()) ClickHide();
}

void PopupWatchAdReward::Answer(bool isWatched) {
    const Next next = std::exchange(m_Next, nullptr);
    Hide();
    if (next) next(isWatched);
}
