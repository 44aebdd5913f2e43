#include "data/facade/Config.h"

// The configuration table isn't read yet; every value is the caller's default.
namespace DBHelper {
Text GetConfigString(std::string_view, Text defaultValue) { return defaultValue; }
int GetConfigInt(std::string_view, int defaultValue) { return defaultValue; }
float GetConfigFloat(std::string_view, float defaultValue) { return defaultValue; }
}
