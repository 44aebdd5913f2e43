/*
 * Checks that the data helpers, their cached rows and the stored tables agree: after writes, after
 * a rollback, when a table is missing and when the account changes. The tests write through
 * DBHelper or DBWrites and then ask either of them. A second fixture adds a log sink, so that the
 * lines told about currency changes can be compared word by word.
 */
#include <gtest/gtest.h>

#include "backend/api/APIHelper.h"
#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Currencies.h"
#include "data/facade/Rows.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "support/LoggedErrors.h"

namespace {

class Facade : public testing::Test {
protected:
    // The token is static and would otherwise decide the player's id in the next test.
    ~Facade() override { APIHelper::PLAYER_TOKEN = nullptr; }
    static Row<DBPlayerGear> Gear(const Text& uid) {
        const auto gear = std::make_shared<DBPlayerGear>();
        gear->uid = uid;
        return gear;
    }
    // Without an id it is a save that has no number yet. The data part is created at once, since
    // tests and helpers write counters into it.
    static Row<DBGameData> Save(std::optional<int> id, int playerId, std::int64_t gold = 0) {
        const auto save = std::make_shared<DBGameData>();
        save->id = id;
        save->playerId = playerId;
        save->gold = gold;
        save->data.emplace();
        return save;
    }

    OpenDatabase m_Database;
};

}

// Two rows are stored through DBWrites before DBHelper has been asked for the table. Adding a
// third through DBHelper must not leave it with a list of one, and the added object itself must
// come back, not a copy.
TEST_F(Facade, AFirstWriteDoesNotHideTheOtherRows) {
    DBWrites::AddNewItems<DBPlayerGear>({Gear("a"), Gear("b")});
    const auto third = Gear("c");
    DBHelper::AddNewItem(third);
    EXPECT_EQ(DBHelper::GetList<DBPlayerGear>().size(), 3u);
    EXPECT_EQ(DBHelper::GetItemByKey<DBPlayerGear>("c"), third);
    EXPECT_NE(DBHelper::GetItemByKey<DBPlayerGear>("a"), nullptr);

    DBHelper::ReplaceItems<DBPlayerGear>({Gear("d")});
    EXPECT_EQ(DBHelper::GetList<DBPlayerGear>().size(), 1u);
    // Saving an empty list of configs leaves the table as it was, whereas ReplaceItems drops the
    // rows that aren't in its list.
    DBHelper::SaveConfigs(Rows<DBPlayerGear>::Empty());
    EXPECT_EQ(DBHelper::GetList<DBPlayerGear>().size(), 1u);
}

// The transaction is never committed, so the end of the block undoes it. Inside, the gold falls
// from 100 to 40; afterwards the helper must answer 100 again, although it was given the changed
// save.
TEST_F(Facade, WhatIsUndoneIsForgottenToo) {
    DBHelper::SaveGameData(Save({}, 1, 100));
    {
        Transaction all;
        const auto save = DBHelper::GetGameData();
        DBHelper::DecreaseGold(save, 60, "test");
        DBHelper::SaveGameData(save);
    }
    EXPECT_EQ(DBHelper::GetGameData()->gold, 100);
}

// A missing table of the player's own rows throws, so that it can't pass for an empty account. A
// missing table of configuration is logged and reads as empty.
TEST_F(Facade, OnlyAPlayersTableThatCannotBeReadIsAnError) {
    ExpectError("no such table: DBMedal");
    Database::Get().Run("drop table DBPlayerGear");
    Database::Get().Run("drop table DBMedal");
    EXPECT_THROW(DBHelper::GetList<DBPlayerGear>(), DatabaseError);
    EXPECT_THROW(DBHelper::GetItemByKey<DBPlayerGear>("a"), DatabaseError);
    const int errors = Log::ErrorCount();
    EXPECT_EQ(DBHelper::GetList<DBMedal>().size(), 0u);
    // The list logs exactly one error.
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
    EXPECT_EQ(DBHelper::GetItemById<DBMedal>(1), nullptr);
}

// Id 57 comes from the stored player. Once everything is cleared, the id falls back to 1 and
// neither player nor save is found.
TEST_F(Facade, TheNextAccountStartsEmpty) {
    const auto player = std::make_shared<DBPlayer>();
    player->id = 57;
    DBHelper::SavePlayer(player);
    DBHelper::SaveGameData(Save({}, 57));
    EXPECT_EQ(DBHelper::GetPlayerId(), 57);
    DBHelper::ClearAllPlayerData();
    EXPECT_EQ(DBHelper::GetPlayerId(), 1);
    EXPECT_EQ(DBHelper::GetPlayer(), nullptr);
    EXPECT_EQ(DBHelper::GetGameData(), nullptr);
}

// The id is the number before the bar, or the whole token without one. A token that gives no
// number means player 1.
TEST_F(Facade, TheTokenNamesThePlayer) {
    const std::pair<Text, int> tokens[] = {{nullptr, 1}, {"", 1}, {"123|secret", 123}, {"77", 77}, {"none|x", 1}};
    for (const auto& [token, id] : tokens) {
        APIHelper::PLAYER_TOKEN = token;
        EXPECT_EQ(DBHelper::GetPlayerId(), id) << token;
    }
}

// The save without a number must go both from the table and from the cached list, so each is
// counted.
TEST_F(Facade, ANumberedSaveTakesThePlaceOfTheFirst) {
    DBHelper::SaveGameData(Save({}, 1));
    const auto skill = std::make_shared<DBPlayerHeroSkill>();
    skill->name_code = "Grenade";
    skill->level = 4;
    DBHelper::AddNewItem(skill);

    const auto numbered = Save(57, 1, 9);
    DBHelper::SaveGameData(numbered);
    EXPECT_EQ(DBWrites::GetList<DBGameData>().size(), 1u);
    EXPECT_EQ(DBHelper::GetList<DBGameData>().size(), 1u);
    // The skill was stored as a row of its own before; saving gathers its level into the save's
    // data. The hash kept in the preferences must match the save after that change.
    EXPECT_EQ(numbered->data->hero_skill.Get("Grenade"), 4);
    EXPECT_EQ(Preferences::GetText(GamePlayerPrefs::PREF_PLAYER_HASH), DBHelper::GetGameDataHash(numbered));
}

// The first call finds no player and must simply do nothing. The second marks the stored row and
// leaves one pending task with the change for the backend.
TEST_F(Facade, ACheaterIsFlaggedHereAndAtTheBackend) {
    DBHelper::SetIsHack(); // nobody is there yet
    const auto player = std::make_shared<DBPlayer>();
    player->id = 7;
    DBHelper::SavePlayer(player);
    DBHelper::SetIsHack();
    EXPECT_EQ(DBWrites::GetList<DBPlayer>()[0]->hack, 1);
    const auto told = DBQueries::GetPendingUpdateTask(0);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0]->data, R"({"hack":"1"})");
}

// Gold is the first number, ruby the second and total_gold the seventh, each followed by an
// underscore. A change in that order would give another hash.
TEST_F(Facade, TheHashCoversWhatThePlayerHas) {
    const auto save = Save({}, 1, 9);
    save->ruby = 8;
    save->total_gold = 3;
    // echo -n 9_8_0_0_0_0_3_ | md5sum
    EXPECT_EQ(DBHelper::GetGameDataHash(save), "1959e95b300da33ae837579a83f1482a");
    EXPECT_EQ(DBHelper::GetGameDataHash(nullptr), "");
}

// ---- currencies

namespace {
// Kept outside the fixture, so that the sink can be a lambda without captures.
std::vector<std::string> s_Lines;

class Currencies : public Facade {
protected:
    Currencies() {
        Constants::SHOW_LOG = true;
        s_Lines.clear();
        Log::SetSink([](Log::Level, std::string_view line) { s_Lines.emplace_back(line); });
    }
    // Runs before the base class and its database are torn down, so the sink is gone by then.
    ~Currencies() override {
        Log::SetSink(nullptr);
        Constants::SHOW_LOG = false;
    }
};
}

// 50 rubies less 20 leave 30. The caller's own pairs come first in the line, before the type and
// the balances.
TEST_F(Currencies, ChangesAreToldWithTheirBalances) {
    const auto save = Save({}, 1);
    save->ruby = 50;
    save->level = 6;
    DBHelper::DecreaseRuby(save, 20, "shop", {{"item", "7"}});
    ASSERT_EQ(s_Lines.size(), 1u);
    EXPECT_EQ(s_Lines[0],
              "TRACKING: Log event:asset_change ----> item:7|type:ruby|location:shop|value_type:decrease|gold:0|"
              "ruby:30|level:6|value_change:20|value_after:30|value_before:50|");
    EXPECT_EQ(save->data->ruby_spent, 20);

    // A change of nothing isn't told, so the count stays at 1.
    DBHelper::IncreaseGold(save, 0, "nowhere");
    EXPECT_EQ(s_Lines.size(), 1u);
    DBHelper::ResetBPToken(save, "season");
    EXPECT_EQ(s_Lines.size(), 2u);
}

// Gold itself is wider than 32 bits, but gold_spent stops at 2,147,483,647 although 4 billion were
// spent. The total is what is left plus that counter: 5,000,000,000 + 2,147,483,647 =
// 7,147,483,647. It is set when gold is spent, not when it is gained.
TEST_F(Currencies, CountersStopAtTheirLimit) {
    const auto save = Save({}, 1);
    DBHelper::IncreaseGold(save, 9'000'000'000, "gift");
    EXPECT_EQ(save->total_gold, 0);
    DBHelper::DecreaseGold(save, 4'000'000'000, "shop");
    EXPECT_EQ(save->gold, 5'000'000'000);
    EXPECT_EQ(save->data->gold_spent, 2'147'483'647);
    EXPECT_EQ(save->total_gold, 7'147'483'647);
}
