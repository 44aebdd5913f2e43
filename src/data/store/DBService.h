#pragma once
#include "data/store/DBQueries.h"
#include "data/store/DBWrites.h"
#include "framework/objects/SingletonObject.h"

// The database service: everything that is read or written in the end goes through it. The static operations need an
// open database; getInstance() opens it.
class DBService : public SingletonObject<DBService>, public DBQueries, public DBWrites {
    COMPONENT(DBService)
public:
    static constexpr const char* DB_FILE_NAME = "tov_database.db";

    static DBService* getInstance();
    void Init(const std::function<void()>& callback); // opens it, then goes on with the callback
    static void InitDB(const std::string& DatabaseName);
    static void CreateDB() { TableRows::CompleteTables(Database::Get()); }
    static Sqlite* GetConnection() { return Database::IsOpen() ? &Database::Get() : nullptr; }
    static void Close() { Database::Close(); }

    static bool IsPlayerData(const Table& table);
    static void ClearAllPlayerData(); // configuration and boards stay
    static void ClearAllData();

protected:
    void OnDestroy() override;
};
