/*
 * Saves the items of a reward and picks a level for granted gear that has none of its own. The
 * level is drawn between two bounds, both computed by config formulas from the player's level and
 * that of the equipment room.
 */
#include "economy/kit/Grants.h"

#include "backend/api/BaseResponse.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/tuning/ChestTuning.h"
#include "engine/core/Random.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

namespace DBHelper {

void SaveBaseReward(const BaseRewardData& data) {
    // May open inside a caller's Transaction, as it does under WatchAdReward.
    Transaction all;
    SaveHeroShards(data.shards);
    AddNewItems(data.gears);
    AddNewItems(data.weapons);
    DBService::AddNewChests(data.chests);
    DBService::AddNewItems(data.medals);
    AddNewItems(data.unlock_heros);
    all.Commit();
}

// A formula that is missing or none gives 1.
static int LevelBound(const Tuning::FormulaKey& formula, int playerLevel, int roomLevel) {
    const auto level = MyUtils::ParseConfigFunc(formula);
    return std::max(1, ToInt(std::floor(level({double(playerLevel), double(roomLevel)}))));
}

int randomLevel() {
    const auto gameData = GetGameData();
    // Without a save, or below player level 2, the formulas aren't asked at all.
    if (!gameData || gameData->level < 2) return 1;
    const int roomLevel = GetRoomLevel(HomeRoom::Equipment);
    const int lowest = LevelBound(Tuning::CHEST_LEVEL_MIN_FUNC, gameData->level, roomLevel);
    const int highest = LevelBound(Tuning::CHEST_LEVEL_MAX_FUNC, gameData->level, roomLevel);
    return Random::Range(lowest, highest);
}

}
