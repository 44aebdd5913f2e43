#pragma once
#include "engine/draw/Picture.h"

// The head of a figure with what it wears there, as a picture. The first name that has a figure counts, as everywhere;
// none when none has.
PictureRef Portrait(const Text& figures);
// A weapon by itself, in the colours that this figure holds it in; none when either is missing.
PictureRef WeaponPortrait(const Text& weapon, const Text& figure);
