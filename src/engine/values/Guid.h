#pragma once
#include <string>

// Ids of all players meet at the backend, so they come from the system and not from the game's random source.
std::string NewGuid();
