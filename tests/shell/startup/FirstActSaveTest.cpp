#include "data/facade/Account.h"
#include "data/store/DBService.h"
#include "data/store/Database.h"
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
            statement += line + "\n";
            if (line.ends_with(';')) database.Run(std::exchange(statement, ""));
        }
        m_Before = Read(database, ColumnsOf(database));
    }

    // A new day gives stamina and chests, and is counted.
    static std::map<std::string, std::string> ColumnsOf(Sqlite& database) {
        std::map<std::string, std::string> columns;
        auto all = database.Prepare(
            "select t.name, group_concat('quote(' || c.name || ')', '||'',''||') from sqlite_master t, "
            "pragma_table_info(t.name) c where t.type = 'table' and t.name like 'DB%' and c.name not in "
            "('daily_reset_time', 'db_data', 'db_stamina', 'db_chest_time') group by t.name");
        while (all.Next()) columns[std::string(all.AsText(0))] = all.AsText(1);
        return columns;
    }
    static Contents Read(Sqlite& database, const std::map<std::string, std::string>& columns) {
        Contents contents;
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
    const auto columns = [&] {
        Sqlite database(file);
        return ColumnsOf(database);
    }();
    for (const char* scene : {"Home", "SceneMission", "SceneEquipment", "SceneInventory"}) {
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

}
