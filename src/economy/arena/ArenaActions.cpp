/*
 * Carries out the player's actions in the arena: new opponents, the result of a match, tickets and
 * purchases in the markets. Each action that changes something opens a transaction, checks before
 * it charges, changes the rows and commits with its answer; an early return leaves the transaction
 * uncommitted. Prices and stakes come from ArenaUtils and ArenaShopUtils, so this code decides the
 * order of the steps rather than the amounts.
 */
#include "economy/arena/ArenaActions.h"

#include <algorithm>

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Rows.h"
#include "data/state/ArenaManager.h"
#include "economy/arena/ArenaShopUtils.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/arena/BotUtils.h"
#include "economy/arena/EnemyUtils.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"

namespace OfflineLogic {

using ArenaUtils::KeepArena;
using ArenaUtils::MyArena;

static constexpr Price::Codes kArenaLack{.ruby = ErrorCode::ARENA_NOT_ENOUGH_RUBY};
static constexpr Price::Codes kMarketLack{.gold = ErrorCode::BLACK_MARKET_NOT_ENOUGH_GOLD,
                                          .ruby = ErrorCode::BLACK_MARKET_NOT_ENOUGH_RUBY};

Rows<DBTopArena> GetListArenaEnemy() { return EnemyUtils::GetListArenaEnemy(); }

V2_ResetArenaResponse ResetArena(bool needRuby) {
    Transaction all;
    const Price price = needRuby ? ArenaUtils::PriceOfNewOpponents() : Price();
    if (const auto lack = price.Check(kArenaLack)) return *lack;

    // The old board is read here, before the draw, so that the comparison is with the opponents
    // listed until now. Somebody who returns with another status counts as new, for instance a
    // fought opponent who can be fought again.
    const auto isNew = [before = DBHelper::GetTopArena(BotUtils::ENEMY_BOARD)](const Row<DBTopArena>& one) {
        const auto isSame = [&](const auto& old) { return old->id == one->id && old->status == one->status; };
        return std::ranges::none_of(before, isSame);
    };
    const auto opponents = EnemyUtils::RandomNewEnemy();
    const bool bringsSomebody = std::ranges::any_of(opponents, isNew); // a small league may have nobody else
    // The price was checked above, but it is charged only when the draw brings a change.
    if (bringsSomebody && !price.IsFree()) price.Pay("arena_reset");
    const auto save = DBHelper::GetGameData();
    const auto arena = MyArena();
    arena->enemy = EnemyUtils::JoinPlayerIds(opponents);
    KeepGameData(save);
    KeepArena(arena);
    return all.Commit(Done<V2_ResetArenaResponse>({.game_data = save, .list_enemy = opponents, .player_arena = arena}));
}

// Trophies and tokens stop at zero: 5 with a change of -8 becomes 0.
static int Changed(int amount, int by) { return std::max(AddHeld(amount, by), 0); }

static void MarkOpponentAsFought() {
    const ArenaManager* match = ArenaManager::Existing();
    // Without a match, or without an opponent in it, there is nothing to mark.
    if (!match || !match->m_Enemy) return;
    match->m_Enemy->status = BotUtils::ENEMY_STATUS_PLAYED;
    DBHelper::AddNewItem(match->m_Enemy);
}

// The backend gets the whole change: what is stored here may be old.
static void ChangeTrophiesOf(const Row<DBTopArena>& opponent, int change) {
    if (opponent->arena) opponent->arena->trophy = Changed(opponent->arena->trophy, change);
    DBHelper::AddNewItem(opponent);
    TaskCreator::AddUpdateEnemyTrophy(DBEnemyTrophy{.player_id = opponent->playerId, .trophy_change = change});
}

V2_ArenaMatchResponse FinishArenaMatch(bool isWin, int enemyPlayerId, int aliveHero, int myRank, int enemyRank,
                                       int board) {
    Transaction all;
    const auto arena = MyArena();
    // The rank passed in feeds the formulas, while the rank found on the stored board decides
    // which set of formulas applies.
    const auto stakes = ArenaUtils::GetStakes(
        {.myRank = myRank, .aliveHeroes = aliveHero, .enemyRank = enemyRank, .board = board}, ArenaUtils::FindMyRank());
    // The two sides mirror each other: the opponent gets the defeat stakes when the player wins,
    // and the win stakes otherwise.
    const ArenaUtils::Loot mine = isWin ? stakes.win : stakes.defeat;
    const ArenaUtils::Loot theirs = isWin ? stakes.defeat : stakes.win;

    // Stakes carry no sign, so a defeat worth 8 trophies is turned into -8 here. Tokens are added
    // after a defeat too.
    arena->trophy = Changed(arena->trophy, isWin ? mine.trophies : -mine.trophies);
    arena->token = Changed(arena->token, mine.tokens);
    if (arena->heros) ++(isWin ? arena->heros->arena_win : arena->heros->arena_lose);
    MarkOpponentAsFought();
    KeepArena(arena);
    // An id of zero or less has no row to look up; then no opponent's trophies change and the
    // answer carries none.
    const auto opponent = enemyPlayerId > 0 ? DBHelper::GetArenaEnemy(enemyPlayerId) : nullptr;
    if (opponent) ChangeTrophiesOf(opponent, isWin ? -theirs.trophies : theirs.trophies);

    ArenaMatchData result;
    result.trophy = result.scoreA = mine.trophies;
    result.scoreB = theirs.trophies;
    result.arena_token = mine.tokens;
    result.player_arena = arena;
    result.enemy_arena = opponent;
    return all.Commit(Done<V2_ArenaMatchResponse>(result));
}

V2_BuyArenaTicketResponse BuyArenaTicket() {
    Transaction all;
    const Price price = ArenaUtils::PriceOfTicket();
    // The check has to precede the payment, so that a lack is answered with the arena's own error
    // code.
    if (const auto lack = price.Check(kArenaLack)) return *lack;

    price.Pay("arena_ticket");
    const auto save = DBHelper::GetGameData();
    const auto arena = MyArena();
    arena->ticket++;
    KeepGameData(save);
    KeepArena(arena);
    return all.Commit(Done<V2_BuyArenaTicketResponse>({.game_data = save, .player_arena = arena, .ticket = 1}));
}

V2_ArenaShopResponse BuyArenaShopItem(const Row<DBArenaShopGenerateItem>& item) {
    Transaction all;
    // The reward is worked out before the price, so an unknown thing is refused before anything is
    // charged. A null item gives no bundle either, which ends the next test before it reads the
    // status.
    const auto bundle = item ? ArenaShopUtils::GetArenaShopItemReward(*item) : std::nullopt;
    if (!bundle || item->status > 0) return Refusal{ErrorCode::SHOP_WRONG_TYPE};
    const Price price = ArenaShopUtils::PriceOf(*item);
    if (const auto lack = price.Check(kMarketLack)) return *lack;

    price.Pay("market", {{"item_id", std::to_string(item->item_id)}});
    const auto sold = std::make_shared<DBArenaShopGenerateItem>(*item); // the market still shows the other one
    // From now on the status test above refuses this item.
    sold->status = 1;
    DBHelper::AddNewItem(sold);
    BuyArenaShopData bought;
    bought.ImportFrom(GiveReward(*bundle, DBHelper::GetGameData(), "arena_shop"));
    bought.player_arena = MyArena();
    DBHelper::AddNewItem(bought.player_arena);
    return all.Commit(Done<V2_ArenaShopResponse>(bought));
}

V2_ArenaShopResetResponse ResetShop(const Text& market_type) {
    Transaction all;
    const Price price = ArenaShopUtils::PriceOfNewStock(market_type);
    if (const auto lack = price.Check(kArenaLack)) return *lack;

    price.Pay("arena_shop_reset");
    const auto save = DBHelper::GetGameData();
    KeepGameData(save);
    // This leaves the remembered frame alone, so a bought stock still gives way to a new one when
    // the current frame ends.
    ArenaShopUtils::ResetShopItems(market_type);
    return all.Commit(Done<V2_ArenaShopResetResponse>({.game_data = save}));
}

}
