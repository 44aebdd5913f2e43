/*
 * Keeps count of free and ad openings by pointing straight at a counter and a time inside the save
 * row. Free and ByAd pick the timer, Check or HasTimer tells whether it can be used, and Use
 * writes the opening down. An object must not outlive its save row, and the caller has to store
 * that row after Use.
 */
#include "economy/chests/ChestOpenings.h"

#include "backend/api/ErrorCode.h"
#include "engine/values/Number.h"
#include "framework/rules/Waits.h"

ChestOpenings ChestOpenings::Free(DBGameData& save, const Text& chestType) {
    // Takes the timer by reference; with a copy the pointers would not lead into the save row.
    const auto of = [](auto& timer) {
        return timer ? ChestOpenings(timer->free_open, timer->last_free_open) : ChestOpenings();
    };
    if (!save.chest_time) return {};
    if (chestType == "gold") return of(save.chest_time->chest_gold);
    if (chestType == "iron") return of(save.chest_time->chest_iron);
    if (chestType == "shard") return of(save.chest_time->chest_shard);
    return of(save.chest_time->chest_wood);
}

ChestOpenings ChestOpenings::ByAd(DBGameData& save, const Text& chestType) {
    const auto of = [](auto& timer) {
        return timer ? ChestOpenings(timer->ads_open, timer->last_ads_open) : ChestOpenings();
    };
    if (!save.chest_time) return {};
    if (chestType == "premium") return of(save.chest_time->chest_premium);
    if (chestType == "shard") return of(save.chest_time->chest_shard);
    return of(save.chest_time->chest_wood);
}

void ChestOpenings::BeginDay(DBGameData& save) {
    // Free has no premium timer and falls back to the wooden one, which is merely set to 0 once
    // more.
    for (const char* kind : {"wood", "iron", "gold", "shard", "premium"})
        for (const ChestOpenings openings : {Free(save, kind), ByAd(save, kind)})
            if (openings.HasTimer()) *openings.m_Count = 0;
    // Without a last time MinutesToNext gives 0, so the first premium video need not wait.
    if (const ChestOpenings premium = ByAd(save, "premium"); premium.HasTimer()) premium.m_Last->reset();
}

std::optional<int> ChestOpenings::MinutesToNext(int allowed, int waitMinutes) const {
    if (!HasTimer() || *m_Count >= allowed) return std::nullopt;
    if (!*m_Last) return 0;
    // Part of a minute counts as a whole one: with a wait of 30 and 12.5 minutes waited, 17.5
    // becomes 18.
    return std::max(ToInt(std::ceil(waitMinutes - MyUtils::MinutesWaited(**m_Last, waitMinutes))), 0);
}

int ChestOpenings::Check(int allowed, int waitMinutes) const {
    // Tested separately because MinutesToNext gives none both for a missing timer and for a
    // used-up count.
    if (!HasTimer()) return ErrorCode::CHEST_TIME_INVALID;
    const auto minutes = MinutesToNext(allowed, waitMinutes);
    if (!minutes) return ErrorCode::CHEST_FREE_OVER_QUOTA;
    return *minutes > 0 ? ErrorCode::CHEST_FREE_TIME_NOT_ENOUGH : 0;
}

// Const, since only what the pointers lead to changes.
void ChestOpenings::Use() const {
    ++*m_Count;
    *m_Last = Time::UtcNow();
}
