#pragma once
#include <initializer_list>

#include "engine/values/Text.h"

namespace MyUtils {
// "{0}" becomes the first value, and so on.
Text FillText(const Text& text, std::initializer_list<Text> values);
}
