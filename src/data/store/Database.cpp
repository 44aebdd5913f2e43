#include "data/store/Database.h"

#include "data/store/NewSeed.h"
#include "data/store/TableRows.h"
#include "engine/resources/Files.h"

namespace fs = std::filesystem;

namespace {

struct Open {
    std::string path;
    std::unique_ptr<Sqlite> connection;
    std::mutex changing; // the main thread, which alone opens and closes, reads without it
};
Open& TheOpenOne() {
    static Open open; // never reset: it is closed
    return open;
}

constexpr const char* kJournals[] = {"-wal", "-shm", "-journal"};

void CheckForDamage(Sqlite& database) {
    auto check = database.Prepare("pragma quick_check(1)");
    if (check.Next() && check.AsText(0) != "ok") throw DatabaseError::Damaged(std::string(check.AsText(0)));
}

void CopySeed(const std::string& seedPath, const std::string& path) {
    Log::Info("Database not in Persistent path");
    // A journal that outlived its file would be played into the new one.
    for (const char* journal : kJournals) fs::remove(path + journal);
    const auto seed = Files::Read(seedPath);
    if (!seed) return Log::Warning("There is no seed; the database starts empty");

    const std::string copy = path + ".copy";
    for (const char* journal : kJournals) fs::remove(copy + journal);
    Files::Write(copy, *seed);
    {
        Sqlite opened(copy);
        CheckForDamage(opened);
        NewSeed::MarkSeen(opened, *seed);
    }
    fs::rename(copy, path);
    Log::Info("Database written");
}

std::unique_ptr<Sqlite> Connect(const std::string& path) {
    auto connection = std::make_unique<Sqlite>(path);
    CheckForDamage(*connection);
    TableRows::CompleteTables(*connection);
    return connection;
}

void SetAside(const std::string& path) {
    const std::string aside = path + ".damaged";
    fs::rename(path, aside);
    for (const char* journal : kJournals) {
        fs::remove(aside + journal);
        if (fs::exists(path + journal)) fs::rename(path + journal, aside + journal);
    }
}

}

namespace Database {

void Open(const std::string& path, const std::string& seedPath) {
    auto& open = TheOpenOne();
    if (open.connection && open.path == path) return;
    Close();
    const bool isEmpty = fs::is_regular_file(path) && fs::file_size(path) == 0;
    if (isEmpty || !fs::exists(path)) CopySeed(seedPath, path);
    std::unique_ptr<Sqlite> connection;
    try {
        connection = Connect(path);
    } catch (const DatabaseError& error) {
        if (!error.IsDamaged()) throw;
        Log::Error(path + " is damaged and was set aside: " + error.what());
        SetAside(path);
        CopySeed(seedPath, path);
        connection = Connect(path);
    }
    const std::lock_guard hold(open.changing);
    open.path = path;
    open.connection = std::move(connection);
    Log::Info("Final PATH: " + path);
}

void Close() {
    const std::lock_guard hold(TheOpenOne().changing);
    TheOpenOne().connection.reset();
}
void WhileOpen(const std::function<void()>& work) {
    const std::lock_guard hold(TheOpenOne().changing);
    if (IsOpen()) work();
}
bool IsOpen() { return TheOpenOne().connection != nullptr; }
Sqlite& Get() {
    if (!IsOpen()) throw DatabaseError("no database is open");
    return *TheOpenOne().connection;
}

}
