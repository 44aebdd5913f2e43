#pragma once
#include "engine/values/Text.h"

// Letters of every alphabet, whatever the system's language.
Text ToUpper(const Text& utf8);
Text ToLower(const Text& utf8);
