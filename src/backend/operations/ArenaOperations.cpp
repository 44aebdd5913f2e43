#include "backend/operations/ArenaOperations.h"

#include "backend/operations/NotBuilt.h"

namespace APIHelper {

COMPUTED_BY(ResetArena, NotBuilt)
COMPUTED_BY(FinishArenaMatch, NotBuilt)
COMPUTED_BY(BuyShopArena, NotBuilt)
COMPUTED_BY(BuyArenaTicket, NotBuilt)
COMPUTED_BY(ResetArenaShop, NotBuilt)

}
