/*
 * Checks the database layer on a real file: what each way of saving does to a table, how
 * transactions nest, what clearing leaves, and how a file is created, upgraded or replaced. Store
 * opens a database for each test and offers helpers to fill, query and print it, and Seed builds
 * on it for the tests in which a missing or broken file is replaced from a second one. The tests
 * of sudden death run an operation in child processes and compare the whole content afterwards, so
 * they rely on FillEveryTable giving the same rows each time.
 */
#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "data/Filler.h"
#include "data/OpenDatabase.h"
#include "engine/json/Json.h"
#include "engine/resources/Files.h"
#include "support/LoggedErrors.h"

namespace {

using Db = DBService;

class Store : public testing::Test {
protected:
    template <class T>
    static Row<T> Make(int id) {
        auto row = std::make_shared<T>();
        row->id = id;
        return row;
    }
    static void Run(const std::string& sql) { Database::Get().Run(sql); }
    // Gives the first column of the first row as text. No row and an SQL null both come back as a
    // null Text.
    static Text Ask(const std::string& sql) {
        auto answer = Database::Get().Prepare(sql);
        return answer.Next() && !answer.IsNull(0) ? Text(answer.AsText(0)) : Text();
    }
    // Every row of every table, in one text.
    static std::string Everything() {
        std::string all;
        for (const Table* table : Table::All())
            for (const auto& row : TableRows(Database::Get(), *table).Read()) {
                const reflect::Type type{.kind = reflect::Kind::Record, .record = &table->Record()};
                all += table->Name() + json::Write(type, row.get()) + "\n";
            }
        return all;
    }
    // Puts one row into each table, with a new Filler for each call, so that a later call can
    // restore the same content.
    static void FillEveryTable() {
        Filler filler;
        for (const Table* table : Table::All()) {
            const auto row = table->NewRow();
            table->Record().EachField([&](const reflect::Field& f) { filler.Fill(*f.type, f.In(row.get())); });
            TableRows(Database::Get(), *table).InsertOrReplace(*row);
        }
    }
    static int CountFilledTables() {
        return static_cast<int>(std::ranges::count_if(
            Table::All(), [](const Table* t) { return !TableRows(Database::Get(), *t).Read({}, 1).empty(); }));
    }

    OpenDatabase m_Database;
};

}

TEST_F(Store, ListsAreSavedByTheirContract) {
    using Save = void (*)(const Rows<DBMedal>&);
    // A list that is absent is not the same as one that is empty, and the ways of saving below
    // differ in how they treat the two.
    const Rows<DBMedal> absent, empty = Rows<DBMedal>::Empty(), two{Make<DBMedal>(1), Make<DBMedal>(2)};
    const struct {
        const char* name;
        Save save;
        std::size_t afterAbsent, afterEmpty, afterTwo;
    } contracts[] = {{"ReplaceItems", Db::ReplaceItems<DBMedal>, 0, 0, 2},
                     {"ReplaceAllowEmpty", Db::ReplaceAllowEmpty<DBMedal>, 3, 0, 2},
                     {"SaveConfigs", Db::SaveConfigs<DBMedal>, 3, 3, 2},
                     {"AddNewItems", Db::AddNewItems<DBMedal>, 3, 3, 5}};
    for (const auto& c : contracts) {
        const auto countAfter = [&](const Rows<DBMedal>& list) {
            // Each count starts from three rows whose ids differ from those in the list of two, so
            // adding gives 3+2 = 5 and replacing gives 2.
            Db::ReplaceItems<DBMedal>({Make<DBMedal>(7), Make<DBMedal>(8), Make<DBMedal>(9)});
            c.save(list);
            return Db::GetList<DBMedal>().size();
        };
        EXPECT_EQ(countAfter(absent), c.afterAbsent) << c.name;
        EXPECT_EQ(countAfter(empty), c.afterEmpty) << c.name;
        EXPECT_EQ(countAfter(two), c.afterTwo) << c.name;
    }
}

TEST_F(Store, ANewRowLearnsItsKeyAndIsReplacedByIt) {
    const auto gear = std::make_shared<DBPlayerGear>();
    const auto mission = std::make_shared<DBPlayerMission>();
    // The first round gives each row its id, and the second finds that id set and replaces the row
    // instead of adding another.
    for (int i = 0; i < 2; i++) {
        Db::AddNewItem(gear);
        Db::AddNewItem(mission);
    }
    EXPECT_EQ(gear->id, 1);
    EXPECT_EQ(mission->id, 1);
    EXPECT_EQ(Db::GetList<DBPlayerGear>().size(), 1u);
    EXPECT_EQ(Db::GetList<DBPlayerMission>().size(), 1u);

    const auto task = std::make_shared<DBUpdateTask>();
    // InsertNew adds a row even when the object already has an id, so the second call moves it
    // from 1 to 2.
    Db::InsertNew(task);
    Db::InsertNew(task);
    EXPECT_EQ(task->id, 2);
}

TEST_F(Store, HeroesReplaceWhatTheyWore) {
    const auto bare = Make<DBPlayerHero>(1), dressed = Make<DBPlayerHero>(2);
    dressed->HeroEquipment = Make<DBHeroEquipment>(5);
    Db::AddNewItem(Make<DBHeroEquipment>(4));
    // An empty list of heroes must leave the equipment alone. The list after it replaces the whole
    // equipment table with what its heroes wear, so 4 goes and 5 stays.
    Db::SavePlayerHeros(Rows<DBPlayerHero>::Empty());
    EXPECT_EQ(Db::GetList<DBHeroEquipment>().size(), 1u);
    Db::SavePlayerHeros({bare, dressed});
    const auto worn = Db::GetList<DBHeroEquipment>();
    ASSERT_EQ(worn.size(), 1u);
    EXPECT_EQ(worn[0]->id, 5);
}

TEST_F(Store, AMemberThatCannotBeReadCostsNothingElse) {
    const auto save = Make<DBGameData>(1);
    save->gold = 70;
    save->tokens = {{"egg", 3}};
    Db::AddNewItem(save);
    // The tokens lack their closing brace, and the stamina is an array where an object belongs.
    Run("update DBGameData set db_tokens = '{\"egg\": 3', db_stamina = '[]'");

    const auto read = Db::GetList<DBGameData>()[0];
    EXPECT_EQ(read->gold, 70);
    EXPECT_TRUE(read->tokens.IsNull());
    read->gold = 80;
    // The tokens are still null in the object, so the text that couldn't be read must be written
    // back unchanged. Only a new value, as set next, may replace it.
    Db::AddNewItem(read);
    EXPECT_EQ(Ask("select db_tokens from DBGameData"), "{\"egg\": 3");
    read->tokens = {{"egg", 4}};
    Db::AddNewItem(read);
    EXPECT_EQ(Ask("select db_tokens from DBGameData"), "{\"egg\":4}");
    EXPECT_EQ(Ask("select db_stamina from DBGameData"), "[]");
    EXPECT_EQ(Ask("select db_material from DBGameData"), "null");
}

TEST_F(Store, AnInnerTransactionTakesBackOnlyItsOwnPart) {
    {
        Transaction outer;
        Db::AddNewItem(Make<DBMedal>(1));
        {
            Transaction inner;
            // The inner transaction ends without Commit, so medal 2 goes while medal 1 is still
            // kept by the outer one.
            Db::AddNewItem(Make<DBMedal>(2));
        }
        outer.Commit();
    }
    EXPECT_EQ(Db::GetList<DBMedal>().size(), 1u);
    {
        Transaction outer;
        Transaction inner;
        Db::AddNewItem(Make<DBMedal>(3));
        // A commit inside is only provisional: the outer transaction ends without one and takes
        // medal 3 back as well.
        inner.Commit();
    }
    EXPECT_EQ(Db::GetList<DBMedal>().size(), 1u);
}

TEST_F(Store, ClearingThePlayerLeavesConfigurationAndBoards) {
    FillEveryTable();
    Db::ClearAllPlayerData();
    EXPECT_EQ(CountFilledTables(), 47);
    for (const char* cleared : {"DBPlayer", "DBMail", "DBUpdateTask", "DBHeroEquipment"})
        EXPECT_EQ(Ask(std::string("select count(*) from ") + cleared), "0") << cleared;
    for (const char* kept : {"DBLeaderBoard", "DBTopArena", "DBArenaShopGenerateItem", "DBChallengeCount"})
        EXPECT_EQ(Ask(std::string("select count(*) from ") + kept), "1") << kept;
    // The first clearing emptied the player's tables, so they are filled again to let ClearAllData
    // show its full effect.
    FillEveryTable();
    Db::ClearAllData();
    EXPECT_EQ(CountFilledTables(), 4);
}

TEST_F(Store, TheSyncThreadSeesOnlyWhatIsCommitted) {
    std::atomic<bool> isDone = false;
    int oddCounts = 0;
    // Tasks are committed in pairs, so an odd count would mean that this thread saw half of a
    // transaction. The main thread reads oddCounts only after the join, so it needs no lock.
    std::thread sync([&] {
        while (!isDone) oddCounts += DBQueries::GetPendingUpdateTask(0).size() % 2;
    });
    for (int i = 0; i < 100; i++) {
        Transaction pair;
        Db::InsertNew(std::make_shared<DBUpdateTask>());
        Db::InsertNew(std::make_shared<DBUpdateTask>());
        pair.Commit();
    }
    isDone = true;
    sync.join();
    EXPECT_EQ(oddCounts, 0);
    EXPECT_EQ(Db::GetPendingUpdateTask(0).size(), 200u);
}

TEST_F(Store, ASecondServiceGoesAndLeavesTheFirstAlone) {
    const auto* first = Db::getInstance();
    const Sqlite* connection = Db::GetConnection();
    int calls = 0;
    Db::getInstance()->Init([&] { calls++; });
    Object::Create("another")->AddComponent<DBService>();
    // The second service is gone once a frame has run, so the count is taken after it.
    World::Get().Frame(0.02);
    EXPECT_EQ(Object::FindAllOfType<DBService>().size(), 1u);
    EXPECT_EQ(Db::getInstance(), first);
    EXPECT_EQ(Db::GetConnection(), connection);
    EXPECT_EQ(calls, 1);
}

// ---- death in the middle

namespace {
int s_StatementsToLive = 0;
// SQLite calls this as a statement begins. With 5 statements to live, four run and the process
// ends at the fifth, and _exit skips destructors and so any orderly rollback or close.
int DieAfterSomeStatements(unsigned, void*, void*, void*) {
    if (--s_StatementsToLive == 0) ::_exit(1);
    return 0;
}
// Runs it in a child that dies as the given statement begins; false when it lived to the end.
bool DiesAtStatement(int statement, const std::string& file, const std::function<void()>& operation) {
    // The child opens a connection of its own and always leaves through _exit, so it never returns
    // into the test run. Code 1 means that it died at the statement, 0 that the operation finished
    // first.
    const pid_t child = ::fork();
    if (child == 0) {
        Database::Open(file, "");
        s_StatementsToLive = statement;
        sqlite3_trace_v2(Database::Get().Handle(), SQLITE_TRACE_STMT, DieAfterSomeStatements, nullptr);
        operation();
        ::_exit(0);
    }
    int status = 0;
    ::waitpid(child, &status, 0);
    return WIFEXITED(status) && WEXITSTATUS(status) == 1;
}
}

TEST_F(Store, ADeathInTheMiddleLeavesAllOrNothing) {
    const auto hero = [](int id) {
        auto row = Make<DBPlayerHero>(id);
        row->HeroEquipment = Make<DBHeroEquipment>(id);
        return row;
    };
    const auto mission = [](int id) {
        auto row = Make<DBMissionConfig>(id);
        row->map_data = Make<DBMapData>(id);
        return row;
    };
    // Each hero brings equipment and each mission a map, so these operations write to more than
    // one table and a half-done one would show.
    const Rows<DBPlayerHero> heros{hero(11), hero(12)};
    const Rows<DBMissionConfig> missions{mission(1), mission(2)};
    const std::pair<const char*, std::function<void()>> operations[] = {
        {"SavePlayerHeros", [&] { Db::SavePlayerHeros(heros); }},
        {"SaveMissionConfigs", [&] { Db::SaveMissionConfigs(missions); }},
        {"ClearAllPlayerData", [] { Db::ClearAllPlayerData(); }},
    };
    FillEveryTable();
    const std::string before = Everything();
    for (const auto& [name, operation] : operations) {
        int statement = 1;
        Database::Close(); // a connection must not be carried into a child
        // The child dies one statement later each time, and after each death the file must hold
        // exactly what it held before. The loop ends with the first child that lives, whose work
        // is then complete.
        while (DiesAtStatement(statement, m_Database.File(), operation)) {
            m_Database.Reopen();
            ASSERT_EQ(Everything(), before) << name << ", statement " << statement;
            Database::Close();
            // Tries statements 1 to 16 one by one, then 24, 32 and so on.
            statement += statement < 16 ? 1 : 8; // the long ones repeat themselves
        }
        // Guards against a loop that ended at once and so tested nothing.
        EXPECT_GT(statement, 3) << name;
        m_Database.Reopen();
        EXPECT_NE(Everything(), before) << name;
        // The expected content was taken once, so the tables must be brought back to it before the
        // next operation.
        Db::ClearAllData();
        FillEveryTable();
    }
}

// ---- the file

TEST_F(Store, AnOlderFileGainsWhatItLacksAndKeepsItsRows) {
    Db::AddNewItem(Make<DBMedal>(3));
    // Makes the file look like one written before this column and the table below existed. Opening
    // it must add both, with null in the new column of the old row.
    Run("alter table DBMedal drop column name_code");
    Run("drop table DBOffer");
    m_Database.Reopen();
    ASSERT_EQ(Db::GetList<DBMedal>().size(), 1u);
    EXPECT_EQ(Db::GetList<DBMedal>()[0]->name_code, nullptr);
    EXPECT_EQ(Db::GetList<DBOffer>().size(), 0u);
}

class Seed : public Store {
protected:
    // Builds a seed with one medal and moves it away, so each test starts without a database at
    // File(). It must be closed before the move, or rows could remain in a journal that isn't
    // moved along.
    Seed() {
        Db::AddNewItem(Make<DBMedal>(3));
        Database::Close();
        std::filesystem::rename(File(), m_Seed);
    }
    std::string File() const { return m_Database.File(); }
    void Open() {
        Database::Close();
        Database::Open(File(), m_Seed);
    }
    void Write(const std::string& path, std::string_view bytes) { Files::Write(path, bytes); }
    static std::size_t CountMedals() { return Db::GetList<DBMedal>().size(); }

    std::string m_Seed = m_Database.File() + ".seed";
};

TEST_F(Seed, IsCopiedOnceAndBelongsToTheOwnerAlone) {
    Open();
    EXPECT_EQ(CountMedals(), 1u);
    Db::AddNewItem(Make<DBMedal>(4));
    Open();
    // A second copy of the seed would bring the count back to 1, so 2 shows that the existing file
    // was kept.
    EXPECT_EQ(CountMedals(), 2u);
    for (const char* journal : {"", "-wal"}) {
        const auto rights = std::filesystem::status(File() + journal).permissions();
        EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write) << journal;
    }
}

TEST_F(Seed, AnEmptyOrDamagedFileIsReplaced) {
    ExpectError("is damaged and was set aside");
    const std::string whole = *Files::Read(m_Seed);
    const std::pair<const char*, std::string> broken[] = {
        {"empty", ""},
        {"no database", "once upon a time"},
        {"half", whole.substr(0, whole.size() / 2)},
        {"scribbled on", std::string(whole).replace(4096, 8192, std::string(8192, 'x'))}};
    for (const auto& [what, bytes] : broken) {
        Database::Close();
        Write(File(), bytes);
        Open();
        EXPECT_EQ(CountMedals(), 1u) << what;
    }
    int number = 1;
    for (const auto& [what, bytes] : broken) { // each is kept under a name of its own
        // The numbers follow the order of the cases. The empty file isn't compared but still
        // counts, so the next one is looked for under \".damaged-2\".
        const std::string kept = File() + ".damaged" + (number > 1 ? "-" + std::to_string(number) : "");
        EXPECT_TRUE(bytes.empty() || Files::Read(kept) == bytes) << what;
        number++;
    }
}

TEST_F(Seed, AnEndBetweenTheMovesOfAReplacementLosesNothing) {
    Open();
    Db::AddNewItem(Make<DBMedal>(4));
    Database::Close();
    const std::string damaged = "what is left of an older one";
    for (const bool isOldOneInPlace : {true, false}) {
        // A finished replacement waits under \".whole\" until it is moved into place. The two
        // rounds stand for an end before and after the old file was moved aside.
        std::filesystem::rename(File(), File() + ".whole");
        if (isOldOneInPlace) Write(File(), damaged);
        Open();
        // The seed has only one medal, so 2 shows that the waiting file was used. In the second
        // round the damaged file kept by the first must still be there.
        EXPECT_EQ(CountMedals(), 2u);
        EXPECT_EQ(Files::Read(File() + ".damaged"), damaged);
        Database::Close();
    }
}

TEST_F(Seed, AHalfOneIsNeverPutInPlace) {
    const std::string whole = *Files::Read(m_Seed);
    Write(m_Seed, std::string_view(whole).substr(0, whole.size() / 2));
    EXPECT_THROW(Open(), DatabaseError);
    // A failed copy must leave nothing at the real path, or the next start would take it for the
    // player's save.
    EXPECT_FALSE(std::filesystem::exists(File()));
    Write(m_Seed, whole);
    Open();
    EXPECT_EQ(CountMedals(), 1u);
}

TEST_F(Seed, AFolderThatCannotBeWrittenIsAnErrorAndLosesNothing) {
    std::filesystem::create_directory(File());
    EXPECT_THROW(Open(), DatabaseError);
    // A folder stands where the file belongs, and the failed opening must neither remove nor
    // rename it.
    EXPECT_TRUE(std::filesystem::is_directory(File()));
}
