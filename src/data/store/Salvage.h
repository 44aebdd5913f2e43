#pragma once
#include <set>
#include <string>
#include <vector>

class Sqlite;
struct DatabaseError;
class Table;

// What can be kept of a player who is about to be lost.
namespace Salvage {
using Tables = std::vector<std::string>;

// Copies all that can be read of the player's tables from that file, and names those that lack something.
Tables CarryPlayerOver(const std::string& damagedPath, Sqlite& to);
// Throws when one of the player's tables is gone that the last start had: SQLite sees no fault in that.
void CheckForLostTables(const std::string& path, Sqlite& opened);
// Rows that are kept twice come back from their second place when a text can't be read: SQLite sees no fault in that.
void RestoreTexts(Sqlite& opened);
void CopyDatabase(const std::string& path); // the open one, as it is now

// A copy from each start. Rows that a damaged page takes later come from there, and the game whose database is gone.
std::string LastOf(const std::string& path); // where it lies
void KeepLast();
void ForgetLast(); // it belongs to a player who is gone

bool IsOfTheDisk(const DatabaseError& error); // the file itself may be whole

// All else hangs on the rows of the player and his save, so a damaged page mustn't cost them: another table has them
// too.
bool IsKeptTwice(const Table& table);
inline std::string SecondPlaceOf(const std::string& table) { return table + "_copy"; }

// A damaged database that was set aside. It stays noted until the player was told, over ends of the program.
struct Damage {
    std::string keptFile; // none when the database was missing
    Tables incomplete;
};
void Note(const Damage& damage);
std::set<std::int64_t> OlderRowsOf(const Table& table); // that came from the last start, until Forget
std::optional<Damage> Noted();
void Forget();
}
