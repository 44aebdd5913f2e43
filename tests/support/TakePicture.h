#pragma once
#include <cstdlib>

#include "engine/core/World.h"
#include "engine/draw/Screen.h"

// For people: the screen as NAME.png, where PICTURES names a folder.
inline void TakePicture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    Screen::SaveScreenshot(folder + ("/" + name + ".png"));
    World::Get().Run(0.1);
}
