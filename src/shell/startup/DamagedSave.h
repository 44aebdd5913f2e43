#pragma once
#include <functional>

// After a damaged save was replaced by what could be read of it: what can be made anew is, and the player hears what is
// missing.
namespace DamagedSave {
void Explain(std::function<void()> next); // goes on at once when there is nothing to tell
}
