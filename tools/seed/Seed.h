#pragma once
#include <map>

#include "data/store/Sqlite.h"
#include "seed/TableText.h"

// Makes the database that a new game begins with out of the readable tables.
namespace Seed {
// By file name. Answers with every mistake, and writes nothing when there is one.
std::vector<std::string> Write(const std::map<std::string, std::string>& files, Sqlite& database);
}
