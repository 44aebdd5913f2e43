/*
 * Checks the helpers behind the single features: queries, the task queue, ranks, chests, the pass,
 * events, medals, rooms, the arena and grants. Each test stores the few rows it needs in an empty
 * database, mostly through Put, and compares what the helpers make of them. Bounds are tried on
 * both sides. Where storing matters, the cache is cleared first, so that the answer must come from
 * the database.
 */
#include <gtest/gtest.h>

#include "backend/api/BaseResponse.h"
#include "data/OpenDatabase.h"
#include "data/facade/Arena.h"
#include "data/facade/BattlePass.h"
#include "data/facade/Chests.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Ranks.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "economy/kit/Grants.h"
#include "support/Configure.h"

namespace {

class Features : public testing::Test {
protected:
    // Stores a new row after the caller gave it its values.
    template <class T, class Fill>
    static Row<T> Put(Fill&& fill) {
        const auto row = std::make_shared<T>();
        fill(*row);
        DBWrites::AddNewItem(row);
        return row;
    }

    OpenDatabase m_Database;
};

// Takes the argument types from the query's own type and passes a default value for each, so a
// query of any signature can be asked without naming its arguments.
template <template <class, class...> class Query, class T, class... Arguments>
void Ask(const Query<T, Arguments...>& query) {
    EXPECT_NO_THROW(query(Arguments()...));
}
template <class... Queries>
void AskAll(const Queries&... queries) {
    (Ask(queries), ...);
}

}

// Only the running of each query counts here, not its answer: the tables are empty and the
// arguments are defaults. A column that doesn't exist makes the query throw, and the test fails.
TEST_F(Features, QuestionsNameColumnsThatExist) {
    using Q = DBQueries;
    AskAll(Q::GetPlayers, Q::GetConfigVersions, Q::GetConfigVersion, Q::GetError, Q::GetLanguageByNameCode,
           Q::GetHeroSkills, Q::GetHeroById, Q::GetPlayerHeros, Q::GetHeroShardByHeroId, Q::GetListHeroEquipment,
           Q::GetWeaponByNameCode, Q::GetWeaponById, Q::GetPlayerWeapon, Q::GetGears, Q::GetGearById,
           Q::GetEnemyConfigs, Q::GetEnemyConfigById, Q::GetEnemyConfigByClass, Q::GetEnemyConfigByBossClass,
           Q::GetEnemyConfigByNameCode, Q::GetListActConfigs, Q::GetListMissionForActId, Q::GetMissionConfigById,
           Q::GetMissionConfigByActAndNum, Q::GetPlayerAct, Q::GetTutorialByNameCode, Q::GetTutorialByTrigger,
           Q::GetTutorialActions, Q::GetPlayerStrike, Q::GetPlayerStrikeMission, Q::GetListSurvivalMission,
           Q::GetSurvivalMission, Q::GetPlayerSurvival, Q::GetPlayerSurvivalMission, Q::GetChallengePacks,
           Q::GetChallengeMissions, Q::GetChallengeMissionById, Q::GetChallegeMissionConfigByPackAndNum,
           Q::GetPlayerChallengeMission, Q::GetPlayerChallengeReward, Q::GetTopChallengeList);
    AskAll(Q::GetPlayerChestByUid, Q::GetChestConfigById, Q::GetChestConfigByType, Q::GetListShopItems,
           Q::GetShopItemById, Q::GetShopItemByName, Q::GetShopItemByType, Q::GetOfferById, Q::getPlayerStaminaBy,
           Q::GetPlayerGiftCode, Q::GetListWatchAdReward, Q::GetWatchAdReward, Q::GetListComposeMaterialConfigs,
           Q::GetComposeMaterialConfig, Q::GetListComposeGearConfigs, Q::GetComposeGearConfig,
           Q::GetPlayerComposeMaterialByUid, Q::GetPlayerComposeGearByUid, Q::GetListRoom, Q::GetRoomConfigById,
           Q::GetPlayerRoom, Q::GetListDailyMissions, Q::GetListDailyMissionTasks, Q::GetListPlayerDailyMissionTasks,
           Q::GetListPlayerDailyMissionTaskById, Q::GetPlayerDailyMission, Q::GetListAssignment, Q::GetAssignmentById,
           Q::GetListPlayerAssignment, Q::GetPlayerAssignmentById, Q::GetPlayerAssignmentData, Q::GetMedalConfigList,
           Q::GetMedalConfig, Q::GetPlayerMedalList, Q::GetListRankReward, Q::GetPlayerRankReward,
           Q::getPlayerScoreBoard, Q::GetPlayerBPTask, Q::GetPlayerBPReward);
}

// Status 0 means pending. Of the three such tasks, with 0, 3 and 4 retries, a limit of 3 lets the
// first two through, so the limit itself still counts. A limit of 0 means none, and gives all
// three.
TEST_F(Features, TheQueueGivesWhatIsPendingAndNotTriedTooOften) {
    for (const auto& [status, retries] : {std::pair{0, 0}, {0, 3}, {0, 4}, {1, 0}, {2, 0}})
        Put<DBUpdateTask>([&](auto& task) {
            task.name_code = "task";
            task.type = "override";
            // The task with 4 retries has no data, so that a search for null data has one to find.
            task.data = retries == 4 ? Text() : "{}";
            task.status = status;
            task.retry_count = retries;
        });
    EXPECT_EQ(DBQueries::GetPendingUpdateTask(3).size(), 2u);
    EXPECT_EQ(DBQueries::GetPendingUpdateTask(0).size(), 3u);
    EXPECT_EQ(DBQueries::GetPendingTaskByNameCode("task", "override", "{}", 0).size(), 2u);
    // Null is compared as a value of its own: it finds the task without data and not the two with
    // "{}".
    EXPECT_EQ(DBQueries::GetPendingTaskByNameCode("task", "override", nullptr, 0).size(), 1u);
    EXPECT_EQ(DBQueries::GetPendingTaskByNameCode("task", "increment", 0).size(), 0u);
}

// Both ends belong to the range, so 10 still gets the first reward and 11 the second. Place 51
// lies beyond both ranges and gets none, which the test writes as 0.
TEST_F(Features, RankRewardsReachFromTheirLowToTheirHighPlace) {
    for (const auto& [id, low, high] : {std::array{1, 1, 10}, {2, 11, 50}})
        Put<DBRankReward>([&](auto& row) { row.id = id, row.type = "gold", row.low = low, row.high = high; });
    const std::pair<int, int> places[] = {{1, 1}, {10, 1}, {11, 2}, {50, 2}, {51, 0}};
    for (const auto& [rank, id] : places) {
        const auto reward = DBHelper::GetRankReward("gold", rank);
        EXPECT_EQ(reward ? reward->id : 0, id) << rank;
    }
}

// A missing or unknown type falls back to the chest of wood, with id 2.
TEST_F(Features, ChestsLieInTheBoxTheyAreShownAs) {
    for (int id = 2; id <= 6; id++) Put<DBChestConfig>([&](auto& row) { row.id = row.chestId = id; });
    const std::pair<Text, int> ids[] = {{nullptr, 2}, {"wood", 2}, {"iron", 3}, {"premium", 5}, {"legendary", 2}};
    for (const auto& [type, id] : ids) EXPECT_EQ(DBHelper::GetChestConfigByType(type)->chestId, id) << type;

    // A chest of type special can name another type in its data, and is then counted there: the
    // gold box has the gold chest and the special one shown as gold, 1 + 1 = 2.
    const struct {
        Text type, shownAs;
        bool hasData;
    } chests[] = {{"gold", "", false},       {"premium", "", false},       {nullptr, "", false},
                  {"special", "gold", true}, {"special", "premium", true}, {"special", "", true},
                  {"special", "", false}};
    for (const auto& chest : chests)
        Put<DBPlayerChest>([&](auto& row) {
            row.chest_type = chest.type;
            if (chest.hasData) row.data = ChestData{.fake_type = chest.shownAs};
        });
    // An opened chest is stored as well. Of the eight rows the four boxes count just four.
    Put<DBPlayerChest>([](auto& row) { row.chest_type = "wood", row.is_opened = true; });
    const auto boxes = DBHelper::GetListChestBox();
    ASSERT_EQ(boxes.size(), 4u);
    EXPECT_EQ(boxes[0].ChestCount(), 2); // wood
    EXPECT_EQ(boxes[1].ChestCount(), 0);
    EXPECT_EQ(boxes[2].ChestCount(), 2); // gold
    EXPECT_EQ(boxes[2].chestConfig->chestId, 4);
    EXPECT_EQ(boxes[3].ChestCount(), 0);
}

// An index past the end takes the last price, so 5 gives 300. An entry that is no number costs 0
// and keeps its place, so the ones after it don't move up.
TEST_F(Features, PassPricesEndWithTheLastOne) {
    // The parsed list is kept in a static member. It is dropped before the test, so that the new
    // setting is read, and after it, so that later tests don't see these prices.
    DBHelper::bpPassPrice = nullptr;
    Configure("bp_pass_price", "100,abc,300");
    const std::pair<int, int> prices[] = {{0, 100}, {1, 0}, {2, 300}, {5, 300}};
    for (const auto& [index, price] : prices) EXPECT_EQ(DBHelper::GetPriceBPByPass(index), price) << index;
    DBHelper::bpPassPrice = nullptr;
}

// The start belongs to the event and the end doesn't: two hours are 7200 seconds, so it still runs
// at 7199 and no longer at 7200.
TEST_F(Features, EventsRunFromTheirStartUntilBeforeTheirEnd) {
    const DateTime start = *DateTime::Parse("2026-03-01 10:00:00"), end = start.AddHours(2);
    Put<DBEvent>([&](auto& event) { event.id = 1, event.show = true, event.start_date = start, event.end_date = end; });
    // The same times without the show flag; this event must never be counted.
    Put<DBEvent>([&](auto& event) { event.id = 2, event.start_date = start, event.end_date = end; });
    const std::pair<double, std::size_t> moments[] = {{-1, 0}, {0, 1}, {7199, 1}, {7200, 0}};
    for (const auto& [seconds, running] : moments) {
        Time::SetWallClock(start.AddSeconds(seconds));
        EXPECT_EQ(DBHelper::GetListActiveEvent().size(), running) << seconds;
    }
}

// The player owns medal 3 and a medal 99 that has no configuration. The first moves to the front
// with its mark, the second is dropped, and the others keep their order.
TEST_F(Features, EarnedMedalsComeFirstAndUnknownOnesNotAtAll) {
    for (int id = 1; id <= 3; id++) Put<DBMedal>([&](auto& medal) { medal.id = medal.medalId = id; });
    for (int id : {3, 99}) Put<DBPlayerMedal>([&](auto& medal) { medal.id = medal.medal_ref_id = id; });
    std::string shown;
    for (const auto& medal : DBHelper::GetPlayerMedalModels())
        shown += std::to_string(medal.medalId) + (medal.isUnlocked ? "+ " : " ");
    EXPECT_EQ(shown, "3+ 1 2 ");
}

// A made-up room starts at the configured level_init, or at 0 when there is no configuration
// either.
TEST_F(Features, AMissingRowIsMadeUpAndNotStored) {
    Put<DBRoomConfig>([](auto& room) { room.id = room.roomId = 2, room.level_init = 1; });
    EXPECT_EQ(DBHelper::GetPlayerRoom(2)->level, 1);
    EXPECT_EQ(DBHelper::GetPlayerRoom(77)->level, 0);
    // Asked again after the first answer, it still has no id, so asking alone stored nothing.
    EXPECT_EQ(DBHelper::GetPlayerRoom(2)->id, std::nullopt);
    EXPECT_EQ(DBHelper::GetPlayerRoom(2)->playerId, 1);

    const auto gift = DBHelper::GetPlayerDailyGift("weekly");
    EXPECT_EQ(gift->data->first_day, Time::LocalNow().Date());
    // The change is made on the made-up gift and lasts only because the gift is added afterwards.
    // With the cache cleared, the day must come back from the stored row.
    gift->data->check[3] = 1;
    DBHelper::AddNewItem(gift);
    DBHelper::ClearCache();
    EXPECT_EQ(DBHelper::GetPlayerDailyGift("weekly")->data->check.Get(3), 1);

    // The second half of the pair tells whether the board was made up, and turns false as soon as
    // it is stored.
    auto [board, isNew] = DBHelper::GetPlayerAssignmentData();
    EXPECT_TRUE(isNew);
    DBHelper::AddNewItem(board);
    EXPECT_FALSE(DBHelper::GetPlayerAssignmentData().second);
}

// Board 1 loses a and b and gets d, while c on board 2 stays. The last count is made after
// clearing the cache, so the database too must hold just c and d.
TEST_F(Features, ABoardIsReplacedWithoutTheOthers) {
    const auto opponent = [](const Text& id, int board) {
        const auto row = std::make_shared<DBTopArena>();
        row->id = id;
        row->board = board;
        return row;
    };
    DBWrites::AddArenas({opponent("a", 1), opponent("b", 1), opponent("c", 2)});
    DBHelper::ReplaceTopArena(1, {opponent("d", 1)});
    EXPECT_EQ(DBHelper::GetTopArena(1).size(), 1u);
    EXPECT_EQ(DBHelper::GetTopArena(2).size(), 1u);
    DBHelper::ClearCache();
    EXPECT_EQ(DBHelper::GetList<DBTopArena>().size(), 2u);
}

// At player level 10 the lower bound is 10 * 0.5 = 5. No room is stored, so the upper one is 10 +
// 0 = 10 and is itself never reached. The levels are random, hence the 50 draws.
TEST_F(Features, GrantedItemsHaveALevelBetweenTheConfiguredBounds) {
    const auto save = Put<DBGameData>([](auto& row) { row.playerId = 1, row.level = 10; });
    EXPECT_EQ(DBHelper::randomLevel(), 1); // nothing is configured
    Configure("chest_level_min_func", "player_level*0.5");
    Configure("chest_level_max_func", "player_level+room_level");
    for (int i = 0; i < 50; i++) {
        const int level = DBHelper::randomLevel();
        EXPECT_TRUE(level >= 5 && level < 10) << level;
    }
}

// Nobody is owned yet, so the new arena row has an empty list of heroes and counts as empty.
TEST_F(Features, ANewArenaPlayerHasTheHeroesOfNow) {
    const auto arena = DBHelper::GetPlayerArena(false);
    EXPECT_EQ(arena->ticket, 3);
    EXPECT_EQ(arena->heros->hero_list.Count(), 0);
    EXPECT_TRUE(DBHelper::IsEmptyArena());
    DBHelper::AddNewItem(arena);
    // With false the stored row is given back as the same object; with true it is another one,
    // even though a row exists.
    EXPECT_EQ(DBHelper::GetPlayerArena(false), arena);
    EXPECT_NE(DBHelper::GetPlayerArena(true), arena);
}

// Every kind of item must reach its own table. Add returns the new item, which lets each line set
// the one field it needs.
TEST_F(Features, AGrantsItemsAreAllKept) {
    BaseRewardData grant;
    grant.shards.Add(std::make_shared<DBHeroShard>())->hero_ref_id = 4;
    grant.gears.Add(std::make_shared<DBPlayerGear>())->uid = "g";
    grant.weapons.Add(std::make_shared<DBPlayerWeapon>())->uid = "w";
    grant.chests.Add(std::make_shared<DBPlayerChest>())->uid = "c";
    grant.medals.Add(std::make_shared<DBPlayerMedal>())->id = 7;
    // A grant may lack a list altogether; saving must get past the null.
    grant.unlock_heros = nullptr;
    DBHelper::SaveBaseReward(grant);
    EXPECT_EQ(DBHelper::GetList<DBHeroShard>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBPlayerGear>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBPlayerWeapon>().size(), 1u);
    EXPECT_NE(DBHelper::GetPlayerChestByUid("c"), nullptr);
    EXPECT_EQ(DBHelper::GetPlayerMedalList().size(), 1u);
}
