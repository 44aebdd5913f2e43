#pragma once
struct BaseRewardData;

// What rewards and chests leave with the player.
namespace DBHelper {
void SaveBaseReward(const BaseRewardData& data); // its items; the caller saves the save row
int randomLevel();                               // of a granted weapon or gear without a level of its own; at least 1
}
