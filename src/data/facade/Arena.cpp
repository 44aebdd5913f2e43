/*
 * Reads and replaces the arena's rows: the player's entry, the boards and the goods of the
 * markets. Lookups filter by player, board or market type. Replacing a board or a market's goods
 * deletes the old rows and adds the new ones within one transaction. A missing player entry is
 * built on demand from the unlocked heroes.
 */
#include "data/facade/Arena.h"

#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/NewRow.h"
#include "data/facade/Rows.h"
#include "data/tuning/ArenaTuning.h"

namespace DBHelper {

constexpr int kLineUp = 3;

static Row<DBPlayerArena> FindPlayerArena() {
    return GetFirstWhere<DBPlayerArena>([id = GetPlayerId()](const auto& row) { return row.playerId == id; });
}
bool IsEmptyArena() { return !FindPlayerArena(); }

static DBArenaHeroData MakeLineUp() {
    DBArenaHeroData team{.hero_list = List<DBArenaHero>::Empty()};
    for (const auto& hero : GetListUnlockedHero()) {
        // Takes the first three in the list's order; with fewer unlocked heroes the team is
        // smaller.
        if (team.hero_list.Count() == kLineUp) break;
        team.total_power += team.hero_list.Add(hero->GetArenaHero()).power;
    }
    return team;
}
Row<DBPlayerArena> GetPlayerArena(bool forceReload) {
    // A forced reload skips the search, so the row is filled anew with the present team and a full
    // set of tickets.
    return OrNewRow(forceReload ? nullptr : FindPlayerArena(), [](DBPlayerArena& row) {
        row.heros = MakeLineUp();
        row.power = row.heros->total_power;
        row.enemy = "";
        row.time_frame = "";
        row.ticket = GetConfigInt(Tuning::ARENA_MAX_TICKET);
    });
}

Rows<DBTopArena> GetTopArena(int board) {
    return GetListWhere<DBTopArena>([&](const auto& row) { return row.board == board; });
}
Rows<DBTopArena> GetTopArenaByType(const Text& type) {
    return GetListWhere<DBTopArena>([&](const auto& row) { return row.type == type; });
}
Row<DBTopArena> GetArenaEnemy(int enemyId) {
    return GetFirstWhere<DBTopArena>([&](const auto& row) { return row.playerId == enemyId; });
}
void ClearArena(int board) {
    // The rows are listed before the database drops them, because the memory cache has to forget
    // each one separately.
    const auto known = GetTopArena(board);
    DBWrites::RemoveArenas(board);
    for (const auto& row : known) memoryCache.DeleteItem(row);
}
void ReplaceTopArena(int board, const Rows<DBTopArena>& listTopArena) {
    Transaction all;
    ClearArena(board);
    AddNewItems(listTopArena);
    all.Commit();
}

Rows<DBArenaShop> GetListArenaShop(const Text& market_type) {
    return GetListWhere<DBArenaShop>([&](const auto& row) { return row.market_type == market_type; });
}
Rows<DBArenaShopGenerateItem> GetGeneratedShopItems(const Text& market_type) {
    return GetListWhere<DBArenaShopGenerateItem>([&](const auto& row) { return row.market_type == market_type; });
}
void ReplaceArenaGeneratedItems(const Text& market_type, const Rows<DBArenaShopGenerateItem>& items) {
    // One transaction, so the old goods don't go without the new ones coming in.
    Transaction all;
    DeleteItems(GetGeneratedShopItems(market_type));
    AddNewItems(items);
    all.Commit();
}

}
