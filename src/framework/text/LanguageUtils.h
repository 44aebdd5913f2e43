#pragma once
#include "engine/values/Text.h"

// The game's texts in the player's language, else in English, else the caller's own.
namespace LanguageUtils {
Text GetLocalizeString(const Text& name_code, const Text& default_value);
Text GetLocalizeString(const Text& name_code, const Text& local, const Text& default_value);
Text GetLocalizeShort(const Text& name_code); // the code itself when it has no text
Text Caption(const Text& name_code);          // the same in capitals, for titles and buttons
bool CheckExist(const Text& name_code);
void CheckLanguage(); // at the first start: the device's language, when the game speaks it
}

namespace MyUtils {
Text GetLanguageCode(); // the device's language, "en" for one that the game never heard of
}
