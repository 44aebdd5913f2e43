/*
 * Declares the arena operations as extern objects, each typed by its response and its arguments.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/ModeResponses.h"
#include "data/records/Boards.h"

// The arena and its markets.
namespace APIHelper {
extern Local<V2_ResetArenaResponse(bool needRuby)> ResetArena;
// The caller supplies the outcome, both ranks and the board; the answer is a single
// V2_ArenaMatchResponse.
extern Local<V2_ArenaMatchResponse(bool isWin, int enemyPlayerId, int aliveHero, int myRank, int enemyRank, int board)>
    FinishArenaMatch;
extern Local<V2_ArenaShopResponse(const Row<DBArenaShopGenerateItem>& item)> BuyShopArena;
extern Local<V2_BuyArenaTicketResponse()> BuyArenaTicket;
extern Local<V2_ArenaShopResetResponse(const Text& market_type)> ResetArenaShop;
}
