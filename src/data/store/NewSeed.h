#pragma once
#include <functional>
#include <string>

class Sqlite;

// A database remembers which seed it has last seen, and so notices that another build brought another one.
namespace NewSeed {
void MarkSeen(Sqlite& database, const std::string& seedBytes);
// Hands over the seed of this build unless the open database has seen it. All that `take` writes is one transaction.
void Offer(const std::function<void(Sqlite& seed)>& take);
}
