#pragma once
#include "data/store/DBQueries.h"
#include "data/store/Transaction.h"

// Writes to the database alone; the read cache learns nothing of them. Each is one transaction. They differ in what an
// absent (null) list, an empty list and a missing row do, and callers rely on it.
struct DBWrites {
    // ---- one row; a missing one does nothing
    template <class T>
    static void AddNewItem(const Row<T>& row) { // replaces the row of the same key
        if (row) RowsOf<T>().InsertOrReplace(*row);
    }
    template <class T>
    static void InsertNew(const Row<T>& row) { // always a new row, with a new key
        if (row) RowsOf<T>().Insert(*row);
    }
    template <class T>
    static Row<T> AddOfflineItem(const Row<T>& row) {
        InsertNew(row);
        return row;
    }
    template <class T>
    static void UpdateItem(const Row<T>& row) { // nothing when no row has its key
        if (row) RowsOf<T>().Update(*row);
    }
    template <class T>
    static void DeleteItem(const Row<T>& row) {
        RowsOf<T>().Delete(*row);
    }

    // A loaded row keeps the number that it brings, unless another one has that here.
    template <class T>
    static void GiveUpTakenId(const Row<T>& row) {
        if (ReadRow<T>({{"id", ToSql(row->id.value_or(0))}})) row->id.reset();
    }

    // ---- lists
    template <class T>
    static Rows<T> GetList() {
        return ReadRows<T>();
    }
    template <class T>
    static void AddNewItems(const Rows<T>& rows) {
        Transaction all;
        for (const auto& row : rows) AddNewItem(row);
        all.Commit();
    }
    template <class T>
    static void AddOfflineItems(const Rows<T>& rows) {
        Transaction all;
        for (const auto& row : rows) InsertNew(row);
        all.Commit();
    }
    template <class T>
    static void ReplaceItems(const Rows<T>& rows) { // absent or empty: the table ends empty
        Transaction all;
        RowsOf<T>().DeleteAll();
        if constexpr (requires(T row) { row.id.reset(); }) {
            for (const auto& row : rows) {
                GiveUpTakenId(row);
                if (row->id) AddNewItem(row);
            }
            for (const auto& row : rows) // last, or they would take the numbers of others
                if (!row->id) AddNewItem(row);
        } else {
            AddOfflineItems(rows);
        }
        all.Commit();
    }
    template <class T>
    static void ReplaceAllowEmpty(const Rows<T>& rows) { // absent: the table stays as it is
        if (!rows.IsNull()) ReplaceItems(rows);
    }
    template <class T>
    static void SaveConfigs(const Rows<T>& rows) { // absent or empty: the table stays as it is
        if (!rows.empty()) ReplaceItems(rows);
    }

    // ---- the player
    static void SavePlayer(const Row<DBPlayer>& player);          // the only one afterwards
    static void SavePlayerHeros(const Rows<DBPlayerHero>& heros); // with what they wear; absent or empty: nothing
    static void SaveHeroEquipment(const Row<DBHeroEquipment>& equipment);
    static void ReplaceHeroShards(const Rows<DBHeroShard>& shards) { ReplaceAllowEmpty(shards); }
    static void SaveHeroShards(const Rows<DBHeroShard>& shards) { AddNewItems(shards); }
    static void SaveHeroShard(const Row<DBHeroShard>& shard) { AddNewItem(shard); }
    static void ReplacePlayerMissions(const Rows<DBPlayerMission>& missions) { ReplaceAllowEmpty(missions); }
    static void SavePlayerMission(const Row<DBPlayerMission>& mission) { AddNewItem(mission); }
    static void AddPlayerMission(const Row<DBPlayerMission>& mission);
    static void SavePlayerChest(const Row<DBPlayerChest>& chest) { AddNewItem(chest); }
    static void AddNewChests(const Rows<DBPlayerChest>& chests) { AddNewItems(chests); }
    static void DeleteGearIds(const List<Text>& uids); // the first row of each
    static void DeleteWeaponIds(const List<Text>& uids);
    static void DeleteDuplicateGameData(); // save rows with the id 1

    // ---- downloaded configuration
    static void SaveConfigVersions(const Rows<DBConfigVersion>& all) { SaveConfigs(all); }
    static void SaveHeroSkills(const Rows<DBHeroSkill>& all) { ReplaceAllowEmpty(all); }
    static void SaveEnemyConfigs(const Rows<DBEnemyConfig>& all) { SaveConfigs(all); }
    static void SaveActConfigs(const Rows<DBActConfig>& all) { SaveConfigs(all); }
    static void SaveChestConfigs(const Rows<DBChestConfig>& all) { SaveConfigs(all); }
    static void SaveMissionRewards(const Rows<DBMissionReward>& all) { SaveConfigs(all); }
    static void SaveChallengeMissionConfigs(const Rows<DBChallengeMission>& all) { SaveConfigs(all); }
    // These also save the levels that come with the missions; other levels stay.
    static void SaveMissionConfigs(const Rows<DBMissionConfig>& all);
    static void SaveSurvivalMissionConfigs(const Rows<DBSurvivalMission>& all);
    static void SaveStrikeMissionConfigs(const Rows<DBStrikeMission>& all);

    // ---- boards; the rows of other packs and boards stay
    static void SaveTopChallenge(int pack, const Rows<DBTopChallenge>& all);
    static void SaveChallengePassCount(int pack, const Rows<DBChallengeCount>& all);
    static void RemoveArenas(int board);
    static void AddArenas(const Rows<DBTopArena>& all) { AddOfflineItems(all); }

private:
    template <class T>
    static TableRows RowsOf() {
        return TableRows::Of<T>(Database::Get());
    }
    template <class T>
    static void SaveWithMaps(const Rows<T>& missions);
};
