#pragma once
#include <functional>
#include <string>

#include "data/store/Sqlite.h"

// The one open database. It begins as a copy of the seed that ships with the game and always has every table.
namespace Database {
void Open(const std::string& path, const std::string& seedPath); // keeps it when it is the open one already
void Close();
bool IsOpen();
Sqlite& Get(); // throws while none is open
// For other threads: it isn't closed during the work. Without an open one nothing is done.
void WhileOpen(const std::function<void()>& work);
}
