#pragma once
#include <string_view>

#include "engine/draw/Batch.h"

// The game's one font, in canvas units. Texts are UTF-8, one line, without tags.
namespace Font {
float Width(std::string_view text, float size);
float LineHeight(float size);
float Ascent(float size);
void Draw(Batch& batch, const Affine& toCanvas, Vec2 baseline, std::string_view text, float size, Color color);
}
