#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Log.h"

// The last lines of the log, for a console on the screen. Any thread may write and read.
namespace RecentLog {
constexpr std::size_t kMostLines = 80, kMostBytes = 240; // of each line

struct Line {
    Log::Level level;
    std::string text;
};
void Add(Log::Level level, std::string_view text);
std::vector<Line> Lines(); // the oldest first
std::uint64_t Count();     // of all that were ever added
}

namespace Log {
// Warnings and errors always reach the terminal, everything else only when asked for.
void PrintInfo(bool isWanted);
}
