#pragma once
#include "data/records/PlayerAccount.h"

// Each changes a balance of the save row, which the caller saves afterwards, and tells the analytics where in the game
// it happened; customData goes along. Nothing is refused: callers know what the player can afford. 0 changes nothing.
namespace DBHelper {
using Save = const Row<DBGameData>&;
using CustomData = Map<Text, Text>;

void IncreaseGold(Save gameData, std::int64_t value_change, const Text& location, CustomData customData = {});
void DecreaseGold(Save gameData, std::int64_t value_change, const Text& location, CustomData customData = {});
void IncreaseRuby(Save gameData, std::int64_t value_change, const Text& location, CustomData customData = {});
void DecreaseRuby(Save gameData, int value_change, const Text& location, CustomData customData = {});
void IncreaseBPToken(Save gameData, int value_change, const Text& location, CustomData customData = {});
void ResetBPToken(Save gameData, const Text& location, CustomData customData = {});
}
