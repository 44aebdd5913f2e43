/*
 * Damages a filled save in many ways and checks which rows are there after it is opened again. The
 * tests work on the bytes of the closed file or change its tables by SQL, then let Database::Open
 * mend it and compare the row counts or texts with those from before. Rows can come from the
 * damaged file itself or from the copy that Salvage::KeepLast puts beside it as \".last\", so a
 * test that counts on the copy must make it before the damage.
 */
#include <gmock/gmock.h>
#include <sys/resource.h>

#include <csignal>

#include "data/Filler.h"
#include "data/OpenDatabase.h"
#include "data/store/Salvage.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "support/LoggedErrors.h"

namespace {

namespace fs = std::filesystem;

// A player who owns some of everything, in a save of several hundred pages.
class DamagedSave : public testing::Test {
protected:
    struct Page {
        std::string table, kind;
        int rows = 0;
    };
    using Counts = std::map<std::string, int>;

    // Fills the player's tables with 40 rows each. The member m_Database is set up before this
    // body runs, so the database is already open here. Everything goes into one transaction, which
    // would take the rows back if it ended without Commit.
    DamagedSave() {
        constexpr int kRowsEach = 40;
        Transaction all;
        Filler filler;
        for (const Table* table : PlayerTables())
            for (int i = 0; i < kRowsEach; i++) {
                const auto row = table->NewRow();
                table->Record().EachField([&](const reflect::Field& f) { filler.Fill(*f.type, f.In(row.get())); });
                TableRows(Database::Get(), *table).InsertOrReplace(*row);
            }
        all.Commit();
    }
    static std::vector<const Table*> PlayerTables() {
        std::vector<const Table*> tables;
        std::ranges::copy_if(Table::All(), std::back_inserter(tables),
                             [](const Table* table) { return DBService::IsPlayerData(*table); });
        return tables;
    }
    static Counts Count() {
        Counts counts;
        for (const Table* table : PlayerTables()) {
            auto count = Database::Get().Prepare("select count(*) from " + std::string(table->Name()));
            count.Next();
            counts[table->Name()] = static_cast<int>(count.Whole(0));
        }
        return counts;
    }
    // Lists the pages in the order of the file through SQLite's dbstat table, so entry 0 is page
    // 1. Callers turn an index into a place in the file, which holds only while there are no free
    // pages, since dbstat leaves those out.
    static std::vector<Page> Pages() {
        std::vector<Page> pages;
        auto all = Database::Get().Prepare("select name, pagetype, ncell from dbstat order by pageno");
        while (all.Next())
            pages.push_back({std::string(all.AsText(0)), std::string(all.AsText(1)), static_cast<int>(all.Whole(2))});
        return pages;
    }

    static std::size_t PageOf(const char* table, const char* kind) { // where the first one begins
        const std::vector<Page> pages = Pages();
        const auto page =
            std::ranges::find_if(pages, [&](const Page& each) { return each.table == table && each.kind == kind; });
        return kPageSize * static_cast<std::size_t>(page - pages.begin());
    }
    // Follows one of SQLite's cell pointers, two bytes with the high one first that count from the
    // start of the page: 0x0F 0xA0 gives 15*256+160 = 4000. The cast keeps bytes above 127 from
    // turning negative.
    static std::size_t CellAt(const std::string& bytes, std::size_t page, std::size_t pointer) {
        const auto at = [&](std::size_t i) { return static_cast<unsigned char>(bytes[page + pointer + i]); };
        return page + at(0) * 256u + at(1);
    }
    // Closes the database first, so that SQLite has moved its journal into the main file and no
    // connection holds old pages. Opening it again is what sets off the repair.
    void ChangeFile(const std::function<void(std::string&)>& change) {
        Database::Close();
        std::string bytes = *Files::Read(m_Database.File());
        change(bytes);
        Files::Write(m_Database.File(), bytes);
        Database::Open(m_Database.File(), Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    }

    static constexpr std::size_t kPageSize = 4096;
    OpenDatabase m_Database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

// Of each table one page of each kind: the others are alike.
TEST_F(DamagedSave, KeepsWhatCanBeReadWhicheverPageIsLost) {
    ExpectError("is damaged and was set aside");
    const std::string seed = Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME;
    const Counts before = Count();
    const std::vector<Page> pages = Pages();
    Database::Close();
    const std::string whole = *Files::Read(m_Database.File());
    const std::size_t size = whole.size() / pages.size();
    std::set<std::pair<std::string, std::string>> seen;
    for (std::size_t i = 0; i < pages.size(); i++) {
        const Page& page = pages[i];
        // Page 1 holds the list of tables and is left out here. Of the rest only the first page of
        // each table and kind is tried.
        if (page.table == "sqlite_schema" || !seen.emplace(page.table, page.kind).second) continue;
        // Each round starts from the undamaged bytes, so just one page is blank at a time and the
        // file keeps its length.
        Files::Write(m_Database.File(), std::string(whole).replace(i * size, size, size, '\0'));
        Database::Open(m_Database.File(), seed);
        Counts expected = before;
        // A lost leaf costs the rows it held, so 12 cells bring 40 rows down to 28, and another
        // kind of page costs the whole table. DBPlayer and DBGameData must lose nothing, and
        // neither must the counts when the page belongs to an index or a table that isn't the
        // player's.
        if (expected.contains(page.table) && page.table != "DBPlayer" && page.table != "DBGameData")
            expected[page.table] -= page.kind == "leaf" ? page.rows : expected[page.table];
        EXPECT_EQ(Count(), expected) << "without page " << i + 1 << ", a " << page.kind << " of " << page.table;
        Database::Close();
    }
}

TEST_F(DamagedSave, KeepsTheSaveRowWhenOneOfItsTwoTextsCantBeRead) {
    const auto texts = [] {
        auto all = Database::Get().Prepare("select group_concat(db_data) from DBGameData");
        all.Next();
        return std::string(all.AsText(0));
    };
    // The name with its quotes and colon has 13 characters, so 18 also take in the first five of
    // what follows and make the match more exact.
    const std::string before = texts(), skillpoint = before.substr(before.find("\"skillpoint\":"), 18);
    Database::Close();
    const std::string whole = *Files::Read(m_Database.File());
    int places = 0;
    for (auto at = whole.find(skillpoint); at != std::string::npos; at = whole.find(skillpoint, at + 1), places++) {
        std::string bytes = whole;
        // Turns 0x22 into 0x23, which spoils the JSON but not the structure of the database.
        bytes[at] ^= 1; // the quote
        Files::Write(m_Database.File(), bytes);
        m_Database.Reopen();
        EXPECT_EQ(texts(), before) << "in place " << places;
        Database::Close();
    }
    // Makes sure that both texts were really found and damaged in turn.
    EXPECT_EQ(places, 2);
}

TEST_F(DamagedSave, KeepsTheSaveRowWhenItsTableIsGone) {
    ExpectError("it has lost a table");
    Salvage::KeepLast();
    const Counts before = Count();
    Database::Get().Run("update DBGameData set gold = 0"); // the last start doesn't know it
    Database::Get().Run("alter table DBGameData rename to DBGameDatb");
    m_Database.Reopen();
    EXPECT_EQ(Count(), before);
    // The copy was made before the update, so a gold of 0 shows that the rows came from the
    // renamed table.
    auto gold = Database::Get().Prepare("select max(gold) from DBGameData");
    gold.Next();
    EXPECT_EQ(gold.Whole(0), 0);
}

TEST_F(DamagedSave, KeepsBothRowsWhenOneHasTakenTheOthersNumber) {
    ExpectError("is damaged and was set aside");
    const Counts before = Count();
    const std::size_t page = PageOf("DBPlayerHero", "leaf");
    ChangeFile([&](std::string& bytes) {
        const auto numberOf = [&](std::size_t row) { // its last byte, behind the row's length
            // A cell of a table leaf starts with two numbers of variable length, the row's length
            // and its number, in which a set high bit means that another byte follows. The first
            // loop stops at the last byte of the length, the second at the last byte of the row
            // number.
            std::size_t byte = CellAt(bytes, page, 8 + 2 * row);
            while (bytes[byte] & 0x80) byte++;
            while (bytes[++byte] & 0x80) continue;
            return byte;
        };
        // For numbers below 128 that byte is the whole number, so rows 1 and 2, say, would both
        // become 2.
        bytes[numberOf(0)] = bytes[numberOf(1)];
    });
    EXPECT_EQ(Count(), before);
}

TEST_F(DamagedSave, TakesThePageThatAnotherOneHidesFromTheLastStart) {
    ExpectError("is damaged and was set aside");
    Salvage::KeepLast();
    const auto chests = [] {
        auto all =
            Database::Get().Prepare("select group_concat(uid) from (select uid from DBPlayerChest order by uid)");
        all.Next();
        return std::string(all.AsText(0));
    };
    const std::string before = chests();
    const std::size_t page = PageOf("DBPlayerChest", "internal");
    ChangeFile([&](std::string& bytes) { // where the first leaf is said to be
        // An inner page has a header of 12 bytes and then its cell pointers, and each cell begins
        // with the four-byte number of a child page. Writing the second child over the first
        // leaves the first leaf out of reach.
        bytes.replace(CellAt(bytes, page, 12), 4, bytes, CellAt(bytes, page, 14), 4);
    });
    EXPECT_EQ(chests(), before);
}

TEST_F(DamagedSave, AFailedCopyTakesNoRoom) {
    Salvage::KeepLast();
    const auto before = *Files::Read(m_Database.File() + ".last");
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    // Without this the signal for a file that grows too large would end the process, where a
    // failed write is wanted.
    std::signal(SIGXFSZ, SIG_IGN);
    // Half the copy's size makes each attempt fail partway. The hard limit stays as it was, so the
    // soft one can be raised again afterwards.
    const rlimit full{.rlim_cur = before.size() / 2, .rlim_max = limit.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    Salvage::KeepLast();
    EXPECT_THROW(Salvage::CopyDatabase(m_Database.File() + ".player-1"), std::exception);
    EXPECT_THROW(Files::Write(m_Database.File() + ".other", before), std::exception);
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_EQ(Files::Read(m_Database.File() + ".last"), before);
    const fs::path folder = fs::path(m_Database.File()).parent_path();
    for (const auto& file : fs::directory_iterator(folder))
        EXPECT_THAT(file.path().extension(), testing::AnyOf(".db", ".last", ".db-wal", ".db-shm"));
}

// Even of a file that is nothing but zeros, also where its list of tables was, or of one that SQLite finds whole.
TEST_F(DamagedSave, TakesFromTheLastStartWhatItHasLost) {
    ExpectError("is damaged and was set aside");
    Salvage::KeepLast();
    const Counts before = Count();
    Counts madeAnew = before;
    // Pending tasks are not taken from the copy: when the whole file is lost, their table starts
    // empty.
    madeAnew["DBUpdateTask"] = 0;
    const auto reopen = [&] {
        Database::Open(m_Database.File(), Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    };
    Database::Get().Run("alter table DBPlayerHeroSkill rename to DBPlayerHeroSkil1"); // one bit in the list of tables
    Database::Close();
    reopen();
    EXPECT_EQ(Count(), before);
    Database::Close();
    Files::Write(m_Database.File(), std::string(100'000, '\0'));
    reopen();
    EXPECT_EQ(Count(), madeAnew);
    DBService::ClearAllPlayerData();
    EXPECT_FALSE(std::filesystem::exists(m_Database.File() + ".last"))
        << "the next player's save is mended with his own";
}

}
