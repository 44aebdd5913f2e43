#pragma once
#include "engine/values/Text.h"

// The server of downloaded pictures; without its address there are none.
namespace AssetServer {
extern Text& Endpoint;           // a setting
Text ImageUrl(const Text& path); // below its folder of images, without ".png"
}
