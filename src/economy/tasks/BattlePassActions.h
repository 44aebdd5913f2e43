#pragma once
#include "backend/records/FeatureResponses.h"
#include "data/records/FeatureConfig.h"

// The claims don't ask whether they are due: their callers ask BattlePassUtils just before.
namespace OfflineLogic {
BaseResponse StartBPSeason();
BaseResponse RecordBPTask(const Text& type, const Text& actions); // with commas between them
ClaimBPTaskResponse ClaimBPTask(const Row<DBBattlePassTask>& task);
BaseRewardResponse ClaimBPReward(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& time_frame);
BaseRewardResponse ByPassBP(int index, int nextToken);
}
