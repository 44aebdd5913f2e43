#pragma once
#include <string_view>

// Throws for a text that is no formula, and for names that no rule fills: they would silently count as 0.
void CheckFormula(std::string_view text);
