#pragma once
#include "data/records/Boards.h"

// Opponents that this device makes up, from the table arena_hero_bot.
namespace BotUtils {

constexpr int ENEMY_BOARD = 100;      // holds the player's current opponents
constexpr int ENEMY_POWER_BOARD = 99; // the players that the backend offers by power
constexpr int ENEMY_STATUS_FREE = 0;
constexpr int ENEMY_STATUS_PLAYED = 1;

Row<DBTopArena> CreateFakeEnemy(int board); // not stored

}
