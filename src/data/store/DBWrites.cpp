/*
 * Carries out the writes that take several steps or a choice. Each groups its steps in a
 * transaction, and some call others that open their own inside it, so the code relies on
 * transactions that nest. Commit comes last, after all steps have succeeded.
 */
#include "data/store/DBWrites.h"

#include <set>

void DBWrites::SavePlayer(const Row<DBPlayer>& player) {
    // Must come before the deletion: a null player would otherwise empty the table.
    if (!player) return;
    Transaction all;
    RowsOf<DBPlayer>().DeleteAll();
    AddNewItem(player);
    all.Commit();
}

void DBWrites::SavePlayerHeros(const Rows<DBPlayerHero>& heros) {
    if (heros.empty()) return;
    Transaction all;
    ReplaceItems(heros);
    // Clears all equipment first, so GiveUpTakenId below sees only rows of this batch. If two
    // bring the id 5, the first keeps it and the second gets a new one. A hero without equipment
    // ends with no row.
    RowsOf<DBHeroEquipment>().DeleteAll();
    for (const auto& hero : heros) {
        if (!hero->HeroEquipment) continue;
        GiveUpTakenId(hero->HeroEquipment);
        SaveHeroEquipment(hero->HeroEquipment);
    }
    all.Commit();
}
void DBWrites::SaveHeroEquipment(const Row<DBHeroEquipment>& equipment) {
    Log::Info("Save hero quipment" + equipment->hero_uid);
    AddNewItem(equipment);
}

void DBWrites::AddPlayerMission(const Row<DBPlayerMission>& mission) {
    // An id of 0 or below is no real key: saved by replacement, two missions with the id 0 would
    // overwrite each other.
    if (mission->id && *mission->id <= 0)
        InsertNew(mission);
    else
        AddNewItem(mission);
}

template <class T>
static void DeleteFirstOfEach(const List<Text>& uids) {
    if (uids.empty()) return;
    // A multiset, as each mention pays for one row: with "a" given twice, two of three rows "a"
    // go.
    std::multiset<std::string> wanted(uids.begin(), uids.end());
    Transaction all;
    for (const auto& row : ReadRows<T>({})) // in one pass: the uid has no index
        if (wanted.extract(row->uid)) DBWrites::DeleteItem(row);
    all.Commit();
}
void DBWrites::DeleteGearIds(const List<Text>& uids) { DeleteFirstOfEach<DBPlayerGear>(uids); }
void DBWrites::DeleteWeaponIds(const List<Text>& uids) { DeleteFirstOfEach<DBPlayerWeapon>(uids); }
void DBWrites::DeleteDuplicateGameData() {
    if (const auto row = ReadRow<DBGameData>({{"id", ToSql(1)}})) DeleteItem(row);
}

// The missions replace their table, while the maps are only added or replaced by key. An empty
// list changes nothing.
template <class T>
void DBWrites::SaveWithMaps(const Rows<T>& missions) {
    Transaction all;
    SaveConfigs(missions);
    for (const auto& mission : missions) AddNewItem(mission->map_data);
    all.Commit();
}
void DBWrites::SaveMissionConfigs(const Rows<DBMissionConfig>& all) { SaveWithMaps(all); }
void DBWrites::SaveSurvivalMissionConfigs(const Rows<DBSurvivalMission>& all) { SaveWithMaps(all); }
void DBWrites::SaveStrikeMissionConfigs(const Rows<DBStrikeMission>& all) { SaveWithMaps(all); }

// An empty list just deletes, which RemoveArenas uses. The new rows are not checked for the value.
template <class T>
static void ReplaceWhere(const char* column, int value, const Rows<T>& rows) {
    Transaction all;
    for (const auto& row : ReadRows<T>({{column, ToSql(value)}})) DBWrites::DeleteItem(row);
    DBWrites::AddOfflineItems(rows);
    all.Commit();
}
void DBWrites::SaveTopChallenge(int pack, const Rows<DBTopChallenge>& all) { ReplaceWhere("pack", pack, all); }
void DBWrites::SaveChallengePassCount(int pack, const Rows<DBChallengeCount>& all) { ReplaceWhere("pack", pack, all); }
void DBWrites::RemoveArenas(int board) { ReplaceWhere<DBTopArena>("board", board, {}); }
