#pragma once
#include "data/records/Boards.h"
#include "framework/rules/TimeFrames.h"

// Who the player may fight: three opponents for each frame of the arena. Near the top of a league they come from it,
// for other strong players from the board by power, and for whoever finds nobody there they are bots.
namespace EnemyUtils {

Rows<DBTopArena> GetListArenaEnemy(); // the unfought ones, by rank; draws whoever is missing
Rows<DBTopArena> RandomNewEnemy();    // in place of all
Text JoinPlayerIds(const Rows<DBTopArena>& rows);
TimeFrame CurrentFrame();

}
