#pragma once
#include <string_view>

#include "engine/values/Text.h"

// What a build is told from outside and no source holds: addresses of servers, salts, access tokens. They stand by name
// in assets/settings.json, which is not under version control. An absent one is empty: its service is off.
namespace Settings {
inline constinit bool isIgnored = false; // by tests, which must never reach an operator's servers
Text Get(std::string_view name);
}
