/*
 * Adds one portion of stamina to the save and restarts its clock, all in one transaction. Stamina
 * that is full or doesn't regenerate is no error: the answer is a success with the save unchanged.
 */
#include "backend/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "economy/Answer.h"
#include "economy/GameTracking.h"
#include "economy/OfflineLogic.h"

namespace OfflineLogic {

GainStaminaResponse GainStamina() {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const int most = DBHelper::GetConfigInt("stamina_max", -1);
    const int gain = DBHelper::GetConfigInt("stamina_gain_value", -1);
    const bool canGain = save->stamina && save->stamina->type == DBStamina::kRegenerates;
    if (canGain && gain > 0 && save->stamina->value < most) {
        int& stamina = save->stamina->value;
        // The last portion is cut to fit: with 95 of 100 and a gain of 10, 5 are added.
        GameTracking::Increase(*save, "stamina", stamina, std::min(gain, most - stamina), "hourly");
        save->stamina->start_time = Time::UtcNow();
        DBHelper::SaveGameData(save);
        TaskCreator::AddTaskUpdateGameData();
    }
    return all.Commit(Done<GainStaminaResponse>({.game_data = save}));
}

}
