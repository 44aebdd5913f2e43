#pragma once
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rows.h"
#include "features/gift/PopupWeeklyGift.h"

// The gift would greet every test that comes home, but it offers nothing before its run's first day. A day that is
// further ahead would count as a mistake of the clock.
inline void PutOffWeeklyGift() {
    const auto run = DBHelper::GetPlayerDailyGift("week");
    run->data->first_day = run->data->last_day = Time::LocalNow().Date().AddDays(6);
    DBHelper::AddNewItem(run);
    if (auto* calendar = PopupWeeklyGift::Existing()) calendar->RemovePopup();
}
inline void OfferWeeklyGift() { DBHelper::ReplaceItems(Rows<DBPlayerDailyGift>::Empty()); }
