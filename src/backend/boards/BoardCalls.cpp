/*
 * Fetches the arena list and the leaderboards from the backend and writes their rows to the local
 * tables. A request for the arena list remembers who asked, and its answer is stored and cached
 * only while that player and token are still current. GetArenaTop serves the cached answer and
 * turns to PreloadArenaTop when there is none or when it belongs to someone else. With no endpoint
 * set, PreloadArenaTop runs the same handler on an empty answer.
 */
#include "backend/boards/BoardCalls.h"

#include "backend/api/APIService.h"
#include "backend/api/Keeping.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/arena/BotUtils.h"
#include "economy/arena/OtherPlayers.h"
#include "economy/kit/Answer.h"
#include "framework/objects/SimpleLog.h"

REFLECT(ArenaTopData, board, top, enemy, arena_board, player_rank)
REFLECT_DERIVED(V2_ArenaTopResponse, BaseResponse, data)
REFLECT(LeaderBoardData, top_total_power, top_best_hero, top_total_gold)
REFLECT_DERIVED(V2_GetLeaderBoardResponse, BaseResponse, data)

namespace APIHelper {

namespace {

// The default initialisers read the id and the token at construction, so an Asker is a snapshot to
// compare with the present later.
struct Asker {
    int playerId = DBHelper::GetPlayerId();
    Text token = GetPlayerToken();

    bool StillPlays() const { return playerId == DBHelper::GetPlayerId() && token == GetPlayerToken(); }
};

struct ArenaListCache {
    std::optional<V2_ArenaTopResponse> cacheArenaListResponse;
    Asker asker;
};
ArenaListCache& Cache() { return World::Get().Module<ArenaListCache>(); }

void StoreBoard(int board, const Rows<DBTopArena>& rows) {
    // Must run before the id lookups below, which see whatever rows the table still holds.
    DBHelper::ClearArena(board);
    Rows<DBTopArena> checked;
    for (const auto& row : rows) {
        OtherPlayers::CheckTeam(*row);
        // An empty or taken id is rebuilt from board and player: player 42 on board 3 gets "3_42".
        row->board = board;
        // One player may be on two boards, and must not take his own place on the other.
        if (row->id.empty() || DBHelper::GetItemByKey<DBTopArena>(row->id))
            row->id = std::to_string(board) + "_" + std::to_string(row->playerId);
        checked.Add(row);
    }
    DBHelper::AddNewItems(checked);
}

void StoreArenaList(int board, const ArenaTopData& list) {
    // Both lists and the player's league are written under one transaction, committed at the end.
    Transaction all;
    StoreBoard(board, list.top);
    if (!list.enemy.IsNull()) StoreBoard(BotUtils::ENEMY_POWER_BOARD, list.enemy);
    const auto arena = DBHelper::GetPlayerArena(/*forceReload*/ false);
    // An arena_board of -1 fails this test, so the player's own league stays as it was.
    const bool isLeague = list.arena_board >= 0 && list.arena_board < ArenaUtils::kLeagues;
    if (isLeague && list.arena_board != arena->board) {
        arena->board = list.arena_board;
        DBHelper::AddNewItem(arena);
    }
    all.Commit();
}

bool StoreLeaderBoards(const V2_GetLeaderBoardResponse& answer) {
    auto all = Rows<DBLeaderBoard>::Empty();
    // The three lists are gathered first, so that the table is replaced once with all of them.
    for (const auto& board : {answer.data.top_total_power, answer.data.top_best_hero, answer.data.top_total_gold})
        for (const auto& row : board) OtherPlayers::CheckHeroes(*all.Add(row));
    DBHelper::ReplaceItems(all);
    return true;
}

}

void PreloadArenaTop(int board, int power, int timeOut, const ResponseCallback<V2_ArenaTopResponse>& callback) {
    // Asker() is evaluated here, before the request goes out, not when the answer arrives.
    const auto onAnswer = Keeping<V2_ArenaTopResponse>(callback, [board, asker = Asker()](const auto& answer) {
        // An answer that comes after a change of player or token is dropped before it touches the
        // tables or the cache.
        if (!asker.StillPlays()) return false;
        SimpleLog::Log("Arena list:", true, answer.error_code);
        StoreArenaList(board, answer.data);
        Cache() = {answer, asker};
        return true;
    });
    if (APIService::API_ENDPOINT.empty()) {
        const auto nobody = Done<V2_ArenaTopResponse>({.arena_board = -1});
        return onAnswer(true, 0, &nobody);
    }
    const auto url = APIService::Url(
        "/v2/arena/get_list",
        {{"token", GetPlayerToken()}, {"key", std::to_string(board)}, {"power", std::to_string(power)}});
    APIService::getInstance()->SendBaseRequest<V2_ArenaTopResponse>(url, onAnswer, timeOut);
}

void GetArenaTop(int board, int power, int timeOut, const ResponseCallback<V2_ArenaTopResponse>& callback) {
    if (!Cache().asker.StillPlays()) Cache().cacheArenaListResponse.reset();
    // This is a copy, so the pointer handed to the callback stays valid throughout the call even
    // if the cache is replaced meanwhile.
    const auto cached = Cache().cacheArenaListResponse;
    if (!cached) return PreloadArenaTop(board, power, timeOut, callback);
    if (callback) callback(true, cached->error_code, &*cached);
}

void GetLeaderBoard(const ResponseCallback<V2_GetLeaderBoardResponse>& callback) {
    APIService::getInstance()->SendBaseRequest<V2_GetLeaderBoardResponse>(
        APIService::Url("/v2/leaderboard/get_top"), Keeping<V2_GetLeaderBoardResponse>(callback, StoreLeaderBoards));
}

}
