#include "economy/tasks/DailyGift.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rows.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

// Rounded: older builds kept a midnight with its zone, which reads some hours off in another one.
static int DaysBetween(const DateTime& midnight, const DateTime& today) {
    constexpr double kDay = 24 * 3600;
    const DateTime local = midnight.kind == DateTime::Kind::Utc ? midnight.ToLocal() : midnight;
    return ToInt(std::round((today - local) / kDay));
}

GiftRun GiftRun::Current(const Text& type, const DateTime& now) {
    const DateTime today = DBHelper::DayOf(now);
    const auto days = DBHelper::GetDailyGiftConfig(type);
    const auto stored = DBHelper::GetPlayerDailyGift(type)->data;
    const int sinceFirst = stored ? DaysBetween(stored->first_day, today) : 0;
    // One that begins further ahead than a run lasts comes from a wrong clock: waiting for it could take years.
    if (stored && std::abs(sinceFirst) < days.Count() && DaysBetween(stored->last_day, today) < 2)
        return {days, *stored, sinceFirst};
    return {days, {.check = Map<int, int>::Empty(), .first_day = today, .last_day = today}};
}

ClaimDailyGiftResponse OfflineLogic::ClaimDailyGift(const Row<DBDailyGift>& gift, bool isDoubled,
                                                    const DateTime& askedAt) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    OfferData bundle = gift->rewards.value_or(OfferData()).Clone();
    if (isDoubled) bundle.AddOffer(bundle.Clone());
    const auto row = DBHelper::GetPlayerDailyGift(gift->type);
    row->data = GiftRun::Current(gift->type, askedAt).claims;
    row->data->check[gift->day] = 1;
    row->data->last_day = DBHelper::DayOf(askedAt);
    DBHelper::AddNewItem(row);
    TaskCreator::AddUpdatePlayerDailyGift(gift->type);
    return all.Commit(Done<ClaimDailyGiftResponse>(GiveReward(bundle, save, "weekly_gift")));
}
