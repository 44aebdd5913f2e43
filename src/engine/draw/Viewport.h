#pragma once
#include "engine/values/Vec2.h"

// How the canvas lies in the window: 640 units high and at least 1136 wide, in the middle of a squarer window.
struct Viewport {
    Vec2 pixels;     // of the window
    float scale = 1; // pixels a canvas unit
    Vec2 corner;     // the canvas' upper left one, in pixels
    Vec2 canvas;     // its size in its own units

    static Viewport Of(Vec2 windowPixels);
    Vec2 ToPixels(Vec2 p) const { return {corner.x + p.x * scale, corner.y + (canvas.y - p.y) * scale}; }
    Vec2 ToCanvas(Vec2 p) const { return {(p.x - corner.x) / scale, canvas.y - (p.y - corner.y) / scale}; }
};
