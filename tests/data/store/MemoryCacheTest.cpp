/*
 * Checks the in-memory tables, which find a row by its cache key but also keep a list of all rows.
 * The two can differ in size, because rows may share a key.
 */
#include "data/store/MemoryCache.h"

#include <gtest/gtest.h>

#include "data/records/Boards.h"
#include "data/records/PlayerInventory.h"

static Row<DBLeaderBoard> Place(int id, int rank) {
    auto row = std::make_shared<DBLeaderBoard>();
    row->id = id;
    row->key = "gold";
    row->rank = rank;
    return row;
}

TEST(MemoryCache, RowsThatShareACacheKeyAllStayInTheList) {
    MemoryCache cache;
    const auto tied = Place(2, 1);
    cache.AddItems<DBLeaderBoard>({Place(1, 1), tied, Place(3, 3)});
    EXPECT_EQ(cache.GetListItems<DBLeaderBoard>().size(), 3u);
    // Both rows of rank 1 have the key gold_1, and the later one answers for it.
    EXPECT_EQ(cache.GetItem<DBLeaderBoard>("gold_1"), tied);
    cache.SaveItem(Place(2, 2));
    // Id 2 is already in the list, so its move to rank 2 adds no row.
    EXPECT_EQ(cache.GetListItems<DBLeaderBoard>().size(), 3u);
    cache.DeleteIds<DBLeaderBoard>({"gold_1", "gold_9"});
    EXPECT_EQ(cache.GetItem<DBLeaderBoard>("gold_1"), nullptr);
    EXPECT_EQ(cache.GetListItems<DBLeaderBoard>().size(), 2u);
}

TEST(MemoryCache, AnEmptyTableIsNotLoaded) {
    MemoryCache cache;
    EXPECT_TRUE(cache.NeedReloadCache<DBPlayerGear>());
    EXPECT_TRUE(cache.GetListItems<DBPlayerGear>().IsNull());
    cache.SaveItem(std::make_shared<DBPlayerGear>()); // without a uid it isn't kept
    EXPECT_TRUE(cache.NeedReloadCache<DBPlayerGear>());

    cache.SaveItem(Place(1, 1));
    cache.SaveConfigs(Rows<DBLeaderBoard>::Empty());
    // An empty list of configurations changes nothing, while an empty replacement clears the
    // table.
    EXPECT_FALSE(cache.NeedReloadCache<DBLeaderBoard>());
    cache.ReplaceItems(Rows<DBLeaderBoard>::Empty());
    EXPECT_TRUE(cache.NeedReloadCache<DBLeaderBoard>());
}
