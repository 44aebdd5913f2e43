#pragma once
#include "backend/records/ModeResponses.h"

// The arena's opponents, matches, tickets and markets.
namespace OfflineLogic {
Rows<DBTopArena> GetListArenaEnemy();
V2_ResetArenaResponse ResetArena(bool needRuby);
// Both scores of the answer are amounts without a sign. The opponent of ArenaManager counts as fought afterwards.
V2_ArenaMatchResponse FinishArenaMatch(bool isWin, int enemyPlayerId, int aliveHero, int myRank, int enemyRank,
                                       int board);
V2_BuyArenaTicketResponse BuyArenaTicket();
V2_ArenaShopResponse BuyArenaShopItem(const Row<DBArenaShopGenerateItem>& item); // and marks it as bought
V2_ArenaShopResetResponse ResetShop(const Text& market_type);
}
