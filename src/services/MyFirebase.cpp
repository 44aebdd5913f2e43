#include "services/MyFirebase.h"

// Nothing is fetched yet; every value is the default.
namespace MyFirebase {
Text GetRemoteConfigString(const Text&, const Text& defaultValue) { return defaultValue; }
int GetRemoteConfigInt(const Text&, int defaultValue) { return defaultValue; }
List<Text> GetEnableLanguages() { return {"en", "vn"}; }
}
