#pragma once
#include "data/records/PlayerAccount.h"
#include "engine/values/Number.h"

// Counters of the save row, and what the analytics hear of them. The caller saves the row.
namespace GameTracking {
constexpr char TYPE_INCREASE[] = "increase";
constexpr char TYPE_DECREASE[] = "decrease";

struct AssetChange {
    std::int64_t amount, before, after;
};
void TrackAssetIncrease(const DBGameData& save, const Text& asset, const Text& location, const AssetChange& change,
                        const Map<Text, Text>& customData = {});
void TrackAssetDecrease(const DBGameData& save, const Text& asset, const Text& location, const AssetChange& change,
                        const Map<Text, Text>& customData = {});

// Both change a balance and tell it. It stays at its type's limit instead of running over; callers know what the player
// can afford.
template <class Balance>
void Increase(const DBGameData& save, const Text& asset, Balance& balance, std::int64_t amount, const Text& location,
              const Map<Text, Text>& customData = {}) {
    const Balance before = balance;
    balance = AddHeld(balance, amount);
    TrackAssetIncrease(save, asset, location, {amount, before, balance}, customData);
}
template <class Balance>
void Decrease(const DBGameData& save, const Text& asset, Balance& balance, std::int64_t amount, const Text& location,
              const Map<Text, Text>& customData = {}) {
    const Balance before = balance;
    balance = AddHeld(balance, -amount);
    TrackAssetDecrease(save, asset, location, {amount, before, balance}, customData);
}

// Takes what is there; the analytics hear what was asked for.
void TakeUpTo(const DBGameData& save, const Text& asset, int& balance, int amount, const Text& location);
void SpendStamina(DBGameData& save, int amount, const Text& location); // unless unlimited

DBUserProperty& CountersOf(DBGameData& save); // made when missing
void TrackAds(DBGameData& save);
void TrackChestOpen(DBGameData& save, int count);
}
