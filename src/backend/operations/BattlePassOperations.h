/*
 * Declares the battle pass operations, from the start of a season to its rewards.
 */
#pragma once
#include "backend/api/LocalOperation.h"
#include "backend/records/FeatureResponses.h"
#include "data/records/FeatureConfig.h"

namespace APIHelper {
extern Local<BaseResponse()> StartBPSeason;
extern Local<BaseResponse(const Text& type, const Text& actions)> RecordBPTask;
extern Local<ClaimBPTaskResponse(const Row<DBBattlePassTask>& task)> ClaimBPTask;
/* Takes the reward row and the track separately, so one row can be claimed for a given track. */
extern Local<BaseRewardResponse(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& time_frame)>
    ClaimBPReward;
extern Local<BaseRewardResponse(int index, int nextToken)> ByPassBP;
}
