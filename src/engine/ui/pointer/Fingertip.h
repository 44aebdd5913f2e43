#pragma once
#include "engine/core/Object.h"

// A finger is broader than many a button: one answers on at least 9 mm of a 6-inch phone, however small its picture is,
// as far as nothing else answers there.
namespace Fingertip {
constexpr float kWidth = 92; // canvas units

Object* FindPressed(Vec2 position); // the element that a finger there means
bool IsButton(const Object& element);
}
