#pragma once
#include <cstdint>
#include <mutex>
#include <utility>

class Sqlite;

// All of an operation or nothing: whatever isn't committed when it goes out of scope is undone.
//
//     Transaction all;
//     if (!gear) return Fail(ErrorCode::ItemNotFound);
//     ...
//     return all.Commit(answer);
//
// One inside another joins it: undone, it takes back only its own part; committed, it lasts when the outermost one is
// committed. Other threads wait meanwhile, so never hold one across a wait of a routine.
class Transaction {
public:
    Transaction(); // on the service's database
    explicit Transaction(Sqlite& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;

    void Commit();
    template <class T>
    T Commit(T answer) {
        Commit();
        return answer;
    }

    // Called after something written was taken back: rows in memory may then say more than the database.
    static void OnUndone(void (*forgetRows)());

private:
    void End(const char* outermost, const char* nested);

    Sqlite& m_Database;
    std::unique_lock<std::recursive_mutex> m_Hold;
    std::int64_t m_ChangesBefore;
    int m_Exceptions;
    bool m_IsOpen = true;
};
