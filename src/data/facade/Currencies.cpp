#include "data/facade/Currencies.h"

#include "economy/GameTracking.h"
#include "engine/values/Number.h"
#include "services/HMGameLog.h"

namespace {

struct Change {
    const char* type;
    const char* valueType;
    std::int64_t amount, before, after;
};

void Tell(const DBGameData& save, const Text& location, const Change& change, Map<Text, Text> data) {
    const auto put = [&](const char* name, std::int64_t value) { data[name] = std::to_string(value); };
    data["type"] = change.type;
    data["location"] = location;
    data["value_type"] = change.valueType;
    put("gold", save.gold);
    put("ruby", save.ruby);
    put("level", save.level);
    put("value_change", change.amount);
    put("value_after", change.after);
    put("value_before", change.before);
    HMGameLog::DoLogFirebase("asset_change", data);
}

// Adds to a balance and tells it. Nothing may run over: a balance stays at its limit.
template <class Balance>
void Increase(DBGameData& save, const char* type, Balance& balance, std::int64_t amount, const Text& location,
              const Map<Text, Text>& data) {
    const Balance before = balance;
    balance = AddHeld(balance, amount);
    Tell(save, location, {type, GameTracking::TYPE_INCREASE, amount, before, balance}, data);
}

DBUserProperty& CountersOf(DBGameData& save) { return save.data ? *save.data : save.data.emplace(); }

}

namespace DBHelper {

void IncreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change != 0) Increase(*gameData, "gold", gameData->gold, value_change, location, customData);
}
void IncreaseRuby(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change != 0) Increase(*gameData, "ruby", gameData->ruby, value_change, location, customData);
}
void IncreaseBPToken(const Row<DBGameData>& gameData, int value_change, const Text& location, CustomData customData) {
    if (value_change == 0) return;
    Increase(*gameData, "bp_token", CountersOf(*gameData).bp_token, value_change, location, customData);
}
void ResetBPToken(const Row<DBGameData>& gameData, const Text& location, CustomData customData) {
    const int before = std::exchange(CountersOf(*gameData).bp_token, 0);
    Tell(*gameData, location, {"bp_token", GameTracking::TYPE_INCREASE, 0, before, 0}, customData);
}

void DecreaseGold(const Row<DBGameData>& gameData, std::int64_t value_change, const Text& location,
                  CustomData customData) {
    if (value_change == 0) return;
    int& spent = CountersOf(*gameData).gold_spent;
    const std::int64_t before = gameData->gold;
    gameData->gold -= value_change;
    spent = AddHeld(spent, value_change);
    gameData->total_gold = AddHeld(gameData->gold, spent);
    Tell(*gameData, location, {"gold", GameTracking::TYPE_DECREASE, value_change, before, gameData->gold}, customData);
}
void DecreaseRuby(const Row<DBGameData>& gameData, int value_change, const Text& location, CustomData customData) {
    if (value_change == 0) return;
    int& spent = CountersOf(*gameData).ruby_spent;
    const std::int64_t before = gameData->ruby;
    gameData->ruby -= value_change;
    spent = AddHeld(spent, value_change);
    Tell(*gameData, location, {"ruby", GameTracking::TYPE_DECREASE, value_change, before, gameData->ruby}, customData);
}

}
