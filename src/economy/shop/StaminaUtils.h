#pragma once
#include "data/records/ShopConfig.h"
#include "economy/kit/Price.h"

// Each stamina pack can be had so many times in a frame of time.
namespace StaminaUtils {
Text GetTimeFrameNow();
int GetCount(const DBStaminaConfig& pack); // what is left of it
Price PriceOf(const DBStaminaConfig& pack);
bool IsUnlimited(); // the player's stamina
}
