#pragma once
#include "data/records/PlayerAccount.h"

// What the player has used up, or has had once, stands in this device's preferences. His save row carries it to
// wherever he logs in next: else each log-in would begin the day anew.
namespace UsedUp {
void NoteIn(DBGameData& save); // before the backend hears of it
void TakeFrom(const DBGameData& save);
}
