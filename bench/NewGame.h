/*
 * Gives a benchmark a fresh game database in a temporary folder, and a bare SQLite connection to
 * compare it with. The folder is named after the process, and log, folder and database are set for
 * the whole process, so only one NewGame may live at a time. A PlainSqlite on its file is opened
 * after it and closed before it.
 */
#pragma once
#include <sqlite3.h>
#include <unistd.h>

#include "data/facade/Rows.h"
#include "engine/resources/Resources.h"
#include "services/analytics/Analytics.h"

inline const std::string kSeed = Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME;

// A new game's database in a folder of its own.
class NewGame {
public:
    NewGame() {
        Log::SetSink([](Log::Level, std::string_view) {});
        Resources::SetPersistentFolder(m_Folder); // the preferences and the token of whoever plays here stay theirs
        Database::Open(File(), kSeed);
    }
    ~NewGame() {
        // The cached rows go before their database closes, and the folder goes last.
        DBHelper::ForgetEverything();
        Database::Close();
        Analytics::Flush(); // which writes there
        std::filesystem::remove_all(m_Folder);
    }
    std::string File() const { return m_Folder + "/" + DBService::DB_FILE_NAME; }

private:
    std::string m_Folder = std::filesystem::temp_directory_path() / ("tov-bench-" + std::to_string(getpid()));
};

class PlainSqlite {
public:
    explicit PlainSqlite(const std::string& file) { sqlite3_open(file.c_str(), &m_Connection); }
    ~PlainSqlite() { sqlite3_close(m_Connection); }
    sqlite3* operator*() const { return m_Connection; }
    // The caller owns the statement and has to finalize it before this object dies. It's null if
    // the SQL doesn't compile.
    sqlite3_stmt* Prepare(const std::string& sql) const {
        sqlite3_stmt* statement = nullptr;
        sqlite3_prepare_v2(m_Connection, sql.c_str(), -1, &statement, nullptr);
        return statement;
    }
    void Run(const char* sql) const { sqlite3_exec(m_Connection, sql, nullptr, nullptr, nullptr); }

private:
    sqlite3* m_Connection = nullptr;
};
