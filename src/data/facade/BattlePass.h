#pragma once
#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"

// The battle pass: its tasks, its rewards and what a pass costs.
namespace DBHelper {
extern List<int>& bpPassPrice;
List<int> GetBPPassPrice();      // as configured at its first use
int GetPriceBPByPass(int index); // the last price beyond the list

Rows<DBBattlePassReward> GetListBPReward();
Rows<DBBattlePassTask> GetListBPTask();
Rows<DBBattlePassTask> GetListBPTask(const Text& type);
Row<DBPlayerBPTask> GetDBPlayerBPTask(const Text& action, const Text& type, const Text& time_frame);
Row<DBPlayerBPReward> GetDBPlayerBPReward(int rewardId, const Text& time_frame, BPRewardType type);
}
