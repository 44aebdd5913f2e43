/*
 * Opens and closes the game's database and empties its tables in bulk. getInstance() and Init()
 * both lead to InitDB, which names the files; the clearing methods walk the list of tables and let
 * a test on the name decide which are emptied. They work on the open database, so one of the two
 * has to run before them.
 */
#include "data/store/DBService.h"

#include "data/store/Salvage.h"
#include "engine/resources/Resources.h"

REFLECT_COMPONENT(DBService, Component, FIELDS(), METHODS())

namespace {

// The names that ClearAllPlayerData empties. A new table for player data has to be added here, or
// its rows survive that call and stay for the next player. DBUpdateTask is among them, so the
// pending sync tasks go as well.
constexpr std::string_view kPlayerTables[] = {"DBGameData",
                                              "DBHeroShard",
                                              "DBPlayer",
                                              "DBPlayerGear",
                                              "DBPlayerWeapon",
                                              "DBPlayerHero",
                                              "DBHeroEquipment",
                                              "DBPlayerHeroSkill",
                                              "DBPlayerChest",
                                              "DBPlayerMission",
                                              "DBPlayerShopItem",
                                              "DBPlayerOffer",
                                              "DBPlayerDailyMissionTask",
                                              "DBPlayerDailyMission",
                                              "DBPlayerComposeGear",
                                              "DBPlayerComposeMaterial",
                                              "DBPlayerChallengeMission",
                                              "DBPlayerMedal",
                                              "DBPlayerAssignment",
                                              "DBPlayerAssignmentData",
                                              "DBPlayerSurvival",
                                              "DBPlayerSurvivalMission",
                                              "DBPlayerStrike",
                                              "DBPlayerStrikeMission",
                                              "DBPlayerRankReward",
                                              "DBPlayerEventTask",
                                              "DBPlayerAct",
                                              "DBPlayerRoom",
                                              "DBUpdateTask",
                                              "DBPlayerScoreBoard",
                                              "DBPlayerGiftCode",
                                              "DBPlayerStamina",
                                              "DBMail",
                                              "DBPlayerChallengeReward",
                                              "DBPlayerArena",
                                              "DBPlayerDailyGift",
                                              "DBPlayerDailySub",
                                              "DBPlayerBPTask",
                                              "DBPlayerBPReward"};
// Spared by ClearAllData. ClearAllPlayerData spares them too, as they are not in the list above.
constexpr std::string_view kNeverCleared[] = {"DBArenaShopGenerateItem", "DBDailyGift", "DBBattlePassTask",
                                              "DBBattlePassReward"};

// Runs in one transaction with the commit after the last table, so that the tables are emptied
// together rather than one by one.
template <class Test>
void ClearTables(Test&& mustGo) {
    Transaction all;
    for (const Table* table : Table::All())
        if (mustGo(*table)) TableRows(Database::Get(), *table).DeleteAll();
    all.Commit();
}

// N is deduced from the array, so the lists can grow without a count to maintain. The names must
// be equal to the letter.
template <std::size_t N>
bool IsIn(const std::string_view (&names)[N], std::string_view name) {
    return std::ranges::find(names, name) != std::end(names);
}

}

DBService* DBService::getInstance() {
    DBService* service = SingletonObject::getInstance("DBServices");
    // Also reopens the database after Close(), at the next call.
    if (!Database::IsOpen()) InitDB(DB_FILE_NAME);
    return service;
}

// Both paths end in the same file name: the first is the player's own copy in the persistent
// folder, the second the one in the built folder.
void DBService::InitDB(const std::string& DatabaseName) {
    Database::Open(Resources::PersistentFolder() + "/" + DatabaseName, Resources::BuiltFolder() + "/" + DatabaseName);
}
// The callback runs before Init returns, and not at all if opening throws; an empty one is
// skipped.
void DBService::Init(const std::function<void()>& callback) {
    InitDB(DB_FILE_NAME);
    if (callback) callback();
}

// A surplus instance that is destroyed while another one is in use must not close the database
// under it. It closes only when this is the existing instance or there is none left.
void DBService::OnDestroy() {
    if (Existing() == nullptr || Existing() == this) Close();
}

bool DBService::IsPlayerData(const Table& table) { return IsIn(kPlayerTables, table.Name()); }
void DBService::ClearAllPlayerData() {
    ClearTables(&IsPlayerData);
    // Comes after the clearing, so it is not reached if that throws.
    Salvage::ForgetLast();
}
// Takes player data and configuration alike, except for the four tables named above.
void DBService::ClearAllData() {
    ClearTables([](const Table& table) { return !IsIn(kNeverCleared, table.Name()); });
}
