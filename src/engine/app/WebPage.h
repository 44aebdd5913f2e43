#pragma once
#include <string>

namespace WebPage {
// In the player's browser; http and https only. Headless it is only logged.
void Open(const std::string& url);
}
