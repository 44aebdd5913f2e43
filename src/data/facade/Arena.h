#pragma once
#include "data/records/Boards.h"
#include "data/records/ShopConfig.h"

// The arena: the player's state, the boards with their opponents, and the goods of its markets.
namespace DBHelper {
bool IsEmptyArena();                                 // the player hasn't entered it yet
Row<DBPlayerArena> GetPlayerArena(bool forceReload); // a new one, with the heroes of now, when forced or missing

// A board: 0 to 9 the leagues, 100 the current opponents.
Rows<DBTopArena> GetTopArena(int board);
Rows<DBTopArena> GetTopArenaByType(const Text& type);
Row<DBTopArena> GetArenaEnemy(int enemyId); // by player id
void ClearArena(int board);
void ReplaceTopArena(int board, const Rows<DBTopArena>& listTopArena);

// A market: "arena" or "black_market".
Rows<DBArenaShop> GetListArenaShop(const Text& market_type);
Rows<DBArenaShopGenerateItem> GetGeneratedShopItems(const Text& market_type);
void ReplaceArenaGeneratedItems(const Text& market_type, const Rows<DBArenaShopGenerateItem>& items);
}
