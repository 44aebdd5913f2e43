/*
 * Gives stamina in two ways: GainStamina adds the regular portion up to a limit, and BuyStamina
 * adds a pack for rubies or an ad. Both change the stamina inside the save row and answer with
 * that row. A purchase is also counted in a row for the pack and the current time frame, which is
 * what limits how often it can be had. GainStamina doesn't look at the time since the last gain,
 * so its caller has to know when one is due.
 */
#include "economy/shop/StaminaActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "data/state/Marks.h"
#include "data/tuning/StaminaTuning.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/shop/StaminaUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

GainStaminaResponse GainStamina() {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const int most = DBHelper::GetConfigInt(Tuning::STAMINA_MAX_OR_NONE);
    const int gain = DBHelper::GetConfigInt(Tuning::STAMINA_GAIN_VALUE);
    const bool canGain = save->stamina && save->stamina->type == DBStamina::kRegenerates;
    // A value at or above the limit is left alone. Without this test the min below would cut
    // stamina that was bought beyond the limit back down to it.
    if (canGain && gain > 0 && save->stamina->value < most) {
        // The last gain may be a partial one: 28 plus 5 with a limit of 30 ends at 30.
        const int before = save->stamina->value, after = std::min(AddHeld(before, gain), most);
        save->stamina->value = after;
        GameTracking::TrackAssetIncrease(*save, "stamina", "hourly", {gain, before, after});
        // The next wait counts from this gain. It isn't moved when nothing was added.
        save->stamina->start_time = Time::UtcNow();
        // Named so that it lives to the end of the block and is still there while KeepGameData
        // runs; an unnamed one would be gone by then.
        const TaskCreator::TimePasses unplayed;
        KeepGameData(save);
    }
    // Having nothing to gain isn't a refusal: the answer is a success with the save as it was.
    return all.Commit(Done<GainStaminaResponse>({.game_data = save}));
}

// The end of a purchase: keeps what it changed, and gives its answer.
static BuyStaminaResponse CallSuccess(int stamina_type, int stamina_value, const Row<DBPlayerStamina>& purchases,
                                      const Row<DBGameData>& gameData) {
    KeepGameData(gameData);
    DBHelper::AddNewItem(purchases);
    TaskCreator::AddTaskUpdateStamina(purchases);
    return Done<BuyStaminaResponse>({.game_data = gameData,
                                     .player_stamina = purchases,
                                     .stamina_type = stamina_type,
                                     .stamina_value = stamina_value});
}

static Row<DBStaminaConfig> PackOnSale(int staminaId) {
    for (const auto& pack : DBHelper::GetList<DBStaminaConfig>())
        if (pack->staminaId == staminaId && (pack->price_unit == "ruby" || pack->price_unit == "ad")) return pack;
    return nullptr;
}

BuyStaminaResponse BuyStamina(int staminaId) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto pack = PackOnSale(staminaId);
    if (!pack || !save->stamina || StaminaUtils::IsUnlimited()) return Refusal{ErrorCode::STAMINA_NOT_FOUND};
    const auto purchases = DBHelper::GetPlayerStamina(staminaId, StaminaUtils::GetTimeFrameNow());
    // With a count of 3, the purchases at 0, 1 and 2 pass and the fourth is refused until the next
    // time frame brings another row.
    if (purchases->count >= pack->count) return Refusal{ErrorCode::STAMINA_REACH_LIMIT};
    const Price price = StaminaUtils::PriceOf(*pack);
    if (const auto lack = price.Check()) return *lack;

    // The limit of the regular gain isn't applied here: 28 and a pack of 10 make 38.
    save->stamina->value = AddHeld(save->stamina->value, pack->value);
    price.Pay("stamina", {{"stamina_id", std::to_string(staminaId)}});
    if (pack->price_unit == "ad") {
        GameTracking::TrackAds(*save);
        Marks::Set(GamePlayerPrefs::LAST_TIME_STAMINA_ADS, GamePlayerPrefs::AsStored(Time::LocalNow()));
    }
    // Raised before CallSuccess, which stores the row, queues it for the sync and puts it in the
    // answer.
    purchases->count++;
    return all.Commit(CallSuccess(DBStamina::kRegenerates, pack->value, purchases, save));
}

}
