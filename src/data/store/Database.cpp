#include "data/store/Database.h"

#include "data/store/NewSeed.h"
#include "data/store/Salvage.h"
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
constexpr char kGrowing[] = ".copy", kWhole[] = ".whole", kDamaged[] = ".damaged";

void CheckForDamage(Sqlite& database) {
    auto check = database.Prepare("pragma quick_check(1)");
    if (check.Next() && check.AsText(0) != "ok") throw DatabaseError::Damaged(std::string(check.AsText(0)));
}

// A journal that outlived its file would be played into the next one of that name.
void RemoveJournals(const std::string& path) {
    for (const char* journal : kJournals) fs::remove(path + journal);
}

// A new database grows beside its place, and is put there when it is whole.
void CopySeed(const std::string& seedPath, const std::string& copy) {
    RemoveJournals(copy);
    const auto seed = Files::Read(seedPath);
    Files::Write(copy, seed.value_or(""));
    Sqlite opened(copy);
    if (!seed) return Log::Warning("There is no seed; the database starts empty");
    CheckForDamage(opened);
    NewSeed::MarkSeen(opened, *seed);
}

std::unique_ptr<Sqlite> Connect(const std::string& path) {
    // SQLite takes a file of one byte for a new database, like an empty one.
    if (fs::is_regular_file(path) && fs::file_size(path) <= 1) throw DatabaseError::Damaged("it is empty");
    auto connection = std::make_unique<Sqlite>(path);
    CheckForDamage(*connection);
    Salvage::CheckForLostTables(path, *connection);
    TableRows::CompleteTables(*connection);
    Salvage::RestoreTexts(*connection);
    return connection;
}

void Create(const std::string& path, const std::string& seedPath) {
    Log::Info("Database not in Persistent path");
    const std::string copy = path + kGrowing;
    CopySeed(seedPath, copy);
    RemoveJournals(path);
    fs::rename(copy, path);
    Log::Info("Database written");
}

// A damaged one leaves its place only when the file that takes it is whole. A program that ended between goes on here.
void PutInPlace(const std::string& path) {
    if (!fs::exists(path + kWhole)) return;
    if (fs::exists(path)) {
        const std::string kept = Files::FreeName(path + kDamaged);
        for (const char* journal : kJournals)
            if (fs::exists(path + journal)) fs::rename(path + journal, kept + journal);
        fs::rename(path, kept);
    }
    RemoveJournals(path);
    fs::rename(path + kWhole, path);
}

// One that is damaged, or missing although the game was played.
void Replace(const std::string& path, const std::string& seedPath) {
    const std::string copy = path + kGrowing, last = Salvage::LastOf(path);
    CopySeed(seedPath, copy);
    Salvage::Damage damage;
    bool isSaved = false;
    {
        const auto connection = Connect(copy);
        damage.incomplete = Salvage::CarryPlayerOver(path, *connection);
        isSaved = connection->Prepare("select 1 from DBGameData").Next();
        connection->Run("pragma main.journal_mode = delete"); // all of it is in the one file now
    }
    Files::Flush(copy);
    if (!isSaved && fs::exists(last)) { // the new game's copy would take its place
        damage.keptFile = Files::FreeName(last + kDamaged);
        fs::rename(last, damage.keptFile);
    }
    if (fs::exists(path)) damage.keptFile = Files::FreeName(path + kDamaged);
    Salvage::Note(damage);
    fs::rename(copy, path + kWhole);
    PutInPlace(path);
}

}

namespace Database {

void Open(const std::string& path, const std::string& seedPath) {
    auto& open = TheOpenOne();
    if (open.connection && open.path == path) return;
    Close();
    PutInPlace(path);
    if (!fs::exists(path) && fs::exists(Salvage::LastOf(path))) {
        Log::Warning(path + " is missing; the last start's copy goes on");
        Replace(path, seedPath);
    }
    if (!fs::exists(path)) Create(path, seedPath);
    std::unique_ptr<Sqlite> connection;
    try {
        connection = Connect(path);
    } catch (const DatabaseError& error) {
        if (!error.IsDamaged()) throw;
        Log::Error(path + " is damaged and was set aside: " + error.what());
        Replace(path, seedPath);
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
