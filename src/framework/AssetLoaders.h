#pragma once
#include "engine/draw/Picture.h"
#include "engine/sound/Sound.h"

// Pictures and sounds by the game's path conventions; a missing one is none.
namespace GameUtils {
PictureRef LoadImage(const Text& fileName, const Text& path);
ClipRef LoadAudio(const Text& fileName, const Text& path);
}
