#pragma once
#include "engine/values/Vec2.h"

// The canvas fills the window: 640 units high and at least 1136 wide, or in a squarer one 1136 wide and higher.
struct Viewport {
    Vec2 pixels;     // of the window
    float scale = 1; // pixels a canvas unit
    Vec2 canvas;     // its size in its own units

    static Viewport Of(Vec2 windowPixels);
    Vec2 ToPixels(Vec2 p) const { return {p.x * scale, (canvas.y - p.y) * scale}; }
    Vec2 ToCanvas(Vec2 p) const { return {p.x / scale, canvas.y - p.y / scale}; }
};
