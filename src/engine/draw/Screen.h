#pragma once
#include <functional>
#include <string>

#include "engine/values/Vec2.h"

struct Pixels;

// The window, or the picture that stands for it when headless. The canvas is at least 1136 x 640 units and fills it.
namespace Screen {
constexpr Vec2 kReference{1136, 640};
Vec2 Pixels();
Vec2 Canvas();
Rect SafeArea(); // in canvas units
bool IsHeadless();
void SetHeadlessSize(Vec2 pixels);                       // of the picture that stands for the window
void SaveScreenshot(const std::string& file);            // of the next frame, as PNG
void Capture(std::function<void(const ::Pixels&)> take); // the next frame, once it is drawn
int FrameRate();                                         // frames a second, at most
void SetFrameRate(int framesASecond);
void Quit();
bool IsQuitting();
}
