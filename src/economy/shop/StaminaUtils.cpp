/*
 * Works out the price of a stamina pack and how many are left, with purchases looked up under the
 * key of the current time frame, so a new frame has its own count.
 */
#include "economy/shop/StaminaUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Shop.h"
#include "data/tuning/StaminaTuning.h"
#include "framework/rules/TimeFrames.h"

namespace StaminaUtils {

Text GetTimeFrameNow() { return MyUtils::GetTimeFrameNow(DBHelper::GetConfigInt(Tuning::STAMINA_TIME_FRAME)); }

int GetCount(const DBStaminaConfig& pack) {
    return pack.count - DBHelper::GetPlayerStamina(pack.staminaId, GetTimeFrameNow())->count;
}

// An ad pack has an empty price.
Price PriceOf(const DBStaminaConfig& pack) { return pack.price_unit == "ruby" ? Price::Ruby(pack.price) : Price(); }

bool IsUnlimited() {
    const auto save = DBHelper::GetGameData();
    return save && save->stamina && save->stamina->type != DBStamina::kRegenerates;
}

}
