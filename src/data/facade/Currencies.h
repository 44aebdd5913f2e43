#pragma once
#include "data/records/PlayerAccount.h"

// Each changes a balance of the save row, which the caller saves afterwards, and tells the analytics where in the game
// it happened; customData goes along. Nothing is refused: callers know what the player can afford. 0 changes nothing.
namespace DBHelper {
using CustomData = Map<Text, Text>;

void IncreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData = {});
void DecreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData = {});
void IncreaseRuby(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData = {});
void DecreaseRuby(const Row<DBGameData>& gameData, int value_change, const Text& location, CustomData customData = {});
void IncreaseBPToken(const Row<DBGameData>& gameData, int value_change, const Text& location,
                     CustomData customData = {});
void ResetBPToken(const Row<DBGameData>& gameData, const Text& location, CustomData customData = {});
}
