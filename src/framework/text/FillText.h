#pragma once
#include <vector>

#include "engine/values/Text.h"

namespace MyUtils {
// "{0}" becomes the first value, and so on.
Text FillText(const Text& text, const std::vector<Text>& values);
}
