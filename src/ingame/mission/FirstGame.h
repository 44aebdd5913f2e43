#pragma once
#include <functional>

// The way of a new player into the first missions.
namespace MissionUtils {
void PlayFirstGame(int act, int number);                    // the first mission at once, another one by way of the hub
void EquipFirstWeapon(const std::function<void()>& onFail); // also runs when the offer is left
}
