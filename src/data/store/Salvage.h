#pragma once
#include <string>

#include "engine/core/Statics.h"

class Sqlite;

// What can be kept of a player who is about to be lost.
namespace Salvage {
// A damaged file whose player couldn't be carried over, until the player was told.
inline std::string& lostSave = Resettable(std::string());

// Copies the player's tables from that file: all of them, or none (false) when one can't be read.
bool CarryPlayerOver(const std::string& damagedPath, Sqlite& to);
void CopyDatabase(const std::string& path); // the open one, as it is now
}
