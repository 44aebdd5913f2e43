/*
 * Ties the chest operations to OfflineLogic; OpenAdsPremiumChest goes to OpenPremiumChest and
 * OpenHeroShardChest to RubyOpenHeroShardChest.
 */
#include "backend/operations/ChestOperations.h"

#include "economy/chests/ChestActions.h"

namespace APIHelper {

COMPUTED_BY(OpenChest, OfflineLogic::OpenChest)
COMPUTED_BY(RubyOpenChest, OfflineLogic::RubyOpenChest)
COMPUTED_BY(OpenFreeChest, OfflineLogic::OpenFreeChest)
COMPUTED_BY(OpenAdsChest, OfflineLogic::OpenAdsChest)
COMPUTED_BY(OpenAdsPremiumChest, OfflineLogic::OpenPremiumChest)
COMPUTED_BY(OpenHeroShardChest, OfflineLogic::RubyOpenHeroShardChest)

}
