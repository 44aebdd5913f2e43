#pragma once
#include "engine/core/Object.h"

// Templates by the game's path conventions; a missing one is none.
namespace GameUtils {
Object* LoadPrefabUI(std::string_view name, std::string_view path);
}
