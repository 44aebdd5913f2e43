#pragma once
#include "engine/values/Text.h"

// The server of downloaded pictures; without its address in the settings there are none.
namespace AssetServer {
Text ImageUrl(const Text& path); // below its folder of images, without ".png"
}
