#pragma once
#include <functional>

#include "engine/values/Text.h"

class SyncTask;

// The backend never replaces what it hasn't heard of. Whatever brings its state to this device, or takes the player off
// it, goes through here: a log-in's answer, a reload, another account, a log-out.
namespace Unheard {

bool IsAny();                       // of what he has done
bool IsAny(const SyncTask& change); // whether a change of this kind still waits, or was refused

// Sends every waiting row, then goes on. Rows that were refused to the last try hold nothing up. When others can't be
// sent now, this device keeps its own state and tries again later.
void TellFirst(std::function<void()> then, std::function<void()> whenItCant);

// Right before the player's rows are deleted or replaced: what would be lost is kept in a copy, and he will be told.
enum class Next { NewGame, AccountsGame };
void KeepOldGame(Next next); // nobody can come back to it
void KeepRest(Next next);    // the backend has the old game, maybe without the latest rows
Text TakeNotice();           // what to tell him; empty when there is nothing

}
