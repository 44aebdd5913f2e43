/*
 * Runs the outermost transaction as a real one and those inside it as savepoints, told apart by a
 * count in the Sqlite object. Each holds the database's lock for its lifetime. Commit or the
 * destructor ends one level, so they have to end in reverse order.
 */
#include "data/store/Transaction.h"

#include <exception>

#include "data/store/Database.h"

static void (*s_ForgetRows)() = nullptr;

Transaction::Transaction() : Transaction(Database::Get()) {}

Transaction::Transaction(Sqlite& database)
    : m_Database(database),
      m_Hold(database.m_Lock),
      m_ChangesBefore(database.ChangeCount()),
      m_Exceptions(std::uncaught_exceptions()) {
    database.Run(database.m_Transactions == 0 ? "begin immediate" : "savepoint part");
    database.m_Transactions++;
}

void Transaction::Commit() {
    End("commit", "release part");
    m_IsOpen = false;
}

void Transaction::End(const char* outermost, const char* nested) {
    m_Database.Run(m_Database.m_Transactions == 1 ? outermost : nested);
    m_Database.m_Transactions--;
}

Transaction::~Transaction() {
    if (!m_IsOpen) return;
    const bool hasFailed = std::uncaught_exceptions() > m_Exceptions;
    const bool hasWritten = m_Database.ChangeCount() != m_ChangesBefore;
    try {
        // Rolling back to a savepoint leaves it open, so End still has to release it.
        if (m_Database.m_Transactions > 1) m_Database.Run("rollback to part");
        End("rollback", "release part");
    } catch (const std::exception&) { // SQLite has undone it by itself
        // End threw before it lowered the count.
        m_Database.m_Transactions--;
    }
    if (s_ForgetRows && (hasFailed || hasWritten)) s_ForgetRows();
}

void Transaction::OnUndone(void (*forgetRows)()) { s_ForgetRows = forgetRows; }
