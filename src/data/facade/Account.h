#pragma once
#include "data/records/PlayerAccount.h"

// Who plays, and the save row. There is one player's data at a time.
namespace DBHelper {

extern Row<DBPlayer> cache_player;
extern Row<DBGameData> cache_gameData;

constexpr int kGuestId = 1; // of whoever has no account; those of accounts are higher
int GetPlayerId();
Row<DBPlayer> GetPlayer();
void SavePlayer(const Row<DBPlayer>& player); // the only one afterwards
void RestoreToken();                          // from the player's row, where the preferences were lost
void SetIsHack();                             // flags the account as a cheater's

Row<DBGameData> GetGameData();
void SaveGameData(const Row<DBGameData>& gameData);
void ReplaceGameData(const Row<DBGameData>& gameData); // the only one afterwards
Text GetGameDataHash(const Row<DBGameData>& gameData);

}
