#pragma once
#include "backend/records/FeatureResponses.h"
#include "data/records/FeatureConfig.h"

// A run of gifts, one for each local day. It begins with its first claim, and is over after its last day or a missed
// one.
struct GiftRun {
    Rows<DBDailyGift> days;
    DailyGiftData claims;
    int today = 0; // counted from the first day

    // In place of one that is over: a new one, which isn't stored yet.
    static GiftRun Current(const Text& type, const DateTime& now = Time::LocalNow());

    bool HasGiftToday() const { return today >= 0 && today < days.Count(); } // not before its first day
    bool HasCheck(int day) const { return claims.check.Get(day) > 0; }
    const Row<DBDailyGift>& TodaysGift() const { return days[static_cast<std::size_t>(today)]; }
    bool CanClaim() const { return HasGiftToday() && !HasCheck(TodaysGift()->day); }
};

namespace OfflineLogic {
ClaimDailyGiftResponse ClaimDailyGift(const Row<DBDailyGift>& gift, bool isDoubled, const DateTime& askedAt);
}
