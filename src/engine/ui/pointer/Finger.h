#pragma once
#include <string_view>

#include "engine/core/Object.h"

// A player's finger and eyes, for tests. It presses only what a player could reach: an element that is hidden, greyed
// out by a group or covered by another one throws std::runtime_error. Each call runs the frames that it needs.
namespace Finger {
void Click(std::string_view name); // an element's name, or the text on it
void Click(const Object& element);
void Tap(Vec2 canvas);
void Drag(Vec2 from, Vec2 to, int frames = 5);

Text TextOf(std::string_view name); // of the label with this name or below it, as it is shown
Text TextOf(const Object& element);
bool IsShown(std::string_view name);

// What takes the press at an element's middle; the element itself when nothing lies over it.
const Object* WhatCovers(const Object& element);
}
