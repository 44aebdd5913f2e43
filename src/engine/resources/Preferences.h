#pragma once
#include <string_view>

#include "engine/values/Text.h"

// Values that stay on this device, in a file that only the owner can read. Every write goes there at once; one that
// fails stays in memory, and goes with the next.
namespace Preferences {
bool Has(std::string_view key);
int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
Text GetText(std::string_view key, Text otherwise = "");
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
// For what changes often and may be lost: it reaches the disk with the next other write, or when the program ends.
void SetTextUnhurried(std::string_view key, std::string_view value);
// For what must not be lost: it outlasts a loss of power. This write alone throws when it fails.
void SetTextFlushed(std::string_view key, std::string_view value);
bool CatchUp(); // tries a failed write again; false while it still fails
void Delete(std::string_view key);
void DeleteAll();
}
