#pragma once
#include "data/records/Boards.h"

// The boards pass on whatever other devices have sent. Their rows are made fit for use before they are stored.
namespace OtherPlayers {

// Leaves the first three heroes that can fight here, with the items that are known here, and levels within their range.
// The row has an arena record and a team afterwards, perhaps an empty one.
void CheckTeam(DBTopArena& row);
void CheckHeroes(DBLeaderBoard& row); // the same for a leaderboard, but for the limit of three
bool HasTeam(const DBTopArena& row);
// For teams that nobody told a power of, like those that come with the game: as their own device would compute it.
void ComputePowers(const Rows<DBTopArena>& rows);

}
