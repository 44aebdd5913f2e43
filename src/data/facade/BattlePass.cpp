/*
 * Looks up the battle pass's prices, tasks and rewards, and creates the player's progress rows
 * when they are first asked for.
 */
#include "data/facade/BattlePass.h"

#include "data/facade/Config.h"
#include "data/facade/NewRow.h"
#include "data/facade/Rows.h"
#include "data/tuning/TaskTuning.h"
#include "engine/core/Statics.h"
#include "engine/values/Number.h"

namespace DBHelper {

List<int>& bpPassPrice = Resettable(List<int>());

List<int> GetBPPassPrice() {
    // An empty list means that the prices haven't been read yet.
    if (!bpPassPrice.empty()) return bpPassPrice;
    for (const auto& price : Pieces(GetConfigString(Tuning::BP_PASS_PRICE), ','))
        bpPassPrice.Add(ReadInt(price).value_or(0));
    return bpPassPrice;
}
int GetPriceBPByPass(int index) {
    const List<int> prices = GetBPPassPrice();
    // With three prices, index 5 gives the third and -1 the first.
    return prices[static_cast<std::size_t>(std::clamp(index, 0, prices.Count() - 1))];
}

Rows<DBBattlePassReward> GetListBPReward() { return GetList<DBBattlePassReward>(); }
Rows<DBBattlePassTask> GetListBPTask() { return GetList<DBBattlePassTask>(); }
Rows<DBBattlePassTask> GetListBPTask(const Text& type) {
    return GetListWhere<DBBattlePassTask>([&](const auto& row) { return row.type == type; });
}

Row<DBPlayerBPTask> GetDBPlayerBPTask(const Text& action, const Text& type, const Text& time_frame) {
    // A new row gets the same three values it was searched by, so the next search can find it.
    return OrNewRow(DBQueries::GetPlayerBPTask(action, type, time_frame), [&](DBPlayerBPTask& row) {
        row.action = action;
        row.type = type;
        row.time_frame = time_frame;
    });
}
Row<DBPlayerBPReward> GetDBPlayerBPReward(int rewardId, const Text& time_frame, BPRewardType type) {
    const auto found = DBQueries::GetPlayerBPReward(rewardId, time_frame, static_cast<int>(type));
    return OrNewRow(found, [&](DBPlayerBPReward& row) {
        row.rewardId = rewardId;
        row.time_frame = time_frame;
        row.type = type;
    });
}

}
