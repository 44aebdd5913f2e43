/*
 * Carries a player through the battle pass: it opens a season, counts task actions, gives tokens
 * and tier rewards, and sells the way to the next tier. The season's tokens and purchase sit in
 * the save row, while task progress and claims have rows of their own, looked up by time frame.
 * Those rows are stored and also queued through TaskCreator. A claim gives its reward and marks
 * its row complete within one Transaction, so the two are committed together.
 */
#include "economy/tasks/BattlePassActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/BattlePass.h"
#include "data/facade/Currencies.h"
#include "data/facade/Rows.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/Price.h"
#include "economy/tasks/BattlePassUtils.h"
#include "services/analytics/GameTracking.h"
#include "services/analytics/HMGameLog.h"

// The rows of past frames pile up, so the players' tables are queried, and written past the read cache.
namespace OfflineLogic {

static BaseRewardResponse GiveTokens(const Row<DBGameData>& save, int count, const Text& location,
                                     const Map<Text, Text>& details = {}) {
    DBHelper::IncreaseBPToken(save, count, location, details);
    KeepGameData(save);
    return Done<BaseRewardResponse>({.game_data = save, .bp_token = count});
}

BaseResponse StartBPSeason() {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    auto& counters = GameTracking::CountersOf(*save);
    // Both are copies, made before the counters are overwritten: one of the season being left, the
    // other of the season put aside earlier.
    const BPSeason left{counters.bp_time_frame, counters.bp_token, counters.bp_purchase}, before = counters.bp_left;
    counters.bp_time_frame = BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kSeason);
    counters.bp_purchase = "";
    DBHelper::ResetBPToken(save, "bp_popup");
    // Returning to the season put aside brings its state back. Season A with 50 tokens is put
    // aside when B starts; if the current frame is A again, the 50 return. This has to follow the
    // reset, which would otherwise wipe them.
    if (before.time_frame == counters.bp_time_frame) {
        counters.bp_token = before.token;
        counters.bp_purchase = before.purchase;
    }
    // A season without tokens or a purchase isn't worth keeping and must not push out the one put
    // aside before.
    if (left.token > 0 || !left.purchase.empty()) counters.bp_left = left;
    KeepGameData(save);
    return all.Commit(BaseResponse{.success = 1});
}

BaseResponse RecordBPTask(const Text& type, const Text& actions) {
    Transaction all;
    const Text frame = BattlePassUtils::GetCurrentBPTaskFrame(type);
    auto changed = Rows<DBPlayerBPTask>::Empty();
    for (const auto& action : Pieces(actions, ',')) {
        const auto progress = DBHelper::GetDBPlayerBPTask(Text(action), type, frame);
        progress->count++;
        // Stored inside the loop, so an action named twice can find its first count when it is
        // looked up again.
        DBService::AddNewItem(progress);
        changed.Add(progress);
    }
    // All changed rows go out as one task instead of one for each action.
    TaskCreator::AddBPUpdateTask(changed);
    return all.Commit(BaseResponse{.success = 1});
}

ClaimBPTaskResponse ClaimBPTask(const Row<DBBattlePassTask>& task) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};

    const auto answer = GiveTokens(save, task->token, "bp_task");
    const auto progress = BattlePassUtils::ProgressOf(*task);
    // This status is what makes BattlePassUtils::CanClaim say no from now on, until the next frame
    // brings a new row.
    progress->status = BPTaskStatus::Complete;
    DBService::AddNewItem(progress);
    TaskCreator::AddBPUpdateTask({progress});
    return all.Commit(answer);
}

BaseRewardResponse ClaimBPReward(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& time_frame) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto& bundle = BattlePassUtils::RewardOf(*tier, track);
    // A tier may have nothing on one of the tracks. That is refused before a claim is recorded.
    if (!bundle) return Refusal{ErrorCode::OFFER_ITEM_NOT_FOUND};

    const auto reward = GiveReward(*bundle, save, "battle_pass");
    // The claim is filed under the caller's time frame, which must be the one that was asked about
    // in IsClaim.
    const auto claim = DBHelper::GetDBPlayerBPReward(tier->rewardId, time_frame, track);
    claim->status = BPRewardStatus::Complete;
    DBService::AddNewItem(claim);
    TaskCreator::AddBPUpdateReward(claim);
    return all.Commit(Done<BaseRewardResponse>(reward));
}

BaseRewardResponse ByPassBP(int index, int nextToken) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const int rubies = DBHelper::GetPriceBPByPass(index);
    const Price price = Price::Ruby(rubies);
    if (const auto lack = price.Check()) return *lack;

    const Map<Text, Text> details{{"bp_index", std::to_string(index)}, {"price", std::to_string(rubies)}};
    price.Pay("bp_pass", details);
    // Only the difference is given, so the player lands exactly on the next tier: 120 tokens with
    // a goal of 200 get 80.
    const auto answer = GiveTokens(save, nextToken - GameTracking::CountersOf(*save).bp_token, "bp_pass", details);
    HMGameLog::LogByPassBP(index, rubies, nextToken);
    return all.Commit(answer);
}

}
