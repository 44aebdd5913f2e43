#pragma once
#include <cstdint>

#include "framework/rules/GameMode.h"

enum class BossClass : std::int32_t;

// What the player has reached.
namespace GameUtils {
int GetActOfBoss(BossClass bossClass);
bool IsUnlock(GameMode gameMode); // survival, challenge and strike by the player's level, the arena by its room
bool IsUnlockAct(int actNumber);  // once the act's sixth mission is won
bool IsUnlockNewThemeAct();       // anything that needs more than the first maps
}
