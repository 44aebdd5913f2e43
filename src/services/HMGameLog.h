#pragma once
#include "data/records/PlayerAccount.h"

// What the game tells the analytics.
namespace HMGameLog {
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data);
void SetUserProperty(const Text& name, const Text& value);
void CheckUserSegment(DBGameData& gameData); // needs its `data`
}
