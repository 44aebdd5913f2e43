/*
 * Draws one day of the gift calendar as locked, current or received, and counts down on the day
 * that comes next. The popup passes in the run and the coming midnight and fills the cell again
 * when either changes.
 */
#include "features/gift/WeeklyGiftItem.h"

#include "economy/tasks/DailyGift.h"
#include "engine/values/Number.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "shell/cards/ItemReward.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(WeeklyGiftItem, Component,
                  FIELDS(itemReward, bg_selected, check_received, bgTime, bg_lock, txtDayIndex, txtCountDown),
                  METHODS())

void WeeklyGiftItem::SetUp(const DBDailyGift& gift, const GiftRun& run, const DateTime& nextDay) {
    m_NextDay = nextDay;
    OfferMgr::ShowOneItem(gift.rewards, itemReward.Get());
    // Days are counted from 0, so day 0 is shown as 1.
    txtDayIndex->SetText(LanguageUtils::Caption("day") + " " + std::to_string(gift.day + 1));
    // If today is 2, day 2 is selected and the days from 3 on are locked.
    bg_lock->SetActive(run.today < gift.day);
    bg_selected->SetActive(run.today == gift.day);
    check_received->SetActive(run.HasCheck(gift.day));

    // The countdown appears just on tomorrow's gift, and not before today's is received.
    const bool isAwaited = gift.day == run.today + 1 && run.HasCheck(run.today);
    bgTime->SetActive(isAwaited);
    // A cell can be filled more than once, and without this an earlier countdown would go on
    // beside the new one.
    CancelCalls();
    if (isAwaited) CountDown();
}

void WeeklyGiftItem::CountDown() {
    // Held at 0 for the moment between midnight and the popup's refill.
    txtCountDown->SetText(MyUtils::FormatTimeSeconds(std::max(ToInt(m_NextDay - Time::LocalNow()), 0)));
    CallLater(&WeeklyGiftItem::CountDown, 1);
}
