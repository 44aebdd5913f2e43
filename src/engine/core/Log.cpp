/*
 * Passes messages to the recent log and then to a sink or the standard error stream, and counts
 * errors. Write and Caught take s_Lock and call Count and Put, which rely on it being held. The
 * sink and the watcher run under that lock, so calling back into this log from them would lock the
 * same mutex twice.
 */
#include "engine/core/Log.h"

#include <mutex>
#include <unordered_map>

#include "engine/core/RecentLog.h"

namespace Log {

static std::mutex s_Lock;
static Sink s_Sink = nullptr;
static Watcher s_Watcher = nullptr;
static bool s_PrintsInfo = false;
static int s_Errors = 0;
static auto& s_Caught = Resettable(std::unordered_map<std::string, int>());

static void Count(std::string_view error) {
    s_Errors++;
    if (s_Watcher) s_Watcher(error);
}

static void Put(Level level, std::string_view text) {
    RecentLog::Add(level, text);
    // A sink also gets the info lines that s_PrintsInfo would keep from being printed.
    if (s_Sink) return s_Sink(level, text);
    if (level == Level::Info && !s_PrintsInfo) return;
    static constexpr const char* kNames[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", kNames[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

void Write(Level level, std::string_view text) {
    std::lock_guard hold(s_Lock);
    if (level == Level::Error) Count(text);
    Put(level, text);
}

void Caught(std::string_view where, std::string_view what) {
    std::lock_guard hold(s_Lock);
    const std::string message = std::string(where) + ": " + std::string(what);
    Count(message);
    const int times = ++s_Caught[message];
    // A power of two has a single bit, which times - 1 clears: 8 & 7 is 0 and gets written, 6 & 5
    // is 4 and doesn't. Each repeat was already counted above.
    const bool isRoundNumber = (times & (times - 1)) == 0; // 1, 2, 4, 8 ... keeps a failing frame hook readable
    if (isRoundNumber) Put(Level::Error, times == 1 ? message : message + " (" + std::to_string(times) + " times)");
}

int ErrorCount() {
    std::lock_guard hold(s_Lock);
    return s_Errors;
}
void PrintInfo(bool isWanted) {
    std::lock_guard hold(s_Lock);
    s_PrintsInfo = isWanted;
}
void SetSink(Sink sink) {
    std::lock_guard hold(s_Lock);
    s_Sink = sink;
}
void WatchErrors(Watcher watcher) {
    std::lock_guard hold(s_Lock);
    s_Watcher = watcher;
}

}
