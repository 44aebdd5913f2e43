#pragma once
#include <string>

namespace WebPage {
// In the player's browser or mail program; http, https and mailto only. Headless it is only logged.
bool Open(const std::string& url);
}
