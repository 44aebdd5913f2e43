/*
 * Checks how Seed::Write turns text tables into database rows. Each text goes in as a third file
 * behind small tables of heroes and chests, so that names like Mia or wood can be resolved to
 * keys. The first two tests expect no mistakes and read the first row back through TableRows; the
 * last one expects one exact message per text and a database that stays without tables.
 */
#include <gtest/gtest.h>

#include "data/records/Boards.h"
#include "data/records/ShopConfig.h"
#include "data/store/TableRows.h"
#include "engine/resources/Resources.h"
#include "seed/Seed.h"

namespace {
constexpr const char* kHeroes = R"(
DBHeroConfig
heroId  hero_name_code  hero_class  base_hp
4       Hank            Assault     1050
7       Mia             Hitman      900
)";
constexpr const char* kChests = R"(
DBChestConfig
chestId  chest_type
2        wood
)";

struct SeedTest : testing::Test {
    Sqlite database{Resources::PersistentFolder() + "/seed.db"};

    std::vector<std::string> Write(const std::string& text) {
        return Seed::Write({{"a.txt", kHeroes}, {"b.txt", kChests}, {"c.txt", text}}, database);
    }
    template <class T>
    Row<T> First() {
        // at(0) throws when the table has no row, so a failed write can't pass for an empty one.
        return std::static_pointer_cast<T>(TableRows::Of<T>(database).Read().at(0));
    }
};
}

TEST_F(SeedTest, ReadsRewardsNamesAndNestedColumns) {
    // Two blanks or more part the cells, so "A Single Key" stays one. An indented line holds a
    // column and its value: type below the header, data.offer_list below the row.
    const auto mistakes = Write(R"(
DBShopItem
itemId  name          data.price  data.special_hero
    type  shard
# a comment between rows
3       A Single Key  2.5         Mia
    data.offer_list  gold 5, shard Mia 10 / chest wood, gear any Rare max_level*0.5, badge any 3, token snow 2
)");
    ASSERT_EQ(mistakes, std::vector<std::string>());
    const auto item = First<DBShopItem>();
    EXPECT_EQ(item->type, "shard");
    EXPECT_EQ(item->name, "A Single Key");
    EXPECT_EQ(item->data->price, 2.5f);
    // Mia's heroId in kHeroes; the text holds only her name.
    EXPECT_EQ(item->data->special_hero, 7);

    // The slash in data.offer_list parts the two offers, and commas part the rewards within one.
    const OfferData &first = item->data->offer_list[0], &second = item->data->offer_list[1];
    EXPECT_EQ(first.gold, 5);
    EXPECT_EQ(first.shards[0].id_shard, 7);
    EXPECT_EQ(second.chests[0].chest_ref_id, 2);
    EXPECT_EQ(second.gears[0].rarity, 2);
    // The formula is kept as text and not worked out while seeding.
    EXPECT_EQ(second.gears[0].flevel, "max_level*0.5");
    EXPECT_FALSE(second.gears[0].key.empty());
    EXPECT_EQ(second.badges[0].id_badge, 5);
    EXPECT_EQ(second.tokens.Get("snow"), 2);
}

TEST_F(SeedTest, DressesTheHeroesOfAnArenaTeam) {
    // A hero reads as name, level, rarity and level of the gear, then evolve: "Hank 12 Rare 10 2".
    // The second one leaves evolve out and gets 1.
    const auto mistakes = Write(R"(
DBWeaponConfig
weaponId  name_code  hero_class  rarity  special_type
40        Assault    Assault     Rare    1
43        IronChoir  Assault     Rare    -
33        ColdEye    Sniper      Rare    -

DBGearConfig
gearId  name_code       hero_class  rarity  slot
412     TrooperHelmet3  Assault     Rare    Helmet
411     TrooperHelmet2  Assault     Common  Helmet

DBTopArena
id       arena.heros.hero_list
rival_1  Hank 12 Rare 10 2, Hank 1 Rare 1
)");
    ASSERT_EQ(mistakes, std::vector<std::string>());
    const auto team = First<DBTopArena>()->arena->heros;
    EXPECT_EQ(team->hero_list[1].evolve, 1);
    const DBArenaHero& hank = team->hero_list[0];
    EXPECT_EQ(std::tuple(hank.heroId, hank.level, hank.evolve), std::tuple(4, 12, 2));
    std::vector<std::tuple<int, int, int>> worn; // slot, item, level
    for (const DBArenaHeroItem& item : hank.hero_items) worn.emplace_back(item.type, item.item_id, item.item_level);
    // Hank is an Assault hero with Rare gear. Weapon 33 is for another class and 40 has a special
    // type, which leaves 43; helmet 411 is Common, which leaves 412. Both take the gear's level
    // 10, not the hero's 12.
    EXPECT_EQ(worn, (std::vector<std::tuple<int, int, int>>{{0, 43, 10}, {1, 412, 10}}));
}

TEST_F(SeedTest, TellsEveryMistakeWithItsLineAndWritesNothing) {
    const struct {
        const char* text;
        const char* mistake;
    } cases[] = {
        {"DBShopItem\nitemId  prize\n1  2", "c.txt:3: prize = 2: there is no column \"prize\""},
        {"DBShopItem\nitemId  name\n1", "c.txt:3: 1 cells below 2 columns; \"-\" leaves one out"},
        {"DBShops\nitemId\n1", "c.txt:3: there is no table DBShops"},
        {"DBHeroSkill\nhero_ref_id\nBob", "c.txt:3: hero_ref_id = Bob: no row of DBHeroConfig is called \"Bob\""},
        {"DBShopItem\nitemId\nseven", "c.txt:3: itemId = seven: JSON: can't be read at 1"},
        {"DBDailyGift\nday  rewards\n1  gold many", "c.txt:3: rewards = gold many: \"many\" is no count"},
        {"DBDailyGift\nday  rewards\n1  glod 5",
         "c.txt:3: rewards = glod 5: \"glod\" doesn't begin a reward as it stands here"},
        {"DBTopArena\nid  arena.heros.hero_list\nx  Hank 1 Epic 1",
         "c.txt:3: arena.heros.hero_list = Hank 1 Epic 1: nothing Epic is made for \"Hank\""},
        {"DBRoomConfig\nroomId  level_func\n1  1+playr_level",
         "c.txt:3: level_func = 1+playr_level: no rule fills in \"playr_level\""},
        {"DBMissionConfig\nmissionId  number\n7  7", "c.txt:3: number = 7: an act has the missions 1 to 6"},
        {"DBMissionConfig\nmissionId  number\n7  2\n8  2", "c.txt:4: number = 2: another mission of the act has it"},
        {"DBGearConfig\ngearId\n1\n1", "c.txt:4: another row has the key 1"},
    };
    for (const auto& c : cases) {
        // The whole list is compared, so a mistake must not bring further messages with it.
        EXPECT_EQ(Write(c.text), std::vector<std::string>{c.mistake});
        // Even the correct tables of heroes and chests must be absent. All cases share one
        // database, so something written by one would also fail those after it.
        EXPECT_FALSE(database.Prepare("select name from sqlite_master").Next()) << c.text;
    }
}
