#pragma once
#include "data/store/DBQueries.h"

// The player's unopened chests of one kind.
struct ChestBoxItem {
    explicit ChestBoxItem(Text type);
    void AddChest(const Row<DBPlayerChest>& chest) { listChest.Add(chest); }
    int ChestCount() const { return listChest.Count(); }

    Text chestType;
    Row<DBChestConfig> chestConfig;
    Rows<DBPlayerChest> listChest = Rows<DBPlayerChest>::Empty();
};

namespace DBHelper {
List<ChestBoxItem> GetListChestBox();                      // wood, iron, gold, shard; the empty ones too
Row<DBChestConfig> GetChestConfigByType(const Text& type); // the wooden one's for an unknown type
constexpr auto GetChestConfigById = DBQueries::GetChestConfigById;
constexpr auto GetPlayerChestByUid = DBQueries::GetPlayerChestByUid;
}
