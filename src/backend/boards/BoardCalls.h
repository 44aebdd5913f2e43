#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/Boards.h"

struct ArenaTopData {
    Text board;
    Rows<DBTopArena> top;
    Rows<DBTopArena> enemy; // opponents by power
    int arena_board = 0;    // the player's league; below 0 when it isn't told
    int player_rank = 0;
};
using V2_ArenaTopResponse = ResponseWith<ArenaTopData>;

struct LeaderBoardData {
    Rows<DBLeaderBoard> top_total_power;
    Rows<DBLeaderBoard> top_best_hero;
    Rows<DBLeaderBoard> top_total_gold;
};
using V2_GetLeaderBoardResponse = ResponseWith<LeaderBoardData>;

// The lists that only the backend can know. Their rows are checked and stored before the caller hears of them.
namespace APIHelper {

// A league's list. Where no backend is set, the answer is an empty list, at once.
void PreloadArenaTop(int board, int power, int timeOut, const ResponseCallback<V2_ArenaTopResponse>& callback);
// The same, but the last answer that this player got serves again, whatever board it was for.
void GetArenaTop(int board, int power, int timeOut, const ResponseCallback<V2_ArenaTopResponse>& callback);
void GetLeaderBoard(const ResponseCallback<V2_GetLeaderBoardResponse>& callback);

}
