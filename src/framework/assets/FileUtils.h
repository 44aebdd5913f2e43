#pragma once
#include "engine/draw/Picture.h"

// Files in the player's folder. A missing one is none.
namespace MyUtils {
bool SaveStringToFile(const Text& data, const Text& directoryPath, const Text& fileName); // false when it failed
Text ReadStringFromFile(const Text& directoryPath, const Text& fileName);
void SaveStringToFile(const Text& data, const Text& fileName); // in Data/, as the next ones
Text ReadStringFromFile(const Text& fileName);
Text GetFilePath(const Text& fileName); // only the folder
bool IsFileExist(const Text& fileName);

// Downloaded pictures, by the digest of their address.
Text SaveTextureToFile(const Pixels& texture, const Text& filename); // gives the path
PictureRef GetTextureFromFile(const Text& filename);
void CacheImage(const Pixels& texture, const Text& url);
PictureRef LoadImageCache(const Text& url);
}
