/*
 * Picks how a revive is paid for and keeps the seconds running until it is used or time is up.
 * Show stores the run's details, starts the countdown through Open, then lays out either the
 * ticket button or the ruby and video buttons. A ticket or a watched video closes the dialog first
 * and is booked afterwards, while rubies close it only once the request has succeeded.
 * revive_count steers both the layout and the ruby price, and ruby_require carries that price from
 * the layout to the click.
 */
#include "ingame/mission/PopupRevive.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/state/GameDataManager.h"
#include "data/store/Transaction.h"
#include "data/tuning/MissionTuning.h"
#include "economy/kit/Price.h"
#include "engine/core/Notifications.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/rules/Formulas.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/GameTracking.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MissionKeys.h"
#include "services/remote/UserSegmentUtils.h"
#include "shell/header/UIHeader.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(PopupRevive, ReviveOffer,
                  FIELDS(m_LbMsg, m_LbReviveTicket, m_txtRuby, m_BtnRevive, m_BtnRuby, m_BtnReviveAds),
                  METHODS(ClickRevive, ClickRuby, OnShopClose))

namespace {
// Counts of 0 and 1 may use a ticket; from 2 on the offer asks for payment even if tickets are
// left.
constexpr int kTicketsPay = 2; // revives of a run
constexpr int kOrderOfDialogs = 100;
constexpr int kForRubies = 1; // a type of revive

bool IsCovered(const Object& dialog) { // by a shop, whichever way it was opened
    // Whatever lies on top at the dialog's centre covers it unless it is below the dialog; finding
    // nothing there means uncovered.
    const Object* top = World::Get().Module<Canvases>().TopAt(UIRect::Of(dialog).CanvasCenter());
    return top && !top->IsBelow(dialog);
}
}

void PopupRevive::Show(const Text& location, Action onSuccess, Action onFail, Action onSkip, int timeCount,
                       int reviveCount) {
    revive_count = reviveCount;
    _location = location;
    time_count = timeCount;
    // timeCount becomes the running count, while time_count keeps the full value for a restart
    // after the shop.
    Open(std::move(onSuccess), std::move(onFail), std::move(onSkip), timeCount);

    const auto player = DBHelper::GetGameData();
    // Missing player data counts as no tickets and so leads to OfferPayment.
    const int tickets = player ? player->revive : 0;
    tickets > 0 && reviveCount < kTicketsPay ? OfferTicket(tickets) : OfferPayment();
}

void PopupRevive::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_SHOP_CLOSE);
    UIHeader* header = UIHeader::getInstance();
    header->ShowOnLayer(kOrderOfDialogs);
    header->GetObject()->SetAsLastSibling(); // above the veil, and below what opens later
    header->ShowTitle("");                   // instead of the player and the settings
    header->ShowOnlyMoney();
}
void PopupRevive::OnDisable() {
    Notifications::Leave(this);
    UIHeader::ForceHide();
}

// ---- the offer

void PopupRevive::OfferTicket(int tickets) {
    m_BtnRevive->SetActive(true);
    m_BtnReviveAds->SetActive(false);
    m_BtnRuby->SetActive(false);
    m_LbMsg->SetText(LanguageUtils::GetLocalizeShort("revive_ticket"));
    // Owned against needed: three tickets read as 3/1, with the 3 in green.
    m_LbReviveTicket->SetText("<color='#00ff00'>" + std::to_string(tickets) + "</color>/1");
}

void PopupRevive::OfferPayment() {
    const bool isForRubies = UserSegmentUtils::GetReviveType() == kForRubies;
    // Must come before the buttons are set, because the video's visibility is decided by this
    // price.
    ruby_require = RubyPrice(revive_count);
    m_BtnRevive->SetActive(false);
    m_BtnRuby->SetActive(isForRubies);
    // Without the ruby type the video is the only way. With it, the video is added while the price
    // is within the limit: a limit of 40 shows it at 20 and 40, but not at 80.
    m_BtnReviveAds->SetActive(!isForRubies || DBHelper::GetConfigInt(Tuning::REVIVE_RUBY_SHOW_AD) >= ruby_require);
    m_LbMsg->SetText(LanguageUtils::GetLocalizeShort(isForRubies ? "save_me_desc_ruby" : "save_me_desc_challenge"));
    ShowPrice();
}

void PopupRevive::ShowPrice() {
    m_txtRuby->SetText(std::to_string(ruby_require));
    m_txtRuby->SetColor(Price::Ruby(ruby_require).CanPay() ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1});
}

int PopupRevive::RubyPrice(int reviveCount) {
    const int usual = DBHelper::GetConfigInt(Tuning::REVIVE_RUBY_DEFAULT);
    const GameDataManager& play = *GameDataManager::getInstance();
    double price = usual;
    // Story mode evaluates a formula at the act's index, and the usual price, written as text, is
    // the formula's default.
    if (play.m_GameMode == GameMode::StoryMode)
        price = std::floor(MyUtils::ParseConfigFunc(Tuning::REVIVE_RUBY.WithDefault(std::to_string(usual).c_str()))(
            {double(play.GetStoryModeActIndex())}));
    // Multiplies by two to the power of reviveCount: 20 becomes 20, 40, 80 for counts 0, 1, 2.
    // Rounding down comes before this, so a formula result of 12.7 costs 48 at count 2, not 50.
    return ToInt(std::ldexp(price, reviveCount));
}

Routine PopupRevive::ICountDown() {
    // A start value of zero or less skips the loop and ends the offer at once.
    while (m_TimeCount > 0) {
        ShowTimeCount();
        co_await RealSeconds(1);
        // Checked after the wait: a second that ends while paused, out of focus or covered is not
        // taken off, and the loop simply waits for another.
        if (IsCounting() && !IsCovered(*GetObject())) m_TimeCount--;
    }
    RunOut();
}

// Rubies may have been bought, so the price colour is worked out again. The count restarts from
// its full value, and the pause that ClickRuby set before opening the shop is lifted here.
void PopupRevive::OnShopClose() {
    ShowPrice();
    m_TimeCount = time_count;
    m_PauseCountDown = false;
    ShowTimeCount();
}

// ---- payments

void PopupRevive::ClickRevive() {
    m_PauseCountDown = true;
    LogAd(HMGameLogCode::save_me_revive);
    // Copied first, because Succeed removes the popup that owns _location.
    const Text location = _location;
    Succeed();
    APIHelper::UsingRevive(location);
}

void PopupRevive::ClickRuby() {
    // Holds the seconds while the shop is open or the answer is awaited, so that the countdown
    // does not run out during a payment.
    m_PauseCountDown = true;
    // The shop opens only if rubies are short and the remote value is above 0. Otherwise the
    // request is sent even when they are short, and a refusal is shown as an error.
    if (!Price::Ruby(ruby_require).CanPay() && GetRemoteConfigInt(MyFirebase::REVIVE_TO_SHOP) > 0) {
        LogAd(HMGameLogCode::save_me_show_shop);
        return PopupShop::ShowOnlyTab(ShopTab::Ruby);
    }
    const auto revive = [this](const UsingReviveResponse&) {
        LogAd(HMGameLogCode::save_me_ruby_click);
        Succeed();
    };
    // The error's button gets the callback that lifts the pause, so the offer goes on with the
    // seconds it had left.
    const auto explain = [this](const BaseResponse* refusal) { ErrorMgr::ShowError(refusal, GoOnCounting()); };
    APIHelper::UsingReviveRuby(ruby_require, revive_count, WhenDone(this, revive).Behind("Loading").OnRefused(explain));
}

void PopupRevive::OnVideoWatched() {
    // This closes the popup and runs the success callback, so the steps after it use no members.
    ReviveOffer::OnVideoWatched();
    const auto player = DBHelper::GetGameData();
    if (!player) return;
    Transaction all;
    GameTracking::TrackAds(*player);
    DBHelper::SaveGameData(player);
    TaskCreator::AddTaskUpdateGameData();
    all.Commit();
}
