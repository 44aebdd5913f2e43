#include "framework/AssetLoaders.h"

PictureRef GameUtils::LoadImage(const Text& /*fileName*/, const Text& path) { return Picture::Load(path); }
ClipRef GameUtils::LoadAudio(const Text& /*fileName*/, const Text& path) { return Clip::Load(path); }
