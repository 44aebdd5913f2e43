#pragma once
#include "engine/values/Text.h"

// Preferences that say what a grant has used up. They are kept in the transaction of the grant, so that an end of the
// program leaves both or neither, and reach the preferences right after it, or at the next start.
namespace Marks {
void Set(std::string_view preference, const Text& value);
void Settle();
}
