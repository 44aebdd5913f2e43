#pragma once
#include <functional>

#include "data/records/PlayerAccount.h"

// An account may be played on several devices in turn. The backend keeps the save row that it was told last; what an
// older game here still has to tell mustn't replace a newer one there.
namespace OtherDevices {

void Remember(const Row<DBGameData>& save); // this device tells it now, or has loaded it
void Forget();                              // this device's game counts, whatever the account holds

// Whether the account's save row is one that this device doesn't know. False while it remembers none.
bool HavePlayed(const Row<DBGameData>& ofAccount);

// After a silence somebody else may have: then ask before anything is sent. Without an answer nobody can tell.
enum class Answer { Played, NotPlayed, None };
bool MayHavePlayed();
void AskIfPlayed(std::function<void(Answer answer)> then);
void NoteAnswer(); // the backend has just heard of this device

}
