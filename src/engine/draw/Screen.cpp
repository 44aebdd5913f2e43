/*
 * Gives the game one place to ask about the screen and to steer it. Sizes come from Window and
 * captures go to Stage; just the frame rate and the wish to quit are kept here.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/Stage.h"
#include "engine/draw/Window.h"

namespace {
bool& s_IsQuitting = Resettable(false);
int& s_FrameRate = Resettable(60);
}

namespace Screen {

Vec2 Pixels() { return Window::View().pixels; }
Vec2 Canvas() { return Window::View().canvas; }
Rect SafeArea() { return {0, 0, Canvas().x, Canvas().y}; } // windows have neither notches nor round corners
bool IsHeadless() { return !Window::IsOpen(); }
void SetHeadlessSize(Vec2 pixels) { Window::SetHiddenSize(pixels); }

void Capture(std::function<void(const ::Pixels&)> take) { Stage::Get().Capture(std::move(take)); }
void SaveScreenshot(const std::string& file) {
    // The file name is captured by value, so it doesn't depend on the caller's string.
    Capture([file](const ::Pixels& pixels) { pixels.SavePng(file); });
}

int FrameRate() { return s_FrameRate; }
// Stays above 0: asking for 0 gives 1, and 1000 gives 250.
void SetFrameRate(int framesASecond) { s_FrameRate = std::clamp(framesASecond, 1, 250); }
void Quit() { s_IsQuitting = true; }
bool IsQuitting() { return s_IsQuitting; }

}
