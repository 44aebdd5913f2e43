/*
 * Adds to and takes from the gold, ruby and bp_token balances of a save row by way of
 * GameTracking, which is handed the asset's name, the balance and the place together. Gold and
 * ruby lie on the row itself, while bp_token and the amounts spent lie in the counters that
 * CountersOf finds for it. The row must not be null.
 */
#include "data/facade/Currencies.h"

#include "services/analytics/GameTracking.h"

using GameTracking::CountersOf;

namespace DBHelper {

void IncreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change == 0) return;
    GameTracking::Increase(*gameData, "gold", gameData->gold, value_change, location, customData);
}
void IncreaseRuby(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change == 0) return;
    GameTracking::Increase(*gameData, "ruby", gameData->ruby, value_change, location, customData);
}
void IncreaseBPToken(const Row<DBGameData>& gameData, int value_change, const Text& location, CustomData customData) {
    if (value_change == 0) return;
    GameTracking::Increase(*gameData, "bp_token", CountersOf(*gameData).bp_token, value_change, location, customData);
}
void ResetBPToken(const Row<DBGameData>& gameData, const Text& location, CustomData customData) {
    // The old count is kept while the counter is zeroed, because the analytics still need it. A
    // reset is reported even if the count was 0 already.
    const int before = std::exchange(CountersOf(*gameData).bp_token, 0);
    GameTracking::TrackAssetIncrease(*gameData, "bp_token", location, {0, before, 0}, customData);
}

void DecreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change == 0) return;
    int& spent = CountersOf(*gameData).gold_spent;
    spent = AddHeld(spent, value_change);
    GameTracking::Decrease(*gameData, "gold", gameData->gold, value_change, location, customData);
    // The total is what is held plus what was spent, so it is worked out after both have changed.
    // With 100 gold held and 40 spent, paying 30 gives 70 and 70, and the total stays 140.
    gameData->total_gold = AddHeld(gameData->gold, spent);
}
void DecreaseRuby(const Row<DBGameData>& gameData, int value_change, const Text& location, CustomData customData) {
    if (value_change == 0) return;
    int& spent = CountersOf(*gameData).ruby_spent;
    spent = AddHeld(spent, value_change);
    GameTracking::Decrease(*gameData, "ruby", gameData->ruby, value_change, location, customData);
}

}
