/*
 * Declares the ways to open chests, all answering with OpenChestResponse.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/ShopResponses.h"

// Chests.
namespace APIHelper {
// Takes the uids of particular chests, whereas the operations below name a chest type.
extern Local<OpenChestResponse(const List<Text>& chestUids)> OpenChest;
extern Local<OpenChestResponse(const Text& chestType, int num)> RubyOpenChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenFreeChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenAdsChest;
extern Local<OpenChestResponse(const Text& chestType)> OpenAdsPremiumChest;
extern Local<OpenChestResponse(const Text& chestType, int num)> OpenHeroShardChest;
}
