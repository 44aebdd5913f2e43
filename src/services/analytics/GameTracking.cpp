/*
 * Keeps counters and balances of the save row and reports balance changes as asset_change events.
 * The public functions change the value first and then hand amount, before and after to Track,
 * which adds the state of the save and sends it all through HMGameLog.
 */
#include "services/analytics/GameTracking.h"

#include "services/analytics/HMGameLog.h"

namespace GameTracking {

static void Track(const char* valueType, const DBGameData& save, const Text& asset, const Text& location,
                  const AssetChange& change, const Map<Text, Text>& customData) {
    // The caller's map is cloned, and the fixed fields are written after it, so they win over
    // custom ones of the same name.
    Map<Text, Text> data = customData.Clone();
    const auto put = [&](const char* name, std::int64_t value) { data[name] = std::to_string(value); };
    data["type"] = asset;
    data["location"] = location;
    data["value_type"] = valueType;
    // When the changed balance is a field of this save, the value told here is already the new
    // one.
    put("gold", save.gold);
    put("ruby", save.ruby);
    put("level", save.level);
    put("value_change", change.amount);
    put("value_after", change.after);
    put("value_before", change.before);
    HMGameLog::DoLogFirebase("asset_change", data);
}

void TrackAssetIncrease(const DBGameData& save, const Text& asset, const Text& location, const AssetChange& change,
                        const Map<Text, Text>& customData) {
    Track(TYPE_INCREASE, save, asset, location, change, customData);
}

void TrackAssetDecrease(const DBGameData& save, const Text& asset, const Text& location, const AssetChange& change,
                        const Map<Text, Text>& customData) {
    Track(TYPE_DECREASE, save, asset, location, change, customData);
}

void TakeUpTo(const DBGameData& save, const Text& asset, int& balance, int amount, const Text& location) {
    const int before = balance;
    // With a balance of 30 and an amount of 50, AddHeld gives -20 and the balance ends at 0, while
    // the event tells 50, 30 and 0. A negative amount takes nothing.
    balance = std::max(AddHeld(before, -std::max(amount, 0)), 0);
    TrackAssetDecrease(save, asset, location, {amount, before, balance});
}
void SpendStamina(DBGameData& save, int amount, const Text& location) {
    if (save.stamina && save.stamina->type == DBStamina::kRegenerates)
        TakeUpTo(save, "stamina", save.stamina->value, amount, location);
}

// The reference points into the save's optional, so it is good only until that is reset or the
// save goes.
DBUserProperty& CountersOf(DBGameData& save) { return save.data ? *save.data : save.data.emplace(); }

void TrackAds(DBGameData& save) { CountersOf(save).ad_watched++; }
void TrackChestOpen(DBGameData& save, int count) {
    int& opened = CountersOf(save).chest_opened;
    opened = AddHeld(opened, count);
}

}
