/*
 * Carries a timed offer from its opening to one of its outcomes. Open stores the three callbacks
 * and starts the countdown that the derived class supplies; that countdown reads m_TimeCount and
 * IsCounting and finishes through RunOut. Closing outcomes pass through CloseWith, which removes
 * the popup before it calls back. A click on the video sets m_PauseCountDown, and a missing or
 * unfinished video clears it again, so the offer goes on.
 */
#include "ingame/mission/ReviveOffer.h"

#include "data/state/GameDataManager.h"
#include "engine/http/Network.h"
#include "engine/values/EnumName.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/analytics/HMGameLog.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(ReviveOffer, PopupBase, FIELDS(m_LbCoolDown), METHODS(ClickWatchAds, OnReviveSkip))

namespace Codes = HMGameLogCode;

void ReviveOffer::Open(Action onSuccess, Action onFail, Action onSkip, int timeCount) {
    m_OnReviveSuccess = std::move(onSuccess);
    m_OnReviveFail = std::move(onFail);
    m_OnReviveSkip = std::move(onSkip);
    // Set before the first LogAd, which sends this context with its event.
    m_ReviveContext = "save_me" + std::string(EnumName(GameDataManager::getInstance()->m_GameMode));
    SetActive(true);
    LogAd(Codes::show_save_me);
    m_TimeCount = timeCount;
    m_PauseCountDown = false;
    // Ends a countdown left from an earlier Open; two at once would take off two seconds for each
    // one that passes.
    StopAllRoutines();
    StartRoutine(ICountDown());
    AdMediationMgr::CheckReloadRewardVideo();
}

void ReviveOffer::ShowTimeCount() { m_LbCoolDown->SetText(std::to_string(m_TimeCount)); }

bool ReviveOffer::IsCounting() const { return !m_PauseCountDown && World::Get().HasFocus(); }

ReviveOffer::Action ReviveOffer::GoOnCounting() {
    // Holds a Ref instead of a bare this, since the offer may be gone by the time the message is
    // answered.
    return [offer = Ref<ReviveOffer>(this)] {
        if (offer) offer->m_PauseCountDown = false;
    };
}

void ReviveOffer::LogAd(const char* code) const { HMGameLog::LogAdEvent(code, m_ReviveContext); }

// ---- outcomes

void ReviveOffer::RunOut() {
    // Only running out of time is logged as a skip here; OnReviveSkip called directly logs
    // nothing.
    LogAd(Codes::save_me_skip);
    OnReviveSkip();
}

void ReviveOffer::OnReviveSkip() {
    CloseWith(m_OnReviveSkip);
    PopupShop::CloseIfOpen();
}
void ReviveOffer::Succeed() { CloseWith(m_OnReviveSuccess); }

void ReviveOffer::OnRequestReviveFail() {
    PopupLoading::Hide();
    CloseWith(m_OnReviveFail);
}

// Takes the callback by value: a reference to the member could dangle once RemovePopup has run. An
// empty callback just closes.
void ReviveOffer::CloseWith(Action outcome) {
    RemovePopup();
    if (outcome) outcome();
}

// ---- the video

void ReviveOffer::ClickWatchAds() {
    PopupLoading::Show("Loading");
    LogAd(Codes::save_me_ad_click);
    LogAd(Codes::ad_button_click);
    // Set before the readiness check, so the seconds also stand still while OnNoVideo shows its
    // message.
    m_PauseCountDown = true;
    if (!AdMediationMgr::IsReadyVideo()) return OnNoVideo();
    AdMediationMgr::ShowMdRewardVideo(Placement(), [offer = Ref<ReviveOffer>(this)](bool isWatched) {
        // Hidden before the offer is checked, so the loading screen goes away even if the offer is
        // gone.
        PopupLoading::Hide();
        if (offer) isWatched ? offer->OnVideoWatched() : offer->OnVideoLeft();
    });
}

void ReviveOffer::OnNoVideo() {
    using LanguageUtils::GetLocalizeString;
    PopupLoading::Hide();
    AdMediationMgr::CheckReloadRewardVideo();
    LogAd(Codes::ad_fail);
    LogAd(Codes::save_me_ad_no_fill);
    const Text why = Network::IsReachable()
                         ? GetLocalizeString("no_ad_available", "No Ads Available")
                         : GetLocalizeString("no_internet", "Please turn on your internet connection to view ads!");
    PopupMessage::Show(why, LanguageUtils::GetLocalizeShort("error"), GoOnCounting());
}

void ReviveOffer::OnVideoWatched() {
    LogAd(Codes::ad_got_reward);
    LogAd(Codes::save_me_ad_success);
    Succeed();
}

// Leaves the popup open, unlike OnRequestReviveFail, and keeps the callback for another try.
void ReviveOffer::OnVideoLeft() {
    m_PauseCountDown = false;
    LogAd(Codes::save_me_ad_skip);
    LogAd(Codes::ad_skip);
    if (m_OnReviveFail) m_OnReviveFail();
}
