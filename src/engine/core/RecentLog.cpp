/*
 * Keeps the newest lines in a queue behind one lock: Add drops the oldest once kMostLines are
 * held, and Lines hands out a copy, so callers read it without the lock.
 */
#include "engine/core/RecentLog.h"

#include <deque>
#include <mutex>

namespace RecentLog {

namespace {

struct Store {
    std::mutex lock;
    std::deque<Line> lines;
    std::uint64_t count = 0;
};

// Lines come before main begins and after it has ended.
Store& TheStore() {
    static Store* const store = new Store;
    return *store;
}

// Cuts before a UTF-8 character that would not fit whole. With a limit of 240 and a three-byte
// character at byte 239, byte 240 is a continuation byte, so the cut moves back to 239.
std::string_view WholeCharacters(std::string_view text, std::size_t mostBytes) {
    if (text.size() <= mostBytes) return text;
    while (mostBytes > 0 && (text[mostBytes] & 0xc0) == 0x80) mostBytes--;
    return text.substr(0, mostBytes);
}

}

void Add(Log::Level level, std::string_view text) {
    Store& store = TheStore();
    std::lock_guard hold(store.lock);
    if (store.lines.size() == kMostLines) store.lines.pop_front();
    store.lines.push_back({level, std::string(WholeCharacters(text, kMostBytes))});
    store.count++;
}

std::vector<Line> Lines() {
    Store& store = TheStore();
    std::lock_guard hold(store.lock);
    return {store.lines.begin(), store.lines.end()};
}

std::uint64_t Count() {
    std::lock_guard hold(TheStore().lock);
    return TheStore().count;
}

}
