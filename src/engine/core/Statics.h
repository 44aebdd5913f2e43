#pragma once
#include <functional>

// A variable that outlives the world is a reference to one of these, and so no test inherits it from another:
//
//     static inline bool& IS_PAUSE = Resettable(false);
namespace Statics {
enum class Kind { OfTheRun, OfTheBuild };

void Reset(Kind kind); // to their first values; for tests
void OnReset(Kind kind, std::function<void()> reset);

template <class T>
T OwnCopy(const T& value) {
    if constexpr (requires { value.SharesWith(value); })
        return value.Clone();
    else
        return value;
}

template <class T>
T& Make(Kind kind, const T& first) {
    T* value = new T(OwnCopy(first)); // as long as the program
    OnReset(kind, [value, first] { *value = OwnCopy(first); });
    return *value;
}
}

// What the game changes while it runs.
template <class T>
T& Resettable(const T& first) {
    return Statics::Make(Statics::Kind::OfTheRun, first);
}

// What a build is given: flags, addresses, services. A test's own value lasts through its restarts of the program.
template <class T>
T& BuildValue(const T& first) {
    return Statics::Make(Statics::Kind::OfTheBuild, first);
}
