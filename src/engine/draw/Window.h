#pragma once
#include <string>

#include "engine/draw/Viewport.h"

struct SDL_Renderer;

// The one window. Headless there is none; a hidden one opens when a picture is asked for.
namespace Window {
void Open(const std::string& title); // throws std::runtime_error where there is no display
bool IsOpen();
SDL_Renderer* Renderer();
const Viewport& View();
float DotsPerInch();
void SizeChanged();
void SetHiddenSize(Vec2 pixels);   // while there is no open one
Vec2 FromMouse(Vec2 windowPoints); // to canvas units
}
