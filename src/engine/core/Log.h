#pragma once
#include <string>
#include <string_view>

// The engine's log, written in every build. Game tracing goes through SimpleLog.
namespace Log {
enum class Level { Info, Warning, Error };
void Write(Level level, std::string_view text);
inline void Info(std::string_view text) { Write(Level::Info, text); }
inline void Warning(std::string_view text) { Write(Level::Warning, text); }
inline void Error(std::string_view text) { Write(Level::Error, text); }
// What a guard caught; the same message again is counted, not repeated.
void Caught(std::string_view where, std::string_view what);
int ErrorCount(); // errors and caught exceptions since the start; tests watch it
// Sees every line instead of the standard error stream; for tests.
using Sink = void (*)(Level, std::string_view);
void SetSink(Sink sink);
// Hears of every error, also of the repeated ones and whatever the sink is; for tests. It must not log.
using Watcher = void (*)(std::string_view error);
void WatchErrors(Watcher watcher);
}
