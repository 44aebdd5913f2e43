/*
 * Ties the arena operations to their OfflineLogic functions; BuyShopArena goes to BuyArenaShopItem
 * and ResetArenaShop to ResetShop.
 */
#include "backend/operations/ArenaOperations.h"

#include "economy/arena/ArenaActions.h"

namespace APIHelper {

COMPUTED_BY(ResetArena, OfflineLogic::ResetArena)
COMPUTED_BY(FinishArenaMatch, OfflineLogic::FinishArenaMatch)
COMPUTED_BY(BuyShopArena, OfflineLogic::BuyArenaShopItem)
COMPUTED_BY(BuyArenaTicket, OfflineLogic::BuyArenaTicket)
COMPUTED_BY(ResetArenaShop, OfflineLogic::ResetShop)

}
