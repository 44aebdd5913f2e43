#pragma once
#include "framework/dialogs/Toast.h"
#include "framework/scenes/SceneConfig.h"

// The ways into the arena and the boards, which aren't built yet: each says so.

namespace SceneArena {
inline void Open() { SceneConfig::LoadScene(SceneConfig::SCENE_ARENA); }
}
namespace SceneLeaderBoard {
inline void Open() { SceneConfig::LoadScene(SceneConfig::SCENE_LEADER_BOARD); }
}
namespace PopupArenaShop {
inline void Show(const Text& /*market*/) { Toast::getInstance()->ShowComingShoon(); }
}
