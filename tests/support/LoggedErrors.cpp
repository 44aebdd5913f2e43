#include "support/LoggedErrors.h"

#include <gtest/gtest.h>

#include <mutex>

namespace {

struct Declared {
    std::string part;
    bool isDue;
};

std::mutex s_Lock; // other threads log, too
std::map<std::string, int> s_Logged;
std::vector<Declared> s_Declared;

void Note(std::string_view error) {
    std::lock_guard hold(s_Lock);
    s_Logged[std::string(error)]++;
}
const bool s_IsWatching = (Log::WatchErrors(Note), true);

}

void ExpectError(std::string part) { s_Declared.push_back({std::move(part), true}); }
void AllowError(std::string part) { s_Declared.push_back({std::move(part), false}); }

void CheckLoggedErrors() {
    std::lock_guard hold(s_Lock);
    for (const auto& [error, times] : std::exchange(s_Logged, {})) {
        bool isDeclared = false;
        for (Declared& declared : s_Declared) {
            if (error.find(declared.part) == error.npos) continue;
            isDeclared = true;
            declared.isDue = false;
        }
        if (!isDeclared)
            ADD_FAILURE() << "Logged " << times << " times, without an ExpectError (support/LoggedErrors.h): " << error;
    }
    for (const Declared& declared : std::exchange(s_Declared, {}))
        if (declared.isDue) ADD_FAILURE() << "Expected, but not logged: " << declared.part;
}
