/*
 * Runs the offer to revive: Show keeps the caller's callbacks, picks either a ticket or a payment
 * by rubies or video, and starts the countdown. The three ways to revive pause the seconds while
 * they are being settled. A success ends in Succeed, a failed payment or an unwatched video lets
 * the seconds run on, and a countdown that reaches zero counts as a skip.
 */
#include "ingame/PopupRevive.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "backend/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/state/GameDataManager.h"
#include "economy/GameTracking.h"
#include "engine/core/Notifications.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/Formulas.h"
#include "framework/LanguageUtils.h"
#include "framework/Notices.h"
#include "framework/PopupLoading.h"
#include "framework/PopupMessage.h"
#include "services/AdMediationMgr.h"
#include "services/HMGameLog.h"
#include "services/UserSegmentUtils.h"

REFLECT_COMPONENT(PopupRevive, PopupBase,
                  FIELDS(m_LbCoolDown, m_LbMsg, m_LbReviveTicket, m_txtRuby, m_BtnRevive, m_BtnRuby, m_BtnReviveAds),
                  METHODS(ClickRevive, ClickRuby, ClickWatchAds, OnReviveSkip, OnShopClose))

namespace {
constexpr int kTicketsPay = 2; // revives of a run
constexpr int kForRubies = 1;  // a type of revive
constexpr const char* kPlacement = "revive";

// Without player data this counts as zero, so a price above zero shows in red.
std::int64_t Rubies() {
    const auto player = DBHelper::GetGameData();
    return player ? player->ruby : 0;
}
}

void PopupRevive::Show(const Text& location, Action onSuccess, Action onFail, Action onSkip, int timeCount,
                       int reviveCount) {
    m_OnReviveSuccess = std::move(onSuccess);
    m_OnReviveFail = std::move(onFail);
    m_OnReviveSkip = std::move(onSkip);
    revive_count = reviveCount;
    _location = location;
    time_count = timeCount;
    SetActive(true);
    m_ReviveContext = "save_me" + std::string(EnumName(GameDataManager::getInstance()->m_GameMode));
    LogAd("Asa");
    m_PauseCountDown = false;
    StartRoutine(ICountDown(timeCount));
    AdMediationMgr::CheckReloadRewardVideo();

    const auto player = DBHelper::GetGameData();
    const int tickets = player ? player->revive : 0;
    // With 3 tickets, a revive count of 1 still offers a ticket, while a count of 2 asks for
    // payment.
    tickets > 0 && reviveCount < kTicketsPay ? OfferTicket(tickets) : OfferPayment();
}

void PopupRevive::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_SHOP_CLOSE); }
void PopupRevive::OnDisable() { Notifications::Leave(this); }

// ---- the offer

void PopupRevive::OfferTicket(int tickets) {
    m_BtnRevive->SetActive(true);
    m_BtnReviveAds->SetActive(false);
    m_BtnRuby->SetActive(false);
    m_LbMsg->SetText(LanguageUtils::GetLocalizeShort("revive_ticket"));
    m_LbReviveTicket->SetText("<color='#00ff00'>" + std::to_string(tickets) + "</color>/1");
}

void PopupRevive::OfferPayment() {
    const bool isForRubies = UserSegmentUtils::GetReviveType() == kForRubies;
    // Must be set before the video button is decided and ShowPrice is called, as both read it.
    ruby_require = RubyPrice(revive_count);
    m_BtnRevive->SetActive(false);
    m_BtnRuby->SetActive(isForRubies);
    // Under the ruby type a video stands beside the rubies only while the price is low: with the
    // default limit of 10, at prices of 5 and 10 but not at 20.
    m_BtnReviveAds->SetActive(!isForRubies || DBHelper::GetConfigInt("revive_ruby_show_ad", 10) >= ruby_require);
    m_LbMsg->SetText(LanguageUtils::GetLocalizeShort(isForRubies ? "save_me_desc_ruby" : "save_me_desc_challenge"));
    ShowPrice();
}

void PopupRevive::ShowPrice() {
    m_txtRuby->SetText(std::to_string(ruby_require));
    m_txtRuby->SetColor(Rubies() < ruby_require ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}

// Doubles the base price with each revive: a base of 5 gives 5, 10 and 20 for counts 0, 1 and 2.
// In story mode the base comes from a configured formula of the act, rounded down before the
// doubling.
int PopupRevive::RubyPrice(int reviveCount) {
    const int usual = DBHelper::GetConfigInt("revive_ruby_default", 5);
    const GameDataManager& play = *GameDataManager::getInstance();
    double price = usual;
    if (play.m_GameMode == GameMode::StoryMode)
        price = std::floor(MyUtils::ParseConfigFunc("revive_ruby", std::to_string(usual),
                                                    {"act_index"})({double(play.GetStoryModeActIndex())}));
    return ToInt(std::ldexp(price, reviveCount));
}

Routine PopupRevive::ICountDown(int seconds) {
    // The member is read afresh each round, so OnShopClose can set the seconds back. While paused,
    // the loop keeps waiting but takes nothing off.
    for (m_TimeCount = seconds; m_TimeCount > 0;) {
        m_LbCoolDown->SetText(std::to_string(m_TimeCount));
        co_await RealSeconds(1);
        if (!m_PauseCountDown) m_TimeCount--;
    }
    LogAd("Asb");
    OnReviveSkip();
}

// The shop may have changed the number of rubies, so the price gets its colour anew, and the
// player has the full time again to decide.
void PopupRevive::OnShopClose() {
    ShowPrice();
    m_TimeCount = time_count;
    m_LbCoolDown->SetText(std::to_string(m_TimeCount));
    GoOnCounting();
}

// ---- answers

void PopupRevive::OnReviveSkip() {
    // Copied first, because the popup's members may go with it in RemovePopup.
    const Action skip = m_OnReviveSkip;
    RemovePopup();
    if (skip) skip();
}

void PopupRevive::Succeed() {
    const Action succeed = m_OnReviveSuccess;
    PopupLoading::Hide();
    RemovePopup();
    if (succeed) succeed();
}

void PopupRevive::ClickRevive() {
    m_PauseCountDown = true;
    LogAd("As6");
    // Succeed removes the popup, so the location is copied for the request after it. The hero
    // comes back without waiting for that request's answer.
    const Text location = _location;
    Succeed();
    APIHelper::UsingRevive(location);
}

void PopupRevive::ClickRuby() {
    m_PauseCountDown = true;
    PopupLoading::Show("Loading");
    APIHelper::UsingReviveRuby(ruby_require, revive_count, [this](bool ok, int, const UsingReviveResponse* answer) {
        PopupLoading::Hide();
        // Unlike a ticket, rubies revive only once the request has succeeded. After a failure the
        // offer stays, and the error message is handed the step that resumes the seconds.
        if (!ok) return ErrorMgr::ShowError(answer, WhenStillOpen(&PopupRevive::GoOnCounting));
        LogAd("As5");
        Succeed();
    });
}

void PopupRevive::ClickWatchAds() {
    PopupLoading::Show("Loading");
    LogAd("As1");
    LogAd("Ad1");
    m_PauseCountDown = true;
    const bool isShown =
        AdMediationMgr::ShowMdRewardVideo(kPlacement, [popup = Ref<PopupRevive>(this)](bool isWatched) {
            if (popup) isWatched ? popup->OnVideoWatched() : popup->OnVideoLeft();
        });
    if (isShown) return;
    PopupLoading::Hide();
    LogAd("Ad3");
    LogAd("As4");
    PopupMessage::Show(LanguageUtils::GetLocalizeString("no_ad_available", "No Ads Available"), "error", "OK",
                       WhenStillOpen(&PopupRevive::GoOnCounting));
}

void PopupRevive::OnVideoWatched() {
    LogAd("AdA");
    LogAd("As2");
    // Missing player data skips only the tracking and the saving; the revive is still granted.
    if (const auto player = DBHelper::GetGameData()) {
        GameTracking::TrackAds(*player);
        DBHelper::SaveGameData(player);
        TaskCreator::AddTaskUpdateGameData();
    }
    Succeed();
}

// Leaves the popup open with the seconds running on from where they were paused, and tells the
// caller if it gave a callback.
void PopupRevive::OnVideoLeft() {
    GoOnCounting();
    PopupLoading::Hide();
    LogAd("As3");
    LogAd("Ad4");
    if (m_OnReviveFail) m_OnReviveFail();
}

// Wraps a step for callbacks that may run late: if the popup is gone by then, the step is skipped.
PopupRevive::Action PopupRevive::WhenStillOpen(void (PopupRevive::*step)()) {
    return [popup = Ref<PopupRevive>(this), step] {
        if (popup) ((*popup).*step)();
    };
}

void PopupRevive::LogAd(const char* code) const { HMGameLog::LogAdEvent(code, m_ReviveContext); }
