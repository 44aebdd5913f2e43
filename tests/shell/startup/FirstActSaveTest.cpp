/*
 * Starts the program on the save of an older build and checks that the player keeps what he had.
 * The constructor writes the stored preferences, runs the SQL text into a database in the
 * persistent folder and reads its rows as text into m_Before. This has to come before Start, which
 * works on the same files. The tests then start the program several times and compare.
 */
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/store/DBService.h"
#include "data/store/Database.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "shell/startup/SceneSplash.h"
#include "support/Program.h"

namespace {

// What somebody had who played the build that knew only the first act: its rows and preferences, as text.
class FirstActSave : public Program {
protected:
    using Contents = std::map<std::string, std::vector<std::string>>; // rows by table

    FirstActSave() {
        const std::string from = Resources::Folder() + "/../tests/shell/startup/first_act_save/";
        const std::string to = Resources::PersistentFolder() + "/";
        Files::Write(to + "preferences.txt", Files::Read(from + "preferences.txt").value());
        Sqlite database(to + DBService::DB_FILE_NAME);
        std::istringstream statements(Files::Read(from + "tov_database.sql").value());
        for (std::string statement, line; std::getline(statements, line);) {
            // Lines are gathered until one ends with a semicolon, then run as one statement while
            // the exchange empties the buffer. No text value in the dump may therefore have a line
            // that ends so.
            statement += line + "\n";
            if (line.ends_with(';')) database.Run(std::exchange(statement, ""));
        }
        m_Before = Read(database, ColumnsOf(database));
    }

    // A new day gives stamina and chests, and is counted. What came once is noted among the free items.
    static std::map<std::string, std::string> ColumnsOf(Sqlite& database) {
        std::map<std::string, std::string> columns;
        // For each table the query builds one expression from its column names, such as
        // quote(id)||','||quote(count). Read selects it and gets a whole row as one text, like
        // 1,14,1,2.
        auto all = database.Prepare(
            "select t.name, group_concat('quote(' || c.name || ')', '||'',''||') from sqlite_master t, "
            "pragma_table_info(t.name) c where t.type = 'table' and t.name like 'DB%' and c.name not in "
            "('daily_reset_time', 'db_data', 'db_stamina', 'db_chest_time', 'db_shop_time') group by t.name");
        while (all.Next()) columns[std::string(all.AsText(0))] = all.AsText(1);
        return columns;
    }
    static Contents Read(Sqlite& database, const std::map<std::string, std::string>& columns) {
        Contents contents;
        // Only the given tables and columns are read, so whatever an update adds to the schema is
        // no difference. A table without rows gets no entry.
        for (const auto& [table, row] : columns) {
            auto rows = database.Prepare("select " + row + " from " + table + " order by id");
            while (rows.Next()) contents[table].emplace_back(rows.AsText(0));
        }
        return contents;
    }

    Contents m_Before;
};

TEST_F(FirstActSave, GoesOnWithAllThatThePlayerHad) {
    ASSERT_FALSE(m_Before["DBPlayerWeapon"].empty());
    const std::string file = Resources::PersistentFolder() + "/" + DBService::DB_FILE_NAME;
    // Taken before the first Start, while the file still has the old columns. The lambda's end
    // also destroys this connection.
    const auto columns = [&] {
        Sqlite database(file);
        return ColumnsOf(database);
    }();
    // Raising a tier took no shards then, and the campaign paid fewer.
    m_Before["DBHeroShard"] = {"1,14,1,2", "2,1,1,10", "3,1,1,12", "4,2,1,13",
                               "5,12,1,8", "6,7,1,5",  "7,1,1,4",  "8,10,1,3"};
    for (const char* told :
         {"95,'task_update_hero_shard_id','override','5',0,0", "96,'task_update_hero_shard_id','override','3',0,0",
          "97,'task_update_hero_shard_id','override','8',0,0"})
        m_Before["DBUpdateTask"].emplace_back(told);
    for (const char* scene : {"Home", "SceneMission", "SceneEquipment", "SceneInventory"}) {
        // Each pass starts on what the last one left, but the expected rows stay the same, so the
        // three added tasks must come up once and not at every start.
        Start();
        SceneSplash::LeadTo(scene);
        EXPECT_EQ(Reach(), scene);
        m_World->Run(3);
        EXPECT_EQ(Read(Database::Get(), columns), m_Before) << "in " << scene;
    }
    const auto save = DBHelper::GetGameData();
    EXPECT_EQ(save->data->skillpoint, 77);
    EXPECT_EQ(save->data->badges.BadgeOfClass(HeroClass::Sniper).m, 26);
}

TEST_F(FirstActSave, LostPreferencesNeitherGiveNorTakeShards) {
    constexpr int kMia = 2, kJenny = 3;
    const std::string preferences = Resources::PersistentFolder() + "/preferences.txt";
    for (const bool areLost : {false, true}) {
        if (areLost) std::filesystem::remove(preferences);
        Start();
        EXPECT_EQ(Reach(), "Home");
        m_World->Run(1);
        EXPECT_EQ(DBHelper::GetHeroShard(kJenny)->count, 10);
        // The break leaves the program running, since the checks after the loop still read from
        // it.
        if (areLost) break;
        const auto mia = DBHelper::GetDBPlayerHeroByNamecode("Mia");
        mia->evolve = HeroUtils::kMostEvolved;
        DBHelper::SavePlayerHero(mia);
        const auto shards = DBHelper::GetHeroShard(kMia);
        // The next start, without preferences, must leave these 40 shards of a fully evolved hero
        // alone and pay no shop_token for them.
        shards->count = 40;
        DBHelper::SaveHeroShard(shards);
        End();
    }
    EXPECT_EQ(DBHelper::GetHeroShard(kMia)->count, 40);
    EXPECT_EQ(DBHelper::GetGameData()->shop_token, 0);
}

}
