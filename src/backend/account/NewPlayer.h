#pragma once
#include "backend/sync/TaskRunner.h"

// A guest gets an account: the backend gives an id and a token, and everything the guest owns moves to that id.
namespace NewPlayer {
void Register(const Row<DBUpdateTask>& row, TaskRunner::OnComplete onComplete);
void MoveTo(const Row<DBPlayer>& player); // who plays goes on as this one
void MigrateNewPlayerId(int playerId);    // whatever is in the player's tables is his from now on
// The program may have ended between the stored token and the move.
void FinishInterruptedMove();
}
