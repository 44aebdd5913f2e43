/*
 * Chooses whom the player can fight and keeps them on one board. GetListArenaEnemy either draws a
 * whole new set, when the frame has changed or nobody unfought is left, or fills the gaps in the
 * present one. Both ways ask RealPlayers first, and an empty answer from it means bots. Real
 * opponents are copies with an id and board of their own, so the boards they come from stay as
 * they are. The player's own arena row holds the frame of the last draw, which decides when the
 * next is due.
 */
#include "economy/arena/EnemyUtils.h"

#include <algorithm>

#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/tuning/ArenaTuning.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/arena/BotUtils.h"
#include "economy/arena/OtherPlayers.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "services/remote/ArenaKeys.h"

namespace EnemyUtils {

using ArenaUtils::MyArena;
using BotUtils::ENEMY_BOARD;

namespace {

constexpr int kOpponents = 3;
// Inclusive: rank 40 still draws from the league, rank 41 doesn't.
constexpr int kLastRanked = 40;

// Who stands in when nobody lies within a window of power: somebody weaker, or somebody stronger.
enum RangeKind { RANGE_MIN, RANGE_MAX };

// The new list shares its rows with the old one and keeps their order; a change to a row shows in
// both.
Rows<DBTopArena> Where(const Rows<DBTopArena>& rows, auto isWanted) {
    auto wanted = Rows<DBTopArena>::Empty();
    for (const auto& row : rows)
        if (isWanted(*row)) wanted.Add(row);
    return wanted;
}

bool IsFree(const DBTopArena& row) { return row.status == BotUtils::ENEMY_STATUS_FREE; }

// The windows of power read arena->heros without a test, so rows without a team have to be dropped
// here.
Rows<DBTopArena> OthersOf(int board) {
    return Where(DBHelper::GetTopArena(board), [me = MyArena()->playerId](const DBTopArena& row) {
        return row.playerId != me && OtherPlayers::HasTeam(row);
    });
}

// The players from whom opponents are drawn; without any they are bots. Who is alone in his league counts as unranked.
Rows<DBTopArena> RealPlayers() {
    const int rank = ArenaUtils::FindMyRank();
    if (rank >= 0 && rank <= kLastRanked)
        if (const auto league = OthersOf(MyArena()->board); !league.empty()) return league;
    // Below this power the empty list makes the callers turn to bots.
    if (MyArena()->power < GetRemoteConfigInt(MyFirebase::ARENA_MATCHING_POWER)) return Rows<DBTopArena>::Empty();
    const auto byPower = OthersOf(BotUtils::ENEMY_POWER_BOARD);
    // GetEnemyFromRange compares total_power, so rows that lack one must get it before they are
    // drawn from.
    OtherPlayers::ComputePowers(byPower);
    return byPower;
}

// Compares playerId, not id, because DrawOpponent gives its copies a changed id.
Rows<DBTopArena> Candidates(const Rows<DBTopArena>& players, const Rows<DBTopArena>& taken) {
    return Where(players, [&](const DBTopArena& row) {
        return !std::ranges::count(taken, row.playerId, &DBTopArena::playerId);
    });
}

// Null only when there are no candidates. The row is copied before it is changed, or the player
// would vanish from the board he was drawn from.
Row<DBTopArena> DrawOpponent(const Rows<DBTopArena>& candidates) {
    if (candidates.empty()) return nullptr;
    const auto opponent = std::make_shared<DBTopArena>(*candidates[Random::Range(0, candidates.Count())]);
    opponent->id = "enemy_" + opponent->id;
    opponent->type = Text();
    opponent->board = ENEMY_BOARD;
    return opponent;
}

// Tries the window first, then one side of it, then everybody. For 900 to 1100 and candidates of
// 700 and 1300, RANGE_MIN falls back to 700 and RANGE_MAX to 1300; with 1300 alone, RANGE_MIN
// finds nobody weaker and takes him all the same.
Row<DBTopArena> GetEnemyFromRange(const Rows<DBTopArena>& candidates, double min, double max, RangeKind kind) {
    const auto isNotAbove = [&](const DBTopArena& row) { return row.arena->heros->total_power <= max; };
    const auto isNotBelow = [&](const DBTopArena& row) { return row.arena->heros->total_power >= min; };
    auto fitting = Where(Where(candidates, isNotAbove), isNotBelow);
    if (fitting.empty()) fitting = kind == RANGE_MIN ? Where(candidates, isNotAbove) : Where(candidates, isNotBelow);
    return DrawOpponent(fitting.empty() ? candidates : fitting);
}

Row<DBTopArena> DrawNear(double power, const Rows<DBTopArena>& candidates, RangeKind kind) {
    const int around = GetRemoteConfigInt(MyFirebase::ARENA_COMPETITOR_NORMAL);
    return GetEnemyFromRange(candidates, power - around, power + around, kind);
}

// One draw for each window, without those already chosen, so fewer than three players give a
// shorter list. With power 1000, hard 300, easy 200 and a reach of 100, the windows are 900 to
// 1100, 1200 to 1400 and 700 to 900.
Rows<DBTopArena> GetRandomFromTop(const Rows<DBTopArena>& players) {
    const double power = ArenaUtils::GetMyBestPower();
    const std::pair<double, RangeKind> windows[] = {
        {power, RANGE_MIN},
        {power + GetRemoteConfigInt(MyFirebase::ARENA_COMPETITOR_HARD), RANGE_MAX},
        {power - GetRemoteConfigInt(MyFirebase::ARENA_COMPETITOR_EASY), RANGE_MIN}};
    auto chosen = Rows<DBTopArena>::Empty();
    for (const auto& [middle, kind] : windows)
        if (const auto found = DrawNear(middle, Candidates(players, chosen), kind)) chosen.Add(found);
    MyArena()->enemy = JoinPlayerIds(chosen);
    MyArena()->time_frame = CurrentFrame().key;
    return chosen;
}

Rows<DBTopArena> ThreeBots() {
    Rows<DBTopArena> bots;
    while (bots.Count() < kOpponents) bots.Add(BotUtils::CreateFakeEnemy(ENEMY_BOARD));
    // Bots all have playerId -1, so there are no ids to note, and those of an earlier draw must
    // not remain.
    MyArena()->enemy = "";
    return bots;
}

// Anybody takes the place of the fought, who stay on the board, so that they aren't drawn again.
Rows<DBTopArena> UpdateExistingEnemy() {
    auto present = DBHelper::GetTopArena(ENEMY_BOARD);
    const auto players = RealPlayers();
    // Counts only the unfought, while Candidates leaves out everybody present. With one of three
    // fought, free starts at 2 and one opponent is added.
    for (int free = Where(present, IsFree).Count(); free < kOpponents; ++free) {
        const auto next =
            players.empty() ? BotUtils::CreateFakeEnemy(ENEMY_BOARD) : DrawOpponent(Candidates(players, present));
        // Every real player is on the board already; the list stays shorter than three.
        if (!next) break;
        present.Add(next);
    }
    DBHelper::ReplaceTopArena(ENEMY_BOARD, present);
    return Where(present, IsFree);
}

void EnterFrame(const Text& frame) {
    const auto arena = MyArena();
    // Wins and defeats are counted per frame. When a new draw is due only because all were fought,
    // the frame is the same and the counts stay.
    if (arena->time_frame != frame && arena->heros) arena->heros->arena_win = arena->heros->arena_lose = 0;
    arena->time_frame = frame;
    DBHelper::AddNewItem(arena);
}

}

Rows<DBTopArena> GetListArenaEnemy() {
    Transaction all;
    const Text frame = CurrentFrame().key;
    const bool isDue = MyArena()->time_frame != frame || Where(DBHelper::GetTopArena(ENEMY_BOARD), IsFree).empty();
    // Has to run before RandomNewEnemy, which may write the new frame into the row; the comparison
    // in EnterFrame would then find no change and keep the old counts.
    if (isDue) EnterFrame(frame);
    const auto opponents = isDue ? RandomNewEnemy() : UpdateExistingEnemy();
    // Opponents of equal rank keep the order in which they were drawn.
    std::ranges::stable_sort(opponents, {}, &DBTopArena::rank);
    return all.Commit(opponents);
}

Rows<DBTopArena> RandomNewEnemy() {
    const auto players = RealPlayers();
    const auto opponents = players.empty() ? ThreeBots() : GetRandomFromTop(players);
    DBHelper::ReplaceTopArena(ENEMY_BOARD, opponents);
    return opponents;
}

// Ids 12 and 7 give "12,7"; no rows give an empty text.
Text JoinPlayerIds(const Rows<DBTopArena>& rows) {
    std::string ids;
    for (const auto& row : rows) ids += (ids.empty() ? "" : ",") + std::to_string(row->playerId);
    return ids;
}

TimeFrame CurrentFrame() {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::ARENA_TIME_FRAME), Time::UtcNow());
}

}
