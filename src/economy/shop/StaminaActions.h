#pragma once
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
GainStaminaResponse GainStamina(); // once an hour
// The end of a purchase whose rows were changed in memory. Call it outside of a transaction: it answers after its own.
void CallSuccess(int stamina_type, int stamina_value, const Row<DBPlayerStamina>& purchases,
                 const Row<DBGameData>& gameData, const ResponseCallback<BuyStaminaResponse>& onFinish);
}
