#pragma once
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
GainStaminaResponse GainStamina();            // once an hour
BuyStaminaResponse BuyStamina(int staminaId); // also beyond the limit of the hourly gain
}
