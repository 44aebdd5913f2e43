#include "economy/shop/StaminaActions.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/tuning/StaminaTuning.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {

GainStaminaResponse GainStamina() {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const int most = DBHelper::GetConfigInt(Tuning::STAMINA_MAX_OR_NONE);
    const int gain = DBHelper::GetConfigInt(Tuning::STAMINA_GAIN_VALUE);
    const bool canGain = save->stamina && save->stamina->type == DBStamina::kRegenerates;
    if (canGain && gain > 0 && save->stamina->value < most) {
        const int before = save->stamina->value, after = std::min(AddHeld(before, gain), most);
        save->stamina->value = after;
        GameTracking::TrackAssetIncrease(*save, "stamina", "hourly", {gain, before, after});
        save->stamina->start_time = Time::UtcNow();
        KeepGameData(save);
    }
    return all.Commit(Done<GainStaminaResponse>({.game_data = save}));
}

void CallSuccess(int stamina_type, int stamina_value, const Row<DBPlayerStamina>& purchases,
                 const Row<DBGameData>& gameData, const ResponseCallback<BuyStaminaResponse>& onFinish) {
    Transaction all;
    KeepGameData(gameData);
    DBHelper::AddNewItem(purchases);
    TaskCreator::AddTaskUpdateStamina(purchases);
    const auto response = all.Commit(Done<BuyStaminaResponse>({.game_data = gameData,
                                                               .player_stamina = purchases,
                                                               .stamina_type = stamina_type,
                                                               .stamina_value = stamina_value}));
    if (onFinish) onFinish(true, 0, &response);
}

}
