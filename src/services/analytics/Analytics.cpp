/*
 * Writes events and changed player properties as lines of JSON to a log on disk. Each message goes
 * from the caller into a queue under a lock, and one background thread takes the queue and appends
 * it, so callers don't wait for the disk. The writer and the known properties live in a module of
 * the world.
 */
#include "services/analytics/Analytics.h"

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/core/World.h"
#include "engine/resources/Resources.h"

namespace {

constexpr std::uintmax_t kMostBytes = 1 << 20; // then a new file begins, and the one before the last goes

class LineWriter {
public:
    ~LineWriter() {
        {
            const std::lock_guard lock(m_Lock);
            m_IsEnding = true;
        }
        // The thread writes what is still queued before it ends, and join waits for that.
        // Destroying a std::thread that is still joinable would terminate the program.
        m_Changed.notify_all();
        if (m_Thread.joinable()) m_Thread.join();
    }
    void Write(std::string line) {
        const std::lock_guard lock(m_Lock);
        // The path is taken now, on the caller's side, so a line goes to the folder that was
        // current when it was told.
        m_Lines.push_back({Resources::PersistentFolder() + "/" + Analytics::FILE_NAME, std::move(line)});
        // The thread starts with the first line; a run that logs nothing has none.
        if (!m_Thread.joinable()) m_Thread = std::thread([this] { Run(); });
        m_Changed.notify_all();
    }
    void Flush() {
        std::unique_lock lock(m_Lock);
        // An empty queue isn't enough: the last batch may have been taken but not yet written.
        m_Changed.wait(lock, [&] { return m_Lines.empty() && !m_IsWriting; });
    }

private:
    struct Line {
        std::string file, text;
    };

    void Run() {
        std::unique_lock lock(m_Lock);
        while (true) {
            m_Changed.wait(lock, [&] { return m_IsEnding || !m_Lines.empty(); });
            // Reached with an empty queue only when ending, so lines queued before the end are
            // still written.
            if (m_Lines.empty()) return;
            // The whole queue is taken in one step, so the lock can be free during the slow
            // writing and new lines gather for the next round.
            const std::deque<Line> lines = std::exchange(m_Lines, {});
            m_IsWriting = true;
            lock.unlock();
            for (const Line& line : lines) Append(line);
            lock.lock();
            m_IsWriting = false;
            m_Changed.notify_all();
        }
    }
    // What can't be written is dropped: the game goes on without it.
    static void Append(const Line& line) {
        std::error_code ignored;
        const auto size = std::filesystem::file_size(line.file, ignored);
        // Checked before the line is added, so the log can pass the limit by one line. If there is
        // no log yet, file_size sets the error and nothing is renamed.
        if (!ignored && size > kMostBytes) std::filesystem::rename(line.file, line.file + ".old", ignored);
        std::ofstream(line.file, std::ios::app) << line.text << '\n';
    }

    std::mutex m_Lock;
    std::condition_variable m_Changed;
    std::deque<Line> m_Lines;
    bool m_IsWriting = false, m_IsEnding = false;
    std::thread m_Thread;
};

struct State {
    std::map<std::string, Text, std::less<>> properties;
    LineWriter writer;
};

void Tell(const char* kind, const Text& name, const json::Node& value) {
    json::Node message = json::Node::Object();
    message.Set(kind, name);
    message.Set("value", value);
    World::Get().Module<State>().writer.Write(message.Write());
}

}

namespace Analytics {

void LogEvent(const Text& name, const json::Node& parameters) {
    if (World::Exists()) Tell("event", name, parameters);
}
void SetUserProperty(const Text& name, const Text& value) {
    if (!World::Exists()) return;
    const auto [known, isNew] = World::Get().Module<State>().properties.try_emplace(name, value);
    // A value set for the first time is told even when it is empty; later only a different one is.
    if (!isNew && known->second == value) return;
    known->second = value;
    Tell("property", name, value);
}
void SetUserId(const Text& id) { SetUserProperty("user_id", id); }
Text GetUserProperty(const Text& name) {
    if (!World::Exists()) return nullptr;
    const auto& properties = World::Get().Module<State>().properties;
    const auto known = properties.find(name);
    return known == properties.end() ? Text() : known->second;
}
void Flush() {
    if (World::Exists()) World::Get().Module<State>().writer.Flush();
}

}
