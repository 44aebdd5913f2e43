#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/core/Object.h"

// Looks over a player's shoulder, for as long as it lives. Screens and dialogs go by the names of their classes.
class Inspector {
public:
    using Screens = std::set<std::string, std::less<>>;

    Inspector();
    ~Inspector();

    static std::string_view ClassOf(const Component& component);
    static Object* Find(std::string_view screen); // none unless it is shown
    // What is wrong with this one and the header over it, and the errors and missing texts since the last call.
    std::vector<std::string> Complaints(std::string_view screen);
    const Screens& Seen() const { return m_Seen; }
    static std::vector<std::string> NotAmong(const Screens& screens); // the templates of all others

private:
    Screens m_Seen;
};
