/*
 * Shows the week's gifts and claims today's, either as it is or doubled after a video. Everything
 * shown comes from a GiftRun, which is worked out anew for each check, so the popup keeps no claim
 * state of its own. Opening it draws the random items first and then fills the cells. Both claim
 * buttons end in Receive with the time of the tap, and once the reward is closed the calendar is
 * filled again or makes way for the chests.
 */
#include "features/gift/PopupWeeklyGift.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "economy/items/RandomItemCache.h"
#include "economy/tasks/DailyGift.h"
#include "engine/core/UnlessGone.h"
#include "features/gift/WeeklyGiftItem.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/PopupTutorialMask2.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/HomeKeys.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"

REFLECT_COMPONENT(PopupWeeklyGift, PopupBase,
                  FIELDS(weeklyGiftHolder, btnWatchAd, m_LookClaimable, m_LookClaimed, m_PrefabDay, itemDay7,
                         receiveText),
                  METHODS(ClickReceive, ClickWatchAdX2, ClickHidePopup))

namespace {

constexpr std::size_t kSmallCells = 6;
constexpr char kDrawnFor[] = "pref_weekly_gift_drawn"; // the first day of the run whose items were drawn

// The time can be given, so that a claim is judged by the moment it was asked for.
GiftRun Week(const DateTime& now = Time::LocalNow()) {
    return GiftRun::Current(PopupWeeklyGift::WEEKLY_GIFT_TYPE, now);
}

HMGameLog::EventData LogDataOf(const DBDailyGift& gift) {
    return {{"day", json::Node(gift.day)}, {"type", json::Node(gift.type)}};
}

// The run's first day serves as its key: as long as it matches the saved one, the items stay as
// drawn. The cache's highest level is still updated on each call, before that test.
void DrawItemsOncePerRun(const GiftRun& run) {
    RandomItemCache& drawn = *RandomItemCache::getInstance();
    drawn.UpdateMaxLevel();
    const Text firstDay = run.claims.first_day.ToColumn();
    if (GamePlayerPrefs::GetString(kDrawnFor) == firstDay) return;
    for (const auto& day : run.days)
        if (day->rewards && drawn.IsExist(*day->rewards) != CacheStatus::NotHas) drawn.RandomOffer(*day->rewards);
    // Saved after the loop, so a run counts as drawn just when all its days have been gone
    // through.
    GamePlayerPrefs::SetString(kDrawnFor, firstDay);
}

}

bool PopupWeeklyGift::CanShowWeeklyGift() { return !PopupTutorialMask2::Existing() && Week().HasGiftToday(); }

bool PopupWeeklyGift::ShouldNotice() { return Week().CanClaim(); }

bool PopupWeeklyGift::CheckAndShow(bool force) {
    const GiftRun run = Week();
    // Unforced, a claimed gift also closes a popup that is still open. Forced, the calendar opens
    // even then, but the result is still false because nothing waits to be claimed.
    if (!CanShowWeeklyGift() || !(force || run.CanClaim())) {
        if (Existing()) Existing()->RemovePopup();
        return false;
    }
    // Drawn before the cells are filled, since they show these items.
    DrawItemsOncePerRun(run);
    getInstance()->Show();
    getInstance()->UpdateItem(run);
    return run.CanClaim();
}

void PopupWeeklyGift::UpdateItem(const GiftRun& run) {
    // The coming midnight: at any hour of the 5th this is the start of the 6th. It is set first
    // because the cells take it for their countdown.
    m_NextDay = Time::LocalNow().Date().AddDays(1);
    MyUtils::RemoveAllChildrenObject(*weeklyGiftHolder);
    // A run of 7 days fills six small cells, and index 6 goes to the separate last one. With 5
    // days there are five small cells and the last one is hidden.
    for (std::size_t i = 0; i < std::min(run.days.size(), kSmallCells); i++)
        MyUtils::AddCell(m_PrefabDay, *weeklyGiftHolder)->SetUp(*run.days[i], run, m_NextDay);
    itemDay7->SetActive(run.days.size() > kSmallCells);
    if (run.days.size() > kSmallCells) itemDay7->SetUp(*run.days[kSmallCells], run, m_NextDay);
    SetImgReceive(run.CanClaim());
}

void PopupWeeklyGift::SetImgReceive(bool isClaimable) {
    receiveText->SetText(LanguageUtils::Caption(isClaimable ? "claim" : "ok"));
    m_LookClaimable->SetActive(isClaimable);
    m_LookClaimed->SetActive(!isClaimable);
    // A remote value of 0 or less turns the doubling off.
    btnWatchAd->SetActive(isClaimable && GetRemoteConfigInt(MyFirebase::DAILY_GIFT_X2) > 0);
}

void PopupWeeklyGift::OnUpdate() {
    // Filling the calendar moves the limit to the next midnight, so this happens once a day and
    // not in every frame.
    if (Time::LocalNow() >= m_NextDay) UpdateItem(Week());
}

void PopupWeeklyGift::ClickWatchAdX2() {
    const GiftRun run = Week();
    if (!run.CanClaim()) return UpdateItem(run);
    // The time is taken before the video starts. If it is tapped at 23:59 and ends after midnight,
    // the claim still goes to the day of the tap.
    const auto receive = [this, askedAt = Time::LocalNow()] { Receive(/*isDoubled*/ true, askedAt); };
    AdUtils::AfterVideo(this, "daily_gift_x2", receive, LogDataOf(*run.TodaysGift()));
}

void PopupWeeklyGift::Receive(bool isDoubled, const DateTime& askedAt) {
    const GiftRun run = Week(askedAt);
    // Tested again for that time, since the gift may have been claimed while the video ran.
    if (!run.CanClaim()) return ClickHidePopup();
    // The gift is kept from before the request, so the log names the one claimed even if the day
    // has changed since.
    const auto show = [this, gift = run.TodaysGift()](const ClaimDailyGiftResponse& answer) {
        UIHeader::getInstance()->UpdateUI();
        RewardShower(answer.data).ShowReward(UnlessGone(this, &PopupWeeklyGift::OnCloseReward));
        HMGameLog::LogEvent(HMGameLogCode::receive_weekly_gift, LogDataOf(*gift));
    };
    const auto explain = [this](const BaseResponse* refusal) {
        ErrorMgr::ShowError(refusal);
        RemovePopup();
    };
    APIHelper::ClaimDailyGift(run.TodaysGift(), isDoubled, askedAt, WhenDone(this, show).OnRefused(explain));
}

void PopupWeeklyGift::OnCloseReward(bool gotoChest) {
    // The popup stays open, now with today's gift shown as received.
    if (!gotoChest) return UpdateItem(Week());
    RemovePopup(); // it outlives scenes, and would lie over the chests
    PopupChest::CheckShowPopup();
}

void PopupWeeklyGift::ClickHidePopup() {
    // Removed before the event is posted, so those who react to it find the popup already gone.
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_CLOSE_WEEKLY_GIFT);
}
