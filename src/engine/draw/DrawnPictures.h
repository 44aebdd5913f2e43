#pragma once
#include "engine/draw/Shapes.h"

// The engine's own pictures: shapes in text files.
namespace DrawnPictures {
struct Drawn {
    PictureRef picture;
    Rect area; // what it covers, in the units of its shapes
};
// "icon/coin" or "prop/crate"; none when there is no such drawing.
const Drawn* Find(std::string_view path);
}
