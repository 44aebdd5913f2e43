/*
 * Turns questions about tables into typed reads. ReadRows and ReadRow fetch the rows of a record
 * type under a list of conditions; Query pairs column names with arguments to build that list, and
 * RowQuery and ListQuery run it for one row or for all. Most of DBQueries is therefore constant
 * objects that are called like functions, and the rest are functions for what equality alone can't
 * express. Apart from those that check for an open database themselves, the queries use
 * Database::Get() directly, so the database has to be opened first.
 */
#pragma once
#include "data/records/Boards.h"
#include "data/records/CombatConfig.h"
#include "data/records/FeatureConfig.h"
#include "data/records/MissionConfig.h"
#include "data/records/PlayerAccount.h"
#include "data/records/PlayerFeatures.h"
#include "data/records/PlayerInventory.h"
#include "data/records/PlayerProgress.h"
#include "data/records/ShopConfig.h"
#include "data/records/TextConfig.h"
#include "data/records/UpdateTask.h"
#include "data/store/Database.h"
#include "data/store/TableRows.h"

// The record type picks the table. An empty where reads all of it, and the default atMost of -1
// sets no limit.
template <class T>
Rows<T> ReadRows(const std::vector<Condition>& where = {}, int atMost = -1, const char* orderBy = nullptr) {
    // Starts from an empty list, not an absent one: writers such as ReplaceAllowEmpty treat the
    // two differently. The rows arrive under a general type, and the unchecked cast to T holds
    // because T also chose the table.
    Rows<T> rows = Rows<T>::Empty();
    for (auto& row : TableRows::Of<T>(Database::Get()).Read(where, atMost, orderBy))
        rows.Add(std::static_pointer_cast<T>(std::move(row)));
    return rows;
}
// Null when nothing matches, so callers test the result before using it.
template <class T>
Row<T> ReadRow(const std::vector<Condition>& where) {
    // The limit of 1 stops the read at the first match; further matches go unnoticed.
    const Rows<T> rows = ReadRows<T>(where, 1);
    return rows.empty() ? nullptr : rows[0];
}

// A question that the game asks of a table: which columns its arguments must equal.
template <class T, class... Arguments>
class Query {
public:
    // Keeps the bare pointers, so the names have to outlive the query; string literals do.
    template <class... Columns>
    explicit constexpr Query(Columns... columns) : m_Columns{columns...} {
        // A forgotten column fails to compile here. Without the check, too few names would leave
        // null pointers in the array, to be read as column names later.
        static_assert(sizeof...(Columns) == sizeof...(Arguments));
    }

protected:
    // Joins the first argument to the first column, the second to the second, and so on.
    // GetPlayerAct(3, "hard") becomes actId = 3 and difficulty = "hard". A query without arguments
    // yields no conditions and so reads the whole table.
    std::vector<Condition> Where(const Arguments&... arguments) const {
        // Marked because a query without arguments never reads the pointer.
        [[maybe_unused]] const char* const* column = m_Columns.data();
        // The braces matter: a braced list is evaluated from left to right, so each column++ meets
        // its own argument. In the parentheses of a function call the order would not be fixed,
        // and columns could be swapped.
        return {Condition{*column++, ToSql(arguments)}...};
    }

private:
    // Its length is the number of arguments, 0 included.
    std::array<const char*, sizeof...(Arguments)> m_Columns;
};

// The first match in the table's order, or none.
template <class T, class... Arguments>
struct RowQuery : Query<T, Arguments...> {
    using Query<T, Arguments...>::Query;
    // The this-> is needed because Where belongs to a base that depends on the template arguments;
    // the compiler would not look for the bare name there.
    Row<T> operator()(const Arguments&... arguments) const { return ReadRow<T>(this->Where(arguments...)); }
};

// All matches in the table's order; an empty list when there is none.
template <class T, class... Arguments>
struct ListQuery : Query<T, Arguments...> {
    using Query<T, Arguments...>::Query;
    // Sets no limit and no order of its own; a query that needs an order calls ReadRows itself, as
    // GetListMissionRewardsForMissionId does.
    Rows<T> operator()(const Arguments&... arguments) const { return ReadRows<T>(this->Where(arguments...)); }
};

// What the game asks of its tables, always answered by the database and never by the cache.
struct DBQueries {
    // Account and versions
    static constexpr ListQuery<DBPlayer> GetPlayers{};
    static Row<DBPlayer> GetPlayer(int playerId); // none while no database is open
    static constexpr ListQuery<DBConfigVersion> GetConfigVersions{};
    static constexpr RowQuery<DBConfigVersion, Text> GetConfigVersion{"name"};
    static Row<DBGameConfig> GetGameConfigByName(const Text& name); // none while no database is open
    static constexpr RowQuery<DBErrorCode, int> GetError{"error_code"};
    static constexpr RowQuery<DBGameLanguage, Text> GetLanguageByNameCode{"name_code"};

    // Heroes, weapons, gear, enemies
    static Rows<DBHeroConfig> GetHeros(); // with their skills
    // Also used by GetHeros, which calls it for each hero to fill HeroSkills.
    static constexpr ListQuery<DBHeroSkill, int> GetHeroSkills{"hero_ref_id"};
    // Returns the row as ReadRow gives it, without the skill lookup that GetHeros adds.
    static constexpr RowQuery<DBHeroConfig, int> GetHeroById{"heroId"};
    static constexpr ListQuery<DBPlayerHero> GetPlayerHeros{};
    static constexpr RowQuery<DBHeroShard, int> GetHeroShardByHeroId{"hero_ref_id"};
    // Never null, so a hero_uid without a row can't be told from the result alone. The new row is
    // not stored.
    static Row<DBHeroEquipment> GetHeroEquipment(const Text& hero_uid); // a new one with empty slots when there is none
    // Only stored rows: the substitutes that GetHeroEquipment makes don't show up here.
    static constexpr ListQuery<DBHeroEquipment> GetListHeroEquipment{};
    static constexpr RowQuery<DBWeaponConfig, Text> GetWeaponByNameCode{"name_code"};
    static constexpr RowQuery<DBWeaponConfig, int> GetWeaponById{"weaponId"};
    static constexpr RowQuery<DBPlayerWeapon, int> GetPlayerWeapon{"id"};
    static constexpr ListQuery<DBGearConfig> GetGears{};
    static constexpr RowQuery<DBGearConfig, int> GetGearById{"gearId"};
    static constexpr ListQuery<DBEnemyConfig> GetEnemyConfigs{};
    static constexpr RowQuery<DBEnemyConfig, int> GetEnemyConfigById{"enemyId"};
    static constexpr RowQuery<DBEnemyConfig, Text> GetEnemyConfigByClass{"enemy_class"};
    // Matches on name_code, like GetEnemyConfigByNameCode; only GetEnemyConfigByClass looks at
    // enemy_class.
    static constexpr RowQuery<DBEnemyConfig, Text> GetEnemyConfigByBossClass{"name_code"};
    static constexpr RowQuery<DBEnemyConfig, Text> GetEnemyConfigByNameCode{"name_code"};

    // Missions
    static constexpr ListQuery<DBActConfig> GetListActConfigs{};
    // Null for an unknown act; an act without missions comes with an empty list.
    static Row<DBActConfig> GetActForId(int actId); // with its missions
    // Gives the missions in the table's order, not by number; a caller that needs them in sequence
    // has to sort them.
    static constexpr ListQuery<DBMissionConfig, int> GetListMissionForActId{"act_ref_id"};
    static Rows<DBMissionReward> GetListMissionRewardsForMissionId(int missionId); // by id
    static constexpr RowQuery<DBMissionConfig, int> GetMissionConfigById{"missionId"};
    // Both arguments are int, so the compiler can't catch a swap: the act comes first, then the
    // number.
    static constexpr RowQuery<DBMissionConfig, int, int> GetMissionConfigByActAndNum{"act_ref_id", "number"};
    // This and the next three read the same table and differ only in the type they ask for, so the
    // id of one kind of mission finds nothing under another kind.
    static Row<DBMapData> GetMapDataForMission(int missionId, int version);
    static Row<DBMapData> GetMapDataForChallengeMission(int missionId, int version);
    static Row<DBMapData> GetMapDataForSurvivalMission(int missionId, int version);
    static Row<DBMapData> GetMapDataForStrikeMission(int missionId, int version);
    // A mission has one row per difficulty, hence the text beside the two ids. With
    // placeholderIfNull false the result can be null.
    static Row<DBPlayerMission> GetPlayerMission(int playerId, int missionId, const Text& difficulty,
                                                 bool placeholderIfNull);
    // The difficulty is part of the question, so progress on an act is found separately for each
    // one.
    static constexpr RowQuery<DBPlayerAct, int, Text> GetPlayerAct{"actId", "difficulty"};
    static constexpr RowQuery<DBTutorial, Text> GetTutorialByNameCode{"name_code"};
    static constexpr RowQuery<DBTutorial, Text> GetTutorialByTrigger{"trigger"};
    static constexpr ListQuery<DBTutorialAction, int> GetTutorialActions{"tutorial_ref_id"};

    // Strike, survival, challenge
    static constexpr RowQuery<DBPlayerStrike, int> GetPlayerStrike{"playerId"};
    // The time_frame must match exactly. A row of an earlier period is not returned for the
    // present one, so null also means that nothing is recorded yet in this period.
    static constexpr RowQuery<DBPlayerStrikeMission, int, Text> GetPlayerStrikeMission{"mission_ref_id", "time_frame"};
    static constexpr ListQuery<DBSurvivalMission> GetListSurvivalMission{};
    static constexpr RowQuery<DBSurvivalMission, int> GetSurvivalMission{"missionId"};
    static constexpr RowQuery<DBPlayerSurvival, int> GetPlayerSurvival{"playerId"};
    static constexpr RowQuery<DBPlayerSurvivalMission, int, Text> GetPlayerSurvivalMission{"mission_ref_id",
                                                                                           "time_frame"};
    static constexpr ListQuery<DBChallengePack> GetChallengePacks{};
    static constexpr ListQuery<DBChallengeMission, int> GetChallengeMissions{"pack_ref_id"};
    static constexpr RowQuery<DBChallengeMission, int> GetChallengeMissionById{"missionId"};
    // The pack first, then the number within it; as both are int, a swap compiles and finds
    // another mission or none.
    static constexpr RowQuery<DBChallengeMission, int, int> GetChallegeMissionConfigByPackAndNum{"pack_ref_id",
                                                                                                 "number"};
    static constexpr RowQuery<DBPlayerChallengeMission, int, Text> GetPlayerChallengeMission{"mission_ref_id",
                                                                                             "time_frame"};
    static constexpr RowQuery<DBPlayerChallengeReward, int, Text> GetPlayerChallengeReward{"playerId", "time_frame"};
    // Never null; test the pack for -1 before trusting the count.
    static Row<DBChallengeCount> GetMissionPassCount(int missionId); // a new one of pack -1 when there is none
    // The board narrows the list, so the entries of one mission on different boards are read
    // apart.
    static constexpr ListQuery<DBTopChallenge, int, Text> GetTopChallengeList{"missionId", "board"};

    // Chests, shop, offers
    static Rows<DBPlayerChest> GetListUnopenedChest();
    static constexpr RowQuery<DBPlayerChest, Text> GetPlayerChestByUid{"uid"};
    static constexpr RowQuery<DBChestConfig, int> GetChestConfigById{"chestId"};
    static constexpr RowQuery<DBChestConfig, Text> GetChestConfigByType{"chest_type"};
    static constexpr ListQuery<DBShopItem> GetListShopItems{};
    static constexpr RowQuery<DBShopItem, int> GetShopItemById{"itemId"};
    static constexpr RowQuery<DBShopItem, Text> GetShopItemByName{"name"};
    static constexpr ListQuery<DBShopItem, Text> GetShopItemByType{"type"};
    // Goes by the stored is_active flag alone; no time is compared.
    static Rows<DBOffer> GetActiveOffers();
    static constexpr RowQuery<DBOffer, int> GetOfferById{"offerId"};
    // One row per stamina id and period: an id with rows only under other values of time_frame
    // gives null.
    static constexpr RowQuery<DBPlayerStamina, int, Text> getPlayerStaminaBy{"staminaId", "time_frame"};
    static constexpr RowQuery<DBPlayerGiftCode, Text> GetPlayerGiftCode{"name_code"};
    static constexpr ListQuery<DBWatchAdReward> GetListWatchAdReward{};
    static constexpr RowQuery<DBWatchAdReward, Text> GetWatchAdReward{"location"};

    // Crafting and rooms
    static constexpr ListQuery<DBComposeMaterialConfig> GetListComposeMaterialConfigs{};
    static constexpr RowQuery<DBComposeMaterialConfig, int> GetComposeMaterialConfig{"compose_id"};
    static constexpr ListQuery<DBComposeGearConfig> GetListComposeGearConfigs{};
    static constexpr RowQuery<DBComposeGearConfig, int> GetComposeGearConfig{"compose_id"};
    // Pending means that is_finished is still false in the row, whether or not its time has run
    // out.
    static Rows<DBPlayerComposeMaterial> GetPendingPlayerComposeMaterials();
    static constexpr RowQuery<DBPlayerComposeMaterial, Text> GetPlayerComposeMaterialByUid{"uid"};
    static Rows<DBPlayerComposeGear> GetPendingPlayerComposeGears();
    static constexpr RowQuery<DBPlayerComposeGear, Text> GetPlayerComposeGearByUid{"uid"};
    static constexpr ListQuery<DBRoomConfig> GetListRoom{};
    static constexpr RowQuery<DBRoomConfig, int> GetRoomConfigById{"roomId"};
    static constexpr RowQuery<DBPlayerRoom, int> GetPlayerRoom{"room_ref_id"};

    // Daily missions, assignments, medals, boards, battle pass
    static constexpr ListQuery<DBDailyMission> GetListDailyMissions{};
    static constexpr ListQuery<DBDailyMissionTask, int> GetListDailyMissionTasks{"daily_mission_ref_id"};
    static constexpr ListQuery<DBPlayerDailyMissionTask, Text> GetListPlayerDailyMissionTasks{"time_frame"};
    // Gives a single row or null. The arguments follow the columns: action, reset_count,
    // time_frame.
    static constexpr RowQuery<DBPlayerDailyMissionTask, Text, int, Text> GetListPlayerDailyMissionTaskById{
        "action", "reset_count", "time_frame"};
    static constexpr RowQuery<DBPlayerDailyMission, int, Text> GetPlayerDailyMission{"daily_mission_ref_id",
                                                                                     "time_frame"};
    static constexpr ListQuery<DBAssignment> GetListAssignment{};
    static constexpr RowQuery<DBAssignment, int> GetAssignmentById{"assignmentId"};
    static constexpr ListQuery<DBPlayerAssignment> GetListPlayerAssignment{};
    static constexpr RowQuery<DBPlayerAssignment, int> GetPlayerAssignmentById{"assignment_ref_id"};
    static constexpr RowQuery<DBPlayerAssignmentData, int> GetPlayerAssignmentData{"playerId"};
    static constexpr ListQuery<DBMedal> GetMedalConfigList{};
    static constexpr RowQuery<DBMedal, int> GetMedalConfig{"medalId"};
    static constexpr ListQuery<DBPlayerMedal> GetPlayerMedalList{};
    static constexpr ListQuery<DBRankReward> GetListRankReward{};
    // Null when no range of that type holds the rank.
    static Row<DBRankReward> GetRankReward(const Text& type, int rank); // whose range holds the rank, ends included
    static constexpr RowQuery<DBPlayerRankReward, int, Text> GetPlayerRankReward{"playerId", "board"};
    static constexpr RowQuery<DBPlayerScoreBoard, Text> getPlayerScoreBoard{"board"};
    // All three are texts, so only their order tells them apart: action, type, time_frame.
    static constexpr RowQuery<DBPlayerBPTask, Text, Text, Text> GetPlayerBPTask{"action", "type", "time_frame"};
    // The reward id and the type are both int and stand on either side of the time_frame; a swap
    // of the two compiles.
    static constexpr RowQuery<DBPlayerBPReward, int, Text, int> GetPlayerBPReward{"rewardId", "time_frame", "type"};

    // Pending tasks of the sync queue. A retryCount above 0 leaves out the rows that were tried more often.
    static std::vector<Condition> WherePending(int retryCount, std::vector<Condition> where = {});
    // Pass 0 to get the pending rows however often they were tried.
    static Rows<DBUpdateTask> GetPendingUpdateTask(int retryCount);
    static Rows<DBUpdateTask> GetPendingTaskByNameCode(const Text& name_code, const Text& type, int retryCount);
    // The data must match as well, which finds one particular task among several of the same
    // name_code and type. The third argument selects the overload: a Text means data, an int means
    // retryCount.
    static Rows<DBUpdateTask> GetPendingTaskByNameCode(const Text& name_code, const Text& type, const Text& data,
                                                       int retryCount);
};
