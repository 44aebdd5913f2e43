#pragma once
#include "backend/records/ShopResponses.h"

namespace OfflineLogic {
OpenChestResponse OpenChest(const List<Text>& chestUids); // owned ones; those that are gone or opened are left out
OpenChestResponse RubyOpenChest(const Text& chestType, int num);
OpenChestResponse RubyOpenHeroShardChest(const Text& chestType, int num);
OpenChestResponse OpenFreeChest(const Text& chestType);
OpenChestResponse OpenAdsChest(const Text& chestType);
OpenChestResponse OpenPremiumChest(const Text& chestType);
}
