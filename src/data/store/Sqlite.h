#pragma once
#include <cstdint>
#include <mutex>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/values/Text.h"

struct sqlite3;
struct sqlite3_stmt;

struct DatabaseError : std::runtime_error {
    DatabaseError(const std::string& what, int sqliteCode = 0) : std::runtime_error(what), code(sqliteCode) {}
    static DatabaseError Damaged(const std::string& what);
    bool IsDamaged() const; // the file itself, not its disk or its rights
    int code;
};

using SqlValue = std::variant<std::nullptr_t, std::int64_t, double, Text>;

// A connection to one file. Two threads may use it: whoever has a statement or a transaction holds the lock.
class Sqlite {
public:
    // A prepared statement in use; the connection keeps it for the next time.
    class Statement {
    public:
        Statement(Statement&& other) noexcept;
        Statement& operator=(Statement&&) = delete;
        ~Statement();

        void Bind(int index, const SqlValue& value); // the first parameter is 1
        bool Next();                                 // false after the last row
        void Run();
        void Again(); // ready to bind and run once more

        // The first column is 0.
        bool IsNull(int column) const;
        std::int64_t Whole(int column) const;
        double Real(int column) const;
        std::string_view AsText(int column) const; // until the next row

    private:
        friend class Sqlite;
        Statement(Sqlite& owner, const std::string& sql);

        Sqlite* m_Owner;
        std::unique_lock<std::recursive_mutex> m_Hold;
        sqlite3_stmt* m_Statement = nullptr;
        std::vector<sqlite3_stmt*>* m_Idle = nullptr;
    };

    explicit Sqlite(const std::string& path); // makes the file when there is none; only its owner can read it
    ~Sqlite() { Close(); }
    Sqlite(const Sqlite&) = delete;

    Statement Prepare(const std::string& sql) { return Statement(*this, sql); }
    void Run(const std::string& sql) { Prepare(sql).Run(); }
    std::int64_t LastId() const;
    std::int64_t ChangeCount() const; // rows since the connection was opened
    bool IsInTransaction() const;
    sqlite3* Handle() const { return m_Connection; }

private:
    friend class Transaction;
    void Close();
    [[noreturn]] void Fail(const std::string& doing) const;

    sqlite3* m_Connection = nullptr;
    std::recursive_mutex m_Lock;
    std::unordered_map<std::string, std::vector<sqlite3_stmt*>> m_Idle;
    int m_Transactions = 0; // nested ones
};
