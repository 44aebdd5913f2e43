#pragma once
#include "data/records/Boards.h"
#include "framework/scenes/SceneConfig.h"

// The way into the fight, which isn't built yet and says so.
namespace SceneArenaPrepare {
inline void Open(const Row<DBTopArena>& /*enemy*/) { SceneConfig::LoadScene(SceneConfig::SCENE_ARENA_PREPARE); }
}
