#include "economy/tasks/DailyGift.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Rows.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

// Rounded: a midnight that was stored in another time zone reads some hours off.
static int DaysSince(const DateTime& midnight) {
    constexpr double kDay = 24 * 3600;
    const DateTime local = midnight.kind == DateTime::Kind::Utc ? midnight.ToLocal() : midnight;
    return ToInt(std::round((Time::LocalNow().Date() - local) / kDay));
}

GiftRun GiftRun::Current(const Text& type) {
    const auto days = DBHelper::GetDailyGiftConfig(type);
    const auto stored = DBHelper::GetPlayerDailyGift(type)->data;
    // One that begins further ahead than a run lasts comes from a wrong clock: waiting for it could take years.
    if (stored && std::abs(DaysSince(stored->first_day)) < days.Count() && DaysSince(stored->last_day) < 2)
        return {days, *stored, DaysSince(stored->first_day)};
    const DateTime today = Time::LocalNow().Date();
    return {days, {.check = Map<int, int>::Empty(), .first_day = today, .last_day = today}};
}

ClaimDailyGiftResponse OfflineLogic::ClaimDailyGift(const Row<DBDailyGift>& gift, bool isDoubled) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    OfferData bundle = gift->rewards.value_or(OfferData()).Clone();
    if (isDoubled) bundle.AddOffer(bundle.Clone());
    const auto row = DBHelper::GetPlayerDailyGift(gift->type);
    row->data = GiftRun::Current(gift->type).claims;
    row->data->check[gift->day] = 1;
    row->data->last_day = Time::LocalNow().Date();
    DBHelper::AddNewItem(row);
    TaskCreator::AddUpdatePlayerDailyGift(gift->type);
    return all.Commit(Done<ClaimDailyGiftResponse>(GiveReward(bundle, save, "weekly_gift")));
}
