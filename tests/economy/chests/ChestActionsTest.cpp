/*
 * Drives the chest actions against small tables of heroes, weapons, gear and chests and checks
 * what the player pays, receives and is refused. The fixture freezes the clock and fills the
 * tables; a test then arranges a save, usually with Rich, calls an action and compares the code,
 * the save or the answer. Item ids are built from class and rarity, so an id alone tells what was
 * drawn. Rich has to run before an action that needs rubies, a hero or a chest timer. Contents are
 * drawn at random, so tests of them repeat and check bounds.
 */
#include "data/facade/Chests.h"
#include "data/facade/Heroes.h"
#include "economy/Economy.h"
#include "economy/chests/ChestRoll.h"
#include "support/LoggedErrors.h"

namespace {

constexpr int kHank = 4, kAssault = 3, kSniper = 2;
const DateTime kMorning = DateTime::Of({.year = 2026, .month = 3, .hour = 10}, DateTime::Kind::Utc);

class ChestActions : public Economy {
protected:
    ChestActions() {
        // The wait for a free chest is measured against this fixed time, which lets the cases tell
        // 239 minutes from 240.
        Time::SetWallClock(kMorning);
        Configure("chest_level_min_func", "player_level");
        Configure("chest_level_max_func", "player_level+room_level+3");
        for (int rarity = 0; rarity < 5; rarity++) {
            DBHeroConfig hero;
            // Rarity 0 takes Hank's id because Rich gives the player that hero; the other four
            // become 11 to 14.
            hero.heroId = rarity == 0 ? kHank : 10 + rarity;
            hero.hero_class = kAssault;
            hero.rarity = rarity;
            Add(hero);
            for (int heroClass : {kAssault, kSniper}) {
                DBWeaponConfig weapon;
                // The hundreds hold the class and the rest is the rarity plus one: rarity 4 gives
                // 305 for assault and 205 for sniper. Count reads the id with % 100 and other
                // tests with / 100, so new items must keep this scheme.
                weapon.weaponId = 100 * heroClass + rarity + 1;
                weapon.hero_class = heroClass;
                weapon.rarity = rarity;
                weapon.rate = 1;
                Add(weapon);
                DBGearConfig gear;
                gear.gearId = 100 * heroClass + rarity + 1;
                gear.hero_class = heroClass;
                gear.rarity = rarity;
                gear.slot = 1;
                Add(gear);
            }
        }
        for (const char* type : {"wood", "iron", "gold", "premium", "shard"}) {
            DBChestConfig chest;
            chest.chest_type = type;
            chest.price_ruby_1 = 20;
            chest.price_ruby_10 = 180;
            chest.data = ChestConfigData{.gold = 7, .ruby = 1, .ads_time = 5, .free_time = 2, .free_time_wait = 240};
            // Weapons and gear weigh the same here. Tests that need one kind alone overwrite this
            // pair.
            chest.data->gear_rate = {1, 1};
            chest.data->rarity_rate = {0.5f, 0.2f, 0.1f, 0.1f, 0.1f};
            // Ids follow the order of the list, from wood as 1 to shard as 5. Tests fetch wood by
            // id 1, so a new type belongs at the end.
            chest.chestId = chest.id = ++m_Chests;
            Add(chest);
        }
    }

    // Returns the arrangement instead of carrying it out, so that it can stand in a table of
    // cases. Used directly it needs a second pair of parentheses, as in Rich(0)().
    static std::function<void()> Rich(int ruby) {
        return [=] {
            DBPlayerHero hank;
            hank.uid = "hank";
            hank.hero_ref_id = kHank;
            hank.level = 1;
            DBHelper::SavePlayerHero(std::make_shared<DBPlayerHero>(hank));
            Save()->ruby = ruby;
            // Each emplace replaces the counters of an earlier call by fresh ones. Iron and gold
            // get no timer: the refusal of the free gold chest rests on that, and the test of free
            // iron chests adds its own.
            auto& times = Save()->chest_time.emplace();
            times.chest_wood.emplace();
            times.chest_premium.emplace();
            times.chest_shard.emplace();
        };
    }
    // The answer is copied inside the callback, so this works only if the callback runs before
    // RubyOpenChest returns and gets an answer that isn't null.
    OpenChestResponse Buy(const char* type, int num) {
        OpenChestResponse bought;
        APIHelper::RubyOpenChest(type, num, [&](bool, int, const auto* answer) { bought = *answer; });
        return bought;
    }
    static int Count(const OpenChestResponse& opened, int rarity) {
        int count = 0;
        for (const auto& weapon : opened.data.player_weapons) count += weapon->weapon_ref_id % 100 == rarity + 1;
        for (const auto& gear : opened.data.player_gears) count += gear->gear_ref_id % 100 == rarity + 1;
        return count;
    }

private:
    int m_Chests = 0;
};

}

TEST_F(ChestActions, CostRubiesOrPatience) {
    const auto buy = [&](const char* type, int num) {
        // The inner lambda copies type and num, as the parameters of the outer one are gone by the
        // time Check calls it.
        return [=, this] { return Code(APIHelper::RubyOpenChest, type, num); };
    };
    const auto open = [&](const char* type) { return [=, this] { return Code(APIHelper::OpenFreeChest, type); }; };
    const auto watch = [&](const char* type) {
        return [=, this] { return Code(APIHelper::OpenAdsPremiumChest, type); };
    };
    const auto openedAt = [&](DateTime time, int count) {
        return [=] {
            // Rich comes first because it replaces the timers that the next two lines fill.
            Rich(0)();
            Save()->chest_time->chest_wood->last_free_open = time;
            Save()->chest_time->chest_wood->free_open = count;
        };
    };
    const std::string sold = "update_game_data update_chest update_weapon";
    // With gear possible too, the queued tasks would depend on the draw and couldn't be compared
    // with one fixed text.
    for (const auto& chest : DBHelper::GetList<DBChestConfig>()) {
        chest->data->gear_rate = {1}; // weapons only
        DBHelper::AddNewItem(chest);
    }
    // The amounts sit on the limits: 180 rubies buy ten chests and 179 none, 240 minutes suffice
    // and 239 don't. Two openings already use up free_time = 2, so even a wait of 900 minutes is
    // refused. A refusal leaves the save alone and queues no task, hence the empty last column.
    // Holdings of zero aren't listed.
    const Case cases[] = {
        {"one", Rich(25), buy("wood", 1), 0, "level 1, ruby 5", sold.c_str()},
        {"ten", Rich(180), buy("wood", 10), 0, "level 1", sold.c_str()},
        {"too dear", Rich(179), buy("wood", 10), ErrorCode::CHEST_NOT_ENOUGH_RUBY, "level 1, ruby 179", ""},
        {"unknown", Rich(50), buy("paper", 1), ErrorCode::CHEST_WRONG_TYPE, "level 1, ruby 50", ""},
        {"a free one in time", openedAt(kMorning.AddMinutes(-240), 1), open("wood"), 0, "level 1", sold.c_str()},
        {"a minute early", openedAt(kMorning.AddMinutes(-239), 1), open("wood"), ErrorCode::CHEST_FREE_TIME_NOT_ENOUGH,
         "level 1", ""},
        {"one too many", openedAt(kMorning.AddMinutes(-900), 2), open("wood"), ErrorCode::CHEST_FREE_OVER_QUOTA,
         "level 1", ""},
        {"without a timer", Rich(0), open("gold"), ErrorCode::CHEST_TIME_INVALID, "level 1", ""},
        {"premium holds coins", Rich(0), watch("premium"), 0, "level 1, gold 7, ruby 1", "update_game_data"},
        {"only premium", Rich(0), watch("wood"), ErrorCode::CHEST_WRONG_TYPE, "level 1", ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(ChestActions, EachKindCountsItsOwnOpenings) {
    Rich(0)();
    Save()->chest_time->chest_iron.emplace();
    EXPECT_EQ(Code(APIHelper::OpenAdsChest, "paper"), ErrorCode::CHEST_WRONG_TYPE);
    EXPECT_EQ(Code(APIHelper::OpenFreeChest, "iron"), 0);
    // One opening is still below the quota of 2, so it is the wait that refuses: the clock hasn't
    // moved since the first.
    EXPECT_EQ(Code(APIHelper::OpenFreeChest, "iron"), ErrorCode::CHEST_FREE_TIME_NOT_ENOUGH);
    EXPECT_EQ(Code(APIHelper::OpenAdsChest, "wood"), 0);
    EXPECT_EQ(Code(APIHelper::OpenAdsChest, "wood"), 0) << "the screen minds the wait";
    EXPECT_EQ(Code(APIHelper::OpenAdsChest, "shard"), 0);
    DBHelper::ForgetEverything();

    // Read after ForgetEverything, so the counters must have been stored and not merely held in
    // memory.
    const ChestTime& times = *Save()->chest_time;
    EXPECT_EQ(std::tie(times.chest_iron->free_open, times.chest_wood->free_open), std::make_tuple(1, 0));
    EXPECT_EQ(std::tie(times.chest_wood->ads_open, times.chest_shard->ads_open), std::make_tuple(2, 1));
    EXPECT_EQ(times.chest_shard->last_ads_open, kMorning);
    // Two videos for wood and one for shard make 3; the free iron chest brings the openings to 4.
    // The refused calls don't count.
    EXPECT_EQ(std::tie(Save()->data->ad_watched, Save()->data->chest_opened), std::make_tuple(3, 4));
    // One item from iron and two from wood. The shard chest gives hero shards instead.
    EXPECT_EQ(DBHelper::GetList<DBPlayerWeapon>().size() + DBHelper::GetList<DBPlayerGear>().size(), 3u);
    EXPECT_FALSE(DBHelper::GetList<DBHeroShard>().empty());
}

TEST_F(ChestActions, BeginnersFindOnlyWhatSuitsThem) {
    // Sixty draws give a permitted class many chances to turn up. A chest in which nothing suits
    // the player is still marked as opened, with the text "null" as its result.
    const auto classesFound = [](int playerLevel) {
        Save()->level = playerLevel;
        std::set<int> classes;
        for (int i = 0; i < 60; i++) {
            const auto chest = OfflineLogic::NewBoughtChest(*DBHelper::GetChestConfigById(1));
            const auto opened = OfflineLogic::DoOpenChest(chest, {kAssault, kSniper}, 1);
            if (opened->gear) classes.insert(opened->gear->gear_ref_id / 100);
            EXPECT_TRUE(chest->is_opened);
            EXPECT_EQ(chest->result == "null", !opened->gear);
        }
        return classes;
    };
    const auto wood = DBHelper::GetChestConfigById(1);
    wood->data->gear_rate = {0, 1}; // helmets only
    DBHelper::AddNewItem(wood);
    // Bars slot 1, the only slot in the tables, for levels 1 to 2 with both ends included, so
    // level 2 finds nothing. Of the levels tried, 6 yields assault alone and 7 both classes.
    Configure("chest_gear_1_exclude", "1,2");
    EXPECT_THAT(classesFound(2), testing::IsEmpty());
    EXPECT_EQ(classesFound(6), std::set{kAssault});
    EXPECT_EQ(classesFound(7), (std::set{kAssault, kSniper}));
}

TEST_F(ChestActions, TheLastPremiumOnesOfAPeriodHoldAnItem) {
    Rich(0)();
    List<int> items;
    for (int i = 0; i < 5; i++)
        APIHelper::OpenAdsPremiumChest("premium", [&](bool, int, const OpenChestResponse* answer) {
            items.Add(answer->data.player_chests.Count());
        });
    // ads_time allows five openings. The fourth and fifth bring an item, and a sixth is over the
    // quota.
    EXPECT_THAT(items, testing::ElementsAre(0, 0, 0, 1, 1));
    EXPECT_EQ(Code(APIHelper::OpenAdsPremiumChest, "premium"), ErrorCode::CHEST_FREE_OVER_QUOTA);
}

TEST_F(ChestActions, TenHoldWhatTheyPromise) {
    for (int i = 0; i < 40; i++) {
        // 360 rubies pay for exactly two purchases of ten at 180, so each round has to be given
        // them anew.
        Rich(360)();
        const auto gold = Buy("gold", 10), iron = Buy("iron", 10);
        ASSERT_EQ(gold.data.player_chests.size(), 10u);
        ASSERT_EQ(gold.data.player_weapons.size() + gold.data.player_gears.size(), 10u);
        // The bounds hold in every round, whatever is drawn: one or two of rarity 4 among ten gold
        // chests, and exactly one of rarity 3 among ten iron ones.
        ASSERT_THAT(Count(gold, 4), testing::AllOf(testing::Ge(1), testing::Le(2)));
        ASSERT_EQ(Count(iron, 3), 1);
        for (const auto& weapon : gold.data.player_weapons) {
            ASSERT_EQ(weapon->weapon_ref_id / 100, kAssault) << "the player has no sniper";
            ASSERT_THAT(weapon->level, testing::AllOf(testing::Ge(1), testing::Le(3)));
        }
    }
}

TEST_F(ChestActions, OwnedOnesOpenOnce) {
    Rich(0)();
    DBPlayerChest chest;
    chest.uid = "won";
    chest.chest_ref_id = 1;
    chest.chest_type = "wood";
    Add(chest);
    chest.uid = "unknown";
    chest.chest_ref_id = 99;
    Add(chest);
    // The same object is added three times with changes, so the gift keeps chest_ref_id 99, which
    // the tables lack. It opens nevertheless, since its own data names the item.
    chest.uid = "gift";
    chest.chest_type = "special";
    chest.data = ChestData{.item_id = 305, .item_type = "weapon", .item_level = 9};
    Add(chest);
    const auto open = [] {
        OpenChestData opened;
        // A repeated uid, one without a row and a chest of unknown kind are passed over without
        // failing the call, so five uids open two chests.
        APIHelper::OpenChest({"won", "won", "lost", "unknown", "gift"}, [&](bool ok, int, const auto* answer) {
            EXPECT_TRUE(ok);
            opened = answer->data;
        });
        return opened;
    };
    const auto opened = open();
    EXPECT_EQ(opened.player_chests.size(), 2u);
    // The gift stands last in the list, so its weapon is the last one.
    EXPECT_EQ(opened.player_weapons.back()->level, 9);
    DBHelper::ForgetEverything();
    EXPECT_TRUE(open().player_chests.empty());
    EXPECT_FALSE(DBHelper::GetPlayerChestByUid("unknown")->is_opened);
    EXPECT_EQ(DBHelper::GetPlayerChestByUid("gift")->result,
              R"({"item_type":"weapon","item_id":305,"item_level":9,"ref_id":")" + opened.player_weapons.back()->uid +
                  R"("})");
}

TEST_F(ChestActions, ADiskThatIsFullKeepsTheChestClosed) {
    ExpectError("disk full");
    Rich(0)();
    DBPlayerChest chest;
    chest.uid = "won";
    chest.chest_ref_id = 1;
    chest.chest_type = "wood";
    Add(chest);
    // From here on the database refuses inserts into this table, so the chest had to be added
    // earlier.
    Database::Get().Run(
        "create trigger full before insert on DBPlayerChest begin select raise(abort, 'disk full'); end");
    EXPECT_EQ(Code(APIHelper::OpenChest, List<Text>{"won"}), ErrorCode::kLocalFailure);
    Database::Get().Run("drop trigger full");
    // The failed save must not leave the chest marked as opened, or the player would lose its
    // contents; the same call then succeeds.
    EXPECT_FALSE(DBHelper::GetPlayerChestByUid("won")->is_opened);
    EXPECT_EQ(Code(APIHelper::OpenChest, List<Text>{"won"}), 0);
}

TEST_F(ChestActions, HeroShardsComeInBoundedNumbers) {
    for (int i = 0; i < 40; i++) {
        Rich(20)();
        ASSERT_EQ(Code(APIHelper::OpenHeroShardChest, "shard", 1), 0);
        int shards = 0, badges = 0;
        // Taking each count and leaving zero makes every round measure its own chest and not the
        // sum so far. Badges and gold are treated alike.
        for (const auto& row : DBHelper::GetList<DBHeroShard>()) shards += std::exchange(row->count, 0);
        for (int heroClass = 0; heroClass < 5; heroClass++)
            badges += std::exchange(Save()->data->badges.BadgeOfClass(heroClass).m, 0);
        ASSERT_THAT(shards, testing::AllOf(testing::Ge(10), testing::Le(15)));
        ASSERT_THAT(badges, testing::AllOf(testing::Ge(5), testing::Le(10)));
        ASSERT_THAT(std::exchange(Save()->gold, 0), testing::AllOf(testing::Ge(300), testing::Le(1000)));
    }
}

// Both ends of a range belong to it, and "|" separates ranges. A single number such as "7" is no
// range and matches nothing, not even 7.
TEST(ChestRanges, HoldTheirEnds) {
    const struct {
        int value;
        const char* ranges;
        bool isIn;
    } cases[] = {{3, "1,3|7,9", true}, {4, "1,3|7,9", false}, {7, "1,3|7,9", true}, {7, "7", false}, {0, "", false}};
    for (const auto& c : cases) EXPECT_EQ(OfflineLogic::check_value_in_range(c.value, c.ranges), c.isIn) << c.ranges;
}
