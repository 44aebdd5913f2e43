#pragma once
#include <string>

// The desktop's; without a window, one that lasts as long as the world.
namespace Clipboard {
std::string Read(); // empty when it holds no text
void Write(const std::string& text);
}
