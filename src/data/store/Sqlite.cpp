#include "data/store/Sqlite.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {
constexpr int kBusyMilliseconds = 5000;

// SQLite gives its journals the rights of the database itself.
void KeepToOwner(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0) throw DatabaseError(path + ": " + std::strerror(errno), SQLITE_CANTOPEN);
    ::fchmod(file, S_IRUSR | S_IWUSR);
    ::close(file);
}
}

DatabaseError DatabaseError::Damaged(const std::string& what) { return {what, SQLITE_CORRUPT}; }
bool DatabaseError::IsDamaged() const {
    const int primary = code & 0xff;
    return primary == SQLITE_CORRUPT || primary == SQLITE_NOTADB;
}

Sqlite::Sqlite(const std::string& path) {
    KeepToOwner(path);
    const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
    const int result = sqlite3_open_v2(path.c_str(), &m_Connection, flags, nullptr);
    try {
        if (result != SQLITE_OK) Fail("open " + path);
        sqlite3_extended_result_codes(m_Connection, 1);
        sqlite3_busy_timeout(m_Connection, kBusyMilliseconds);
        // The rights are there: what fails as an error here, or forbids to write, is the file's header.
        if (sqlite3_exec(m_Connection, "select 1 from sqlite_master", nullptr, nullptr, nullptr) == SQLITE_ERROR ||
            sqlite3_db_readonly(m_Connection, "main"))
            throw DatabaseError::Damaged("its header is damaged");
        // A commit costs no wait for the disk, and a program that dies loses nothing it had committed.
        Run("pragma journal_mode = wal");
        Run("pragma synchronous = normal");
    } catch (...) {
        Close();
        throw;
    }
}

void Sqlite::Close() {
    for (auto& [sql, statements] : m_Idle)
        for (sqlite3_stmt* statement : statements) sqlite3_finalize(statement);
    sqlite3_close(m_Connection);
}

void Sqlite::Fail(const std::string& doing) const {
    throw DatabaseError(doing + ": " + sqlite3_errmsg(m_Connection), sqlite3_extended_errcode(m_Connection));
}
std::int64_t Sqlite::LastId() const { return sqlite3_last_insert_rowid(m_Connection); }
std::int64_t Sqlite::ChangeCount() const { return sqlite3_total_changes64(m_Connection); }
bool Sqlite::IsInTransaction() const { return !sqlite3_get_autocommit(m_Connection); }

Sqlite::Statement::Statement(Sqlite& owner, const std::string& sql) : m_Owner(&owner), m_Hold(owner.m_Lock) {
    // A full disk ends a transaction by itself; what follows must not be stored on its own.
    if (owner.m_Transactions > 0 && !owner.IsInTransaction())
        throw DatabaseError("the transaction was undone by an earlier error");
    m_Idle = &owner.m_Idle[sql];
    if (!m_Idle->empty()) {
        m_Statement = m_Idle->back();
        m_Idle->pop_back();
        return;
    }
    const int length = static_cast<int>(sql.size()) + 1;
    if (sqlite3_prepare_v3(owner.m_Connection, sql.c_str(), length, SQLITE_PREPARE_PERSISTENT, &m_Statement, nullptr) !=
        SQLITE_OK)
        owner.Fail(sql);
}
Sqlite::Statement::Statement(Statement&& other) noexcept
    : m_Owner(other.m_Owner),
      m_Hold(std::move(other.m_Hold)),
      m_Statement(std::exchange(other.m_Statement, nullptr)),
      m_Idle(other.m_Idle) {}
Sqlite::Statement::~Statement() {
    if (!m_Statement) return;
    Again();
    m_Idle->push_back(m_Statement);
}

void Sqlite::Statement::Again() {
    sqlite3_reset(m_Statement);
    sqlite3_clear_bindings(m_Statement);
}

void Sqlite::Statement::Bind(int index, const SqlValue& value) {
    int result = SQLITE_OK;
    if (const auto* whole = std::get_if<std::int64_t>(&value))
        result = sqlite3_bind_int64(m_Statement, index, *whole);
    else if (const auto* real = std::get_if<double>(&value))
        result = sqlite3_bind_double(m_Statement, index, *real);
    else if (const auto* text = std::get_if<Text>(&value); text && !text->IsNull())
        result = sqlite3_bind_text64(m_Statement, index, text->data(), text->size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    if (result != SQLITE_OK) m_Owner->Fail(sqlite3_sql(m_Statement));
}

bool Sqlite::Statement::Next() {
    const int result = sqlite3_step(m_Statement);
    if (result == SQLITE_ROW) return true;
    if (result != SQLITE_DONE) m_Owner->Fail(sqlite3_sql(m_Statement));
    return false;
}
void Sqlite::Statement::Run() {
    while (Next()) {
    }
}

bool Sqlite::Statement::IsNull(int column) const { return sqlite3_column_type(m_Statement, column) == SQLITE_NULL; }
std::int64_t Sqlite::Statement::Whole(int column) const { return sqlite3_column_int64(m_Statement, column); }
double Sqlite::Statement::Real(int column) const { return sqlite3_column_double(m_Statement, column); }
std::string_view Sqlite::Statement::AsText(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(m_Statement, column));
    return {text ? text : "", static_cast<std::size_t>(sqlite3_column_bytes(m_Statement, column))};
}
