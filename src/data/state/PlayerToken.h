#pragma once
#include "engine/values/Text.h"

// The backend's key for the player: the id, "|" and a secret. Never log it.
namespace APIHelper {
inline Text& PLAYER_TOKEN = Resettable<Text>(""); // as known in memory

Text GetPlayerToken();                  // empty without an account
void SetPlayerToken(const Text& token); // throws when it can't be stored; it is known in memory all the same
void ClearPlayerToken();
int AccountOf(const Text& token); // the id in it; 0 without one
bool IsLoggedIn();                // by what is in memory: false before the first GetPlayerToken
}
